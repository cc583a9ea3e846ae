#pragma once

#include "base/Scope.h"
#include "base/Signal.h"

#include <cstdint>
#include <optional>
#include <string>

/// How far the lord or one of his pieces is from what a task asks.
struct GoalProgress {
    bool isMet = false;
    int reached = 0;
};

/// The lord's experience, which items and the rewards of tasks raise.
class LordExperience {
public:
    /// All of it since level 1.
    std::int64_t getLordExp() const;
    /// Keeps what he had as "old_lord_exp". Neither of the two changes his level.
    void setLordExp(std::int64_t exp);
    void setLordAddExp(std::int64_t exp);
    /// How many levels so much more would give.
    int checkLordCanLevelUpByExp(std::int64_t exp) const;
    GoalProgress bolLordLvMath(int level) const;

    struct Reward {
        std::int64_t exp = 0;
        std::optional<std::int64_t> sword;  ///< the rating that came with it
        bool showLvUp = false;              ///< a new level opens its dialog, in the city and after the guide
        std::string taskId;
        bool noNewServerActivityMgr = false;  ///< the events of a new server don't hear of the level
    };
    /// Books what the server has given for a task. The level follows from the table.
    void addLordExp(const Reward& reward);

    /// Uses experience items. A refusal shows nothing.
    void lordLvUpToServer(const std::string& item_id, int item_num = 1);
    struct ItemsUsed {
        int lvUpNum = 0;  ///< levels gained
        std::string item_id;
        std::int64_t sword = 0;  ///< the rating now
    };
    /// The server has taken them; level, experience, rating and bag are the new ones.
    Signal<const ItemsUsed&> callBackLordLvUpByItem;

private:
    Scope scope_;
};
