// What the player finds in the reward centre. The client books all items by itself.

#include "localserver/activity/Welfare.h"

#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/shop/Purchases.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

namespace localserver {

namespace {

// Builds the reward centre's answer and hands out its rewards. The view functions read the
// player's "welfare" record, mark copies of the table rows with what is taken, due or still to
// wait for, and welfareOf joins them for the view actions and for the login. A claim goes through
// take to one take function, which checks, notes the reward as taken and returns it, and then the
// goods are booked. Views and claims share the same record and helpers, so a change to a rule
// there shows in both.
enum State { notDue, claimable, waiting, taken };
// The numbers are those of the request's "type", so their order is fixed. The two cards must stay
// neighbours, because take turns them into an index of `cards`.
enum Kind { online = 1, login, growth, ordinaryCard, vipCard };

// The order follows ordinaryCard and vipCard. Each name serves as the key of the player's record
// and of the package.
constexpr std::array<const char*, 2> cards{"1001", "1002"};

/// The part of the player's record under that name.
Data recordOf(const Caller& caller, const char* part) { return mapAt(more(caller, "welfare"), part); }

// Group "1" holds the days of login and group "2" the levels.
Data conditions(const Caller& caller, const char* group) {
    return caller.world.tables.row("d_reward_conditions", group);
}

/// Rewards up to `id` are taken, and the one after it is on its way.
State stateOf(std::int64_t number, std::int64_t id, bool isDue) {
    // With `id` 2, rewards 1 and 2 are taken, 3 is claimable or waiting, and 4 is not due. So
    // `isDue` matters for a single reward.
    if (number <= id) return taken;
    if (number > id + 1) return notDue;
    return isDue ? claimable : waiting;
}

// --- Online

/// Begins anew each day with the player's first login: `id` is the last one taken, `since` when that was.
Data onlineRecord(const Caller& caller) {
    Data record = recordOf(caller, "online");
    // Both fields start over together. Since this writes to the record, even a mere view can begin
    // the new day.
    if (isNewDay(caller, record)) {
        record.set("id", 0);
        record.set("since", std::floor(caller.now));
    }
    return record;
}

double secondsToOnline(const Caller& caller) {
    const Data record = onlineRecord(caller);
    // The time of a reward counts from the claim before it, or from the day's start for the first.
    // Since 1000 with a time of 300 at 1240.5 leaves 59.5, rounded up to 60, so zero is not
    // reached too early.
    const Data next = caller.world.tables.rows("d_reward_online")[record["id"].whole() + 1];
    return std::max(0.0, std::ceil(record["since"].number() + next["time"].number() - caller.now));
}

Data viewOnline(const Caller& caller) {
    const std::int64_t id = onlineRecord(caller)["id"].whole();
    const double left = secondsToOnline(caller);
    // The marks belong to one player, while the table is the world's, hence the copy.
    Data list = caller.world.tables.rows("d_reward_online").clone();
    for (const auto& [number, reward] : list.entries())
        Data(reward).set("get", stateOf(Data(number).whole(), id, left <= 0));
    return Data::map({{"id", id}, {"next_time", left}, {"double", 0}, {"list", list}});
}

// --- Days of login: one reward a day, and after the seventh a new cycle

bool wasTakenToday(const Caller& caller, const Data& record) {
    return record["day"].whole() == dayOf(caller.now);
}
std::int64_t daysTaken(const Caller& caller) {
    const Data record = recordOf(caller, "login");
    const std::int64_t id = record["id"].whole();
    // With seven rewards, an `id` of 7 stays 7 for the rest of that day, so that all show as
    // taken, and counts as 0 from the next day on. The record itself keeps the 7 until day 1 is
    // claimed. A missed day in between loses nothing: an `id` of 3 stays 3.
    return id < std::int64_t(conditions(caller, "1").size()) || wasTakenToday(caller, record) ? id : 0;
}

Data viewLogin(const Caller& caller) {
    const std::int64_t id = daysTaken(caller);
    const bool isDone = wasTakenToday(caller, recordOf(caller, "login"));
    Data list = conditions(caller, "1").clone();
    for (const auto& [day, reward] : list.entries())
        Data(reward).set("get", stateOf(Data(day).whole(), id, !isDone));
    return Data::map({{"id", id}, {"next_time", isDone ? secondsLeftToday(caller) : 0}, {"list", list}});
}

// --- Levels

Data viewGrowth(const Caller& caller) {
    // This differs from State, where 2 is waiting and taken is 3. The values 0 and 1 mean the same
    // in both, on which takeGrowth relies.
    constexpr int takenLevel = 2;  // of these, 2 has been taken
    const Data record = recordOf(caller, "growth");
    const std::int64_t level = caller.account->state["lord"]["lv"].whole();
    Data list = conditions(caller, "2").clone();
    // Levels are noted one by one, so they can be claimed in any order. At level 12 a condition of
    // 10 gives 1, and one of 15 gives 0.
    for (const auto& [key, reward] : list.entries())
        Data(reward).set("get", record.has(key) ? takenLevel : int(reward["condition"].whole() <= level));
    return Data::map({{"list", list}});
}

// --- Month cards

bool isRunning(const Caller& caller, const Data& card) { return card["end_time"].number() > caller.now; }

Data viewCard(const Caller& caller, const char* package) {
    constexpr double renewable = 3 * 86400;  // so long before its end it can be bought again
    const Data card = recordOf(caller, package);
    // A card that has run out doesn't count as done, even if its last claim was today.
    const bool runs = isRunning(caller, card), isDone = runs && wasTakenToday(caller, card);
    // Two days before the end, 172800 seconds are left, which is within the 259200, so it can be
    // bought again. Ten days before, it can't.
    return Data::map({{"can_buy", !runs || card["end_time"].number() - caller.now <= renewable ? 1 : 0},
                      {"is_get", isDone ? 1 : 0},
                      {"next_time", isDone ? secondsLeftToday(caller) : 0},
                      {"end_time", runs ? card["end_time"] : Data()},
                      {"list", packagesFor(caller)[package].clone()}});
}

const Action view("FeedAction.ViewAccumulateReward",
                  [](Caller& caller, const Data&) -> Answer { return welfareOf(caller); });
/// The new server's events and the hero shop write it so.
const Action viewToo("FeedAction.viewAccumulateReward",
                     [](Caller& caller, const Data&) -> Answer { return welfareOf(caller); });

const LoginPart part([](Caller& caller, Data info) {
    info.set("ViewAccumulateReward", welfareOf(caller));
    // A plain flag for the first card alone, unlike the map that welfareOf gives under the same
    // name.
    info.set("month_card", isRunning(caller, recordOf(caller, cards[0])) ? 1 : 0);
});

// --- Claims. Each notes that the reward is taken and returns it; nothing when it can't be.

Data takeOnline(Caller& caller, std::int64_t number) {
    Data record = onlineRecord(caller);
    const Data reward = caller.world.tables.rows("d_reward_online")[number];
    // The number must have a row, follow the last one taken and have waited its time. onlineRecord
    // has already begun a new day if need be, so then the number must be 1.
    if (!reward || number != record["id"].whole() + 1 || secondsToOnline(caller) > 0) return {};
    record.set("id", number);
    // The wait for the next reward starts here, so claiming late moves all later ones back.
    record.set("since", std::floor(caller.now));
    countDeed(caller, deed::onlineReward);
    return Data::map({{reward["item_id"].text(), reward["item_num"]}});
}

Data takeLogin(Caller& caller, std::int64_t day) {
    Data record = recordOf(caller, "login");
    // On the day after the seventh, daysTaken gives 0 and only day 1 passes. Storing it below is
    // what starts the new cycle in the record.
    if (wasTakenToday(caller, record) || day != daysTaken(caller) + 1) return {};
    record.set("id", day);
    record.set("day", dayOf(caller.now));
    return conditions(caller, "1")[day]["reward"];
}

/// The client shows fewer diamonds to the players of whom the login says so.
Data takeGrowth(Caller& caller, std::int64_t level) {
    const std::string key = std::to_string(level);
    // Asking the view keeps the claim and what the player sees by one rule.
    if (viewGrowth(caller)["list"][key]["get"].whole() != claimable) return {};
    recordOf(caller, "growth").set(key, 1);
    // Copied because the diamonds may be lowered below, and the table's row must stay as it is.
    Data reward = conditions(caller, "2")[key]["reward"].clone();
    if (caller.account->state["reward_coefficient"].whole() == 1) {
        const Data share = caller.world.tables.row("new_sever_coefficient", "1")["diamond_coefficient"];
        // Rounded down: 55 diamonds with a share of 0.5 give 27.
        reward.set("D", std::floor(reward["D"].number() * share.number()));
    }
    return reward;
}

Data takeCard(Caller& caller, const char* package) {
    Data card = recordOf(caller, package);
    // One claim a day while the card runs. Nothing is saved up, so a day without a claim is lost.
    if (!isRunning(caller, card) || wasTakenToday(caller, card)) return {};
    card.set("day", dayOf(caller.now));
    return packagesFor(caller)[package]["item"];
}

Data take(Caller& caller, std::int64_t kind, std::int64_t index) {
    switch (kind) {
        case online:
            return takeOnline(caller, index);
        case login:
            return takeLogin(caller, index);
        case growth:
            return takeGrowth(caller, index);
        case ordinaryCard:
        case vipCard:
            // Kind 4 gives index 0 and kind 5 index 1. The request's index plays no part for
            // cards.
            return takeCard(caller, cards[kind - ordinaryCard]);
        default:
            return {};
    }
}

const Action claim("FeedAction.getAccumulateReward", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t kind = fields["type"].whole(), index = fields["index"].whole();
    const Data reward = take(caller, kind, index);
    if (!reward) return notAllowed();
    Goods goods(caller);
    goods.addAll(reward);
    // This must come after take, which has moved the online record on, so the wait is that for the
    // following reward. The other kinds get the rest of the day.
    const double next = kind == online ? secondsToOnline(caller) : double(secondsLeftToday(caller));
    return goods.answerWithMoney(Data::map({{"id", index}, {"next_time", next}, {"item_list", reward}}));
});

}  // namespace

Data welfareOf(Caller& caller) {
    return Data::map({{"online_reward", viewOnline(caller)},
                      {"seven_day", viewLogin(caller)},
                      {"lgu_award", viewGrowth(caller)},
                      {"month_card", viewCard(caller, cards[0])},
                      {"month_card2", viewCard(caller, cards[1])}});
}

void extendMonthCard(Caller& caller, const std::string& package, const Data& row) {
    if (std::ranges::find(cards, package) == cards.end()) return;
    Data card = recordOf(caller, package.c_str());
    // A running card is lengthened from its end, one that has run out from now: 30 days bought
    // with 2 left make 32, and 30 after a gap. The day of the last claim stays, so renewing gives
    // no second claim that day.
    const double from = std::max(card["end_time"].number(), std::floor(caller.now));
    card.set("end_time", from + row["duration_time"].number());
}

}  // namespace localserver
