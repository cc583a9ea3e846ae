#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "core/tables/Cost.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

/// How far the lord has come with one achievement.
struct AchievementCard {
    std::string id;
    int lv = 0;  ///< levels reached
    int max = 0;
    int sort = 0;
    bool isRank = false;          ///< what is measured gets better as it falls
    std::int64_t curPro = 0;      ///< the present count, or rank; 0 is no rank
    std::int64_t nextLvNeed = 0;  ///< 0 once complete
    Amounts<double> reward;       ///< of the next level; empty once complete

    bool isComplete() const { return lv >= max; }
    /// Of the way to the next level; 1 and more: there.
    float share() const {
        const std::int64_t done = isRank ? nextLvNeed : curPro, all = isRank ? curPro : nextLvNeed;
        return all > 0 ? float(done) / float(all) : 0;
    }
    /// The next level, or the last one once that is reached.
    int shownLevel() const { return isComplete() ? max : lv + 1; }
};

/// Asks for the lord's achievements. The server alone judges them, and mails their rewards.
class AchievementMgr : public ModuleBase {
public:
    using Loaded = std::function<void(const std::vector<AchievementCard>&)>;
    /// The cards come by their `sort`, without those that the table lacks. A refusal is shown instead.
    void getAchievementView(const Scope& owner, Loaded loaded);
};

inline constexpr Module<AchievementMgr> gAchievementMgr;
