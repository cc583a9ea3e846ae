/*
 * Keeps the state of the race as the server last told it and decides what each goal offers at the
 * moment. An answer to getData() passes through known(), replaces race_ as a whole, and only then
 * are the listeners told. Pointers from find() therefore last only until the next answer.
 */
#include "game/gifts/race/OpenServerMgr.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "game/gifts/newserver/NewServerActions.h"
#include "game/gifts/race/NewServerTable.h"
#include "game/task/ScoreRewards.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

const ModuleRow<OpenServerMgr> row{37, "openServerMgr", "app.openServerActivity.openServerMgr", AtLogin::Yes};

/// Without what the table lacks.
std::map<int, RaceGoals> known(std::map<int, RaceGoals> race) {
    for (auto& [type, goals] : race) {
        const auto& rows = payment_server_new::getDataById(text::of(type));
        std::erase_if(goals.list, [&, type = type](const auto& goal) {
            // Goals are numbered from 1: with 5 rows the numbers 1 to 5 stay, while 0 and 6 are
            // logged and dropped.
            const bool isKnown = goal.first >= 1 && goal.first <= std::ssize(rows);
            if (!isKnown) log::warn("the race has the unknown goal ", goal.first, " of ", type);
            return !isKnown;
        });
    }
    // A type left without goals goes too. So a type that find() returns has at least one row in
    // the table, and views rely on that.
    std::erase_if(race, [](const auto& goals) { return goals.second.list.empty(); });
    return race;
}

}  // namespace

bool isRanking(const NewServerGoalRow& row) { return row.picture == "dungeon_rank"; }

GoalOffer offerOf(const RaceGoals& goals, const RaceGoal& goal, const NewServerGoalRow& row) {
    using enum GoalOffer;
    const double now = getServerTime();
    const bool isRunning = goals.last_time > now;
    // With last_time 100 and close_time 200, a ranking is Going at 50, follows fn at 150, where
    // NotReached means Ended, and is Ended from 200 on.
    if (isRanking(row)) {
        if (goals.close_time <= now) return Ended;
        if (isRunning) return Going;
        if (goal.fn == GiftState::NotReached) return Ended;
    } else {
        if (!isRunning) return Ended;
        // Comes before fn, so once get has come to num_limit the goal is AllGone in whatever state
        // the player has it.
        if (goal.get >= row.num_limit) return AllGone;
    }
    switch (goal.fn) {
        case GiftState::NotReached:
            return Going;
        case GiftState::Claimable:
            return Claimable;
        case GiftState::Taken:
            return Taken;
    }
    return isRanking(row) ? Ended : None;  // a state that only the server knows
}

void OpenServerMgr::onLogin(const LoginData&, Done done) {
    // Login doesn't wait for the answer: done() follows at once.
    getData({}, false);
    done();
}

bool OpenServerMgr::isOpenActivity() const {
    return std::ranges::any_of(
        race_, [now = getServerTime()](const auto& goals) { return goals.second.close_time > now; });
}

const RaceGoals* OpenServerMgr::find(int type) const {
    const auto found = race_.find(type);
    return found == race_.end() ? nullptr : &found->second;
}

void OpenServerMgr::getData(const Scoped<>& arrived, bool mask) {
    const auto take = [this, arrived](const NewServerView& view) {
        race_ = known(view.race);
        // Listeners of changed run before the caller's own callback, and both find the new race_.
        changed();
        arrived();
    };
    requestGranted(scope(), ViewNewServer{}, take, {.mask = mask});
}

void OpenServerMgr::getReward(int type, int number) {
    const auto take = [this, type, number](const ClaimNewServerGoal::Answer& answer) {
        if (answer.item_list) queueScoreReward(*answer.item_list);
        // The type may have gone with an answer that came in between. Marking the goal here shows
        // it as taken at once, and getData() then fetches the server's own figures.
        if (const auto goals = race_.find(type); goals != race_.end())
            goals->second.list[number].fn = GiftState::Taken;
        changed();
        getData();
    };
    requestGranted(scope(), ClaimNewServerGoal{text::of(type), number}, take);
}
