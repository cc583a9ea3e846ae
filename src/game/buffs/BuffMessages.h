#pragma once

#include "base/Data.h"

#include <string>

/// The sum of the player's effects of one kind, as a share: 0.1 is a tenth more.
struct CommonBuff {
    using Answer = double;
    std::string id;  ///< "10_spd_train"
};

// --- New effects, as answers of the server bring them
/// Values by the ids of the effects; each lasts until another one comes.
struct SetCommonBuffs {
    Data update_buff;
};
/// Lists of {"add", "endTime"} by the ids of the effects, in the place of all that were there.
struct SetTimeBuffs {
    Data time_buff;
};
/// The list of "10_shield" among them.
struct SetTimeShieldBuff {
    Data list;
};

/// All boosts that items can give the city.
struct SHOW_CITYINCREASEVIEW {};
struct REMOVE_CITYINCREASEVIEW {};
struct UPDATE_CITYINCREASEVIEW {};
/// What the castle gives, as the server tells it.
struct SHOW_CASTLE_INFO_VIEW {
    Data info;
};
struct REMOVE_CASTLE_INFO_VIEW {};
