/*
 * Keeps the states of the server-start rewards and counts those waiting today. Records come in by
 * the SetServerStartInfo order or by request; either way they replace info_ and fire `changed`, on
 * which the count is made anew. Claiming a reward marks it as taken at once and puts the mark back
 * if the server doesn't grant it. The count also depends on the day, so it is renewed on NewDay
 * without a new record.
 */
#include "game/gifts/serverstart/ServerStartMgr.h"

#include "base/Undo.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "core/tables/Cost.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/serverstart/ServerStartTable.h"
#include "game/redtips/RedTips.h"
#include "game/task/ScoreRewards.h"
#include "net/http/GrantedRequest.h"

#include <cmath>

template <>
Fields<ServerStartInfo> fieldsOf() {
    return {{"list", &ServerStartInfo::list}, {"overTime", &ServerStartInfo::dayEnd}};
}

namespace {

struct ViewServerStart {
    static constexpr auto action = "FeedAction.newServerRewardView";
    using Answer = ServerStartInfo;
};

struct TakeServerStartReward {
    static constexpr auto action = "FeedAction.getNewServerReward";
    int index;
    Data fields() const { return Data::map({{"index", index}}); }
    struct Answer {
        Amounts<double> item_list;
    };
};

const SessionStart start("serverStart", {[](const Scope& session) {
                             gQuestions->obey<SetServerStartInfo>(
                                 session, [](const auto& order) { gServerStartMgr->setInfo(order.info); });
                         }});

}  // namespace

template <>
Fields<TakeServerStartReward::Answer> fieldsOf() {
    return {{"item_list", &TakeServerStartReward::Answer::item_list}};
}

// The server's overTime is the time left, so the clock is added: 3600 left at 10000 makes 13600.
// This must happen once per record, or the time is added twice.
void ServerStartInfo::completed() { dayEnd += getServerTime(); }

ServerStartMgr::ServerStartMgr() : waiting(gRedTips->welfare.totalNums) {}

void ServerStartMgr::init() {
    // Whoever alters info_ only has to fire `changed`; the count follows from here.
    changed.connect(scope(), [this] { countWaiting(); });
    // The record came before a new player had a lord, and nothing is counted for him until then.
    gEvent->addTaskListener<EnterCity>(scope(), [this](const auto&) { countWaiting(); });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) { countWaiting(); });
}

/// By the days, since the states are those of the day on which they were told.
void ServerStartMgr::countWaiting() {
    int count = 0;
    // Without a list the count is 0. Every state but Taken counts, provided that the reward's day
    // is today: on day 3 an open reward of day 2 is left out.
    for (const auto& [number, state] : info_.list.value_or(std::map<int, ServerStartState>{}))
        count += state != ServerStartState::Taken && server_start[number].day == today();
    waiting.set(count);
}

// Days are spans of 86400 seconds from the server's opening, the first being 1: after 86399
// seconds it is still day 1, after 86400 day 2. floor matters before the opening, where a plain
// cast would round up to day 1 instead of giving 0.
int ServerStartMgr::today() {
    constexpr double day = 86400;
    const double opened = gUser->getModuleData("actorInfo")["serv_start_time"].number();
    return static_cast<int>(std::floor((getServerTime() - opened) / day)) + 1;
}

void ServerStartMgr::setInfo(const Data& record) {
    info_ = readServerRecord<ServerStartInfo>(record);
    changed();
}

void ServerStartMgr::getUserData(const Scoped<>& arrived, bool mask) {
    const auto take = [this, arrived](const ServerStartInfo& info) {
        // Stored and announced before the caller is told, so that he finds the new states and
        // count.
        info_ = info;
        changed();
        arrived();
    };
    requestGranted(scope(), ViewServerStart{}, take, {.mask = mask});
}

// Call it for a claimable reward only: a failed request puts the state back to Claimable, whatever
// it was before.
void ServerStartMgr::getReward(int number) {
    mark(number, ServerStartState::Taken);
    const Undo offer(scope(), [this, number] { mark(number, ServerStartState::Claimable); });
    requestGranted(scope(), TakeServerStartReward{number}, [this, number, offer](const auto& answer) {
        // The reward is granted, so the mark must no longer be put back.
        offer.forget();
        mark(number, ServerStartState::Taken);  // an older record may have come meanwhile
        if (!answer.item_list.empty()) queueScoreReward(answer.item_list);
    });
}

void ServerStartMgr::mark(int number, ServerStartState state) {
    // Without a record there is nothing to mark, and `changed` stays silent. With one, a number
    // that it lacks is added.
    if (!info_.list) return;
    (*info_.list)[number] = state;
    changed();
}
