#pragma once

#include "game/lord/LordRecords.h"

/// The dialog in which an imprisoned player puts a reward on his captor.
struct SHOW_PERSION_SET_REWARD_VIEW {
    LordJailDataStruct jail;
};
