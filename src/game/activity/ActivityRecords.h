#pragma once

#include "base/ByNumber.h"
#include "core/tables/Cost.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// What the server tells of the rewards for being online, logging in and growing, of the month cards, and of
// the timed events.

/// How far a reward is, with the server's numbers. Growth rewards don't wait: there, `Waiting` means taken,
/// too.
enum class WelfareState : ByNumber { NotDue, Claimable, Waiting, Taken };

struct OnlineReward {
    WelfareState get{};
    std::string item_id;
    double item_num = 0;
    double time = 0;  ///< seconds online since the reward before it
};
/// For a day's login, or for a level of the lord.
struct ConditionReward {
    WelfareState get{};
    int condition = 0;  ///< the day or the level
    Amounts<double> reward;
};

struct OnlineRewards {
    int id = 0;            ///< the last one taken today
    double next_time = 0;  ///< seconds until the waiting one can be taken, counted from the answer
    bool isDouble = false;
    std::map<int, OnlineReward> list;
};
struct LoginRewards {
    int id = 0;            ///< days taken in this cycle of seven
    double next_time = 0;  ///< as above
    std::map<int, ConditionReward> list;
};
struct GrowthRewards {
    std::map<int, ConditionReward> list;  ///< by level
};

enum class MonthCardKind { Ordinary = 1, Vip = 2 };

/// The package that sells a month card.
struct MonthCardProduct {
    std::string Android_id;
    double diamond = 0, usual_giving_diamond = 0;
    double duration_time = 0;              ///< seconds
    Amounts<double> item;                  ///< the reward of each day
    std::vector<std::string> reward_sort;  ///< the order in which its items are shown
};
struct MonthCard {
    bool can_buy = false;            ///< also while it runs, to make it longer
    bool is_get = false;             ///< today's reward is taken
    double next_time = 0;            ///< 0 while today's reward waits
    std::optional<double> end_time;  ///< on the server's clock; nothing while the player has no card
    MonthCardProduct list;

    bool isRewardWaiting() const { return end_time && next_time == 0; }
};

/// What the server left out is unknown.
struct WelfareRecord {
    std::optional<OnlineRewards> online_reward;
    std::optional<LoginRewards> seven_day;
    std::optional<GrowthRewards> lgu_award;
    std::optional<MonthCard> month_card, month_card2;

    void completed();  ///< marks what the `id`s say is taken
};

// --- Timed events

/// A stay of a world boss.
struct WorldBossPeriod {
    bool on = false;  ///< he is there; otherwise he comes after `last_time`
    double last_time = 0;
};
struct ActivityTimes {
    int time_part = 0;  ///< the phase
    double start = 0, end = 0;
    std::vector<WorldBossPeriod> periods;
};
/// An event as the server describes it. Times are seconds from the answer.
struct ActivityRow {
    std::string key;                  ///< "ARENA", "WORLDBOSS" …
    int open = 0;                     ///< 0 locked by the lord's level, 1 open, 2 closed at present
    int fn = 0;                       ///< of an open one: 1 when there is nothing to do
    int lv = 0;                       ///< the lord level that unlocks it
    std::optional<double> last_time;  ///< the rest of the present phase
    ActivityTimes time;
    std::optional<double> revive_time;  ///< until the guild's boss is there again

    // --- Of the personal points event
    int section = 0, rewardID = 0;
    double scores = 0;
    double endTime = 0;  ///< on the server's clock
};
struct ActivityRows {
    double since = 0;                 ///< when the answer came, on the server's clock
    std::map<int, ActivityRow> data;  ///< by slots: the guild's boss has 5, the guild war 6

    const ActivityRow* find(std::string_view key) const;
    void completed();
};
