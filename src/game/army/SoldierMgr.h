#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "core/tables/CommonEnums.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct SoldierRow;
struct SoldierTrainQueueDataStruct;

/// The rules of training soldiers, by their rows of level 1. The state is that of `HBarracksCommand`.
class SoldierMgr : public ModuleBase {
public:
    // --- Who is trained where. An id that is no barracks' or no soldier's is logged.
    std::vector<SoldierType> getSoldierTypeByBuildingType(std::string_view build_id) const;
    std::optional<std::string> getBarrackIdBySoldierId(std::string_view soldier_id) const;
    /// All that such barracks train at some level, by grade and then by type.
    std::vector<const SoldierRow*> getSoldiersOfBarracks(std::string_view build_id) const;
    /// Whether one of the player's barracks lists the soldier at its present level.
    bool checkSoldierTypeIsUnlock(std::string_view soldier_id) const;
    /// The barracks level that unlocks the soldier; the highest possible one when none does.
    int getSoldierUnlockNeedBuildLv(std::string_view soldier_id) const;
    /// The highest grade that the player's barracks of this id list; of two such, the lower type.
    std::optional<std::string> getMaxQualitySoldier(std::string_view build_id) const;

    // --- How many
    /// The count with which an order starts: as many soldiers or traps as the scarcest resource pays for, and
    /// 1 when the player has none of a resource at all. With a barracks, at most what it trains at a time.
    int getMaxCanTrainSoldierById(std::string_view soldier_id, std::string_view build_id = {},
                                  int build_lv = 0) const;
    /// The most that one order may hold; 0 for a level that doesn't say.
    int getMaxTrainSoldierById(std::string_view build_id, int build_lv) const;
    /// Whether the player has the resources for so many.
    bool checkCanTrainSoldier(std::string_view soldier_id, int count) const;

    // --- What is being trained
    /// The name of the building's training timer, while that counts down.
    std::optional<std::string> getTrainTimerIdByIdu(const std::string& idu) const;
    /// The order of the barracks of this id, running or waiting to be collected; null without one.
    const SoldierTrainQueueDataStruct* getTrainInfoById(std::string_view build_id) const;
};

inline constexpr Module<SoldierMgr> gSoldierMgr;
