#pragma once

#include "game/city/CityRecords.h"
#include "game/lord/LordRecords.h"

/// One of the lords whom the player holds, and what he can do with him.
struct SHOW_PERSION_DETAIL_VIEW {
    std::string uid;
};
/// The dialog that says what a prisoner has to pay.
struct SHOW_PERSION_SET_RANSOM_VIEW {
    PrisonCellDataStrcut prisoner;
};
/// The dialog in which an imprisoned player puts a reward on his captor.
struct SHOW_PERSION_SET_REWARD_VIEW {
    LordJailDataStruct jail;
};
struct REMOVE_PERSION_SET_REWARD_VIEW {};
