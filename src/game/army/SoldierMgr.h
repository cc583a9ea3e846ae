#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <string_view>

/// The rules of training soldiers. It keeps no state.
class SoldierMgr : public ModuleBase {
public:
    /// The count with which an order starts: as many soldiers or traps as the scarcest resource pays for, and
    /// 1 when the player has none of a resource at all. With a barracks, at most what it trains at a time.
    int getMaxCanTrainSoldierById(std::string_view soldier_id, std::string_view build_id = {},
                                  int build_lv = 0) const;
};

inline constexpr Module<SoldierMgr> gSoldierMgr;
