#pragma once

#include "base/Data.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "core/tables/CommonEnums.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

struct SoldierRow;

/// What the city can do for soldiers: which it trains, how many it feeds, how many of each there are.
class CityArmy : public ModuleBase {
public:
    /// A kind of soldiers as some barracks see it.
    struct Trainable {
        std::string soldier_id;
        std::string build_id;
        int lv = 1;
        int curnum = 0;  ///< in the city
        bool unlock = false;
        int unlock_lv = 0;        ///< of the barracks
        bool canUpgrade = false;  ///< the building that it takes is high enough
        int up_need_buildlv = 0;
    };
    using Trainables = std::map<std::string, Trainable>;
    Trainables getSoldierInfoByBuild(const std::string& build_id) const;
    /// Of all barracks that stand.
    Trainables getCanTrainSoldier() const;
    /// Without those that wait for a higher barracks.
    Trainables getUnlockedSoldier() const;
    /// With those of barracks that don't stand yet.
    Trainables getAllSoldier() const;

    // --- Counts, with those that march
    int getSoldiersTotalNum() const;
    int getSoldiersNumByType(SoldierType type) const;
    /// As many of each type as the castle allows.
    int getPeopleLimitNum() const;
    int getLeftTrainNumByType(SoldierType type) const;
    int getLeftTrainNumById(std::string_view soldier_id) const;
    /// Being trained in all barracks.
    int getTrainingNum() const;
    int getTrainingNumByType(SoldierType type) const;
    /// The kinds whose next level takes just this level of the building.
    static std::vector<const SoldierRow*> getCanUnlockSoldierLv(std::string_view build_id, int lv);
    /// How many armies may march at a time.
    int getArrayLimit() const;

    /// "3_2": there are soldiers of grade 3 and at least level 2.
    bool bolSoldierLvMatch(std::string_view gradeAndLv) const;
    bool bolSoldierLvMatchBySId(const std::string& soldier_id, int lv) const;

    /// Shares that research adds to limits, or takes off times.
    struct Research {
        double people = 0;
        double hospital = 0;
    } research;

    /// What research and the like add to soldiers.
    void requestAddition();
    Data getAddition(const std::string& soldier_id) const { return additions_[soldier_id]["property"]; }

private:
    Data additions_;
};

inline constexpr Module<CityArmy> gCityArmy;
