#include "game/gifts/serverstart/ServerStartMgr.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "core/tables/Cost.h"
#include "game/activity/ActivityMessages.h"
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

void ServerStartInfo::completed() { dayEnd += getServerTime(); }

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
        info_ = info;
        changed();
        arrived();
    };
    requestGranted(scope(), ViewServerStart{}, take, {.mask = mask});
}

void ServerStartMgr::getReward(int number) {
    mark(number, ServerStartState::Taken);
    gNetwork->request(scope(), TakeServerStartReward{number},
                      [this, number](const Reply<TakeServerStartReward>& reply) {
                          if (!isGranted(reply)) return mark(number, ServerStartState::Claimable);
                          mark(number, ServerStartState::Taken);  // an older record may have come meanwhile
                          if (!reply.answer.item_list.empty()) queueScoreReward(reply.answer.item_list);
                      });
}

void ServerStartMgr::mark(int number, ServerStartState state) {
    if (!info_.list) return;
    (*info_.list)[number] = state;
    changed();
}
