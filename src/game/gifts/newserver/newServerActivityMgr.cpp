/*
 * Holds the goals of the new server's events and keeps them in step with the server. Login, a
 * payment and orders from other modules lead to updateData or setViewData, and a granted view ends
 * in setData, which replaces the goals and emits changed. The goals for buying diamonds are also
 * kept in fourteenDays_, which the login can fill even when the events don't run.
 */
#include "game/gifts/newserver/newServerActivityMgr.h"

#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "core/player/SessionStart.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/NewServerMessages.h"
#include "game/gifts/newserver/NewServerActions.h"
#include "game/shop/ShopMessages.h"
#include "game/task/ScoreRewards.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

const ModuleRow<newServerActivityMgr> row{17, "newServerActivityMgr",
                                          "app.newServerActivity.newServerActivityMgr", AtLogin::Yes};

/// The record of all welfare rewards, of which only the cards are taken here.
struct ViewMonthCard {
    static constexpr auto action = "FeedAction.viewAccumulateReward";
    using Answer = Data;
};

/// The server's mark counts whatever it says, unless that is false.
bool hasEvents() {
    const Data mark = gUser->getModuleData("actorInfo")["newServerActivity"];
    return mark && mark != false;
}

// An unknown number changes nothing. A limited goal also loses one place at once, say from 5 to 4,
// to count the claim just made.
void markTaken(NewServerGoals& goals, int number) {
    const auto found = goals.list.find(number);
    if (found == goals.list.end()) return;
    NewServerGoal& goal = found->second;
    goal.fn = GiftState::Taken;
    if (goal.num_limit) --*goal.num_limit;
}

const SessionStart start("new server", {[](const Scope& session) {
                             gQuestions->obey<UpdateNewServerActivity>(
                                 session, [](const auto&) { gNewServerActivityMgr->updateData(); });
                             gQuestions->obey<SetNewServerViewData>(session, [](const auto& order) {
                                 gNewServerActivityMgr->setViewData(order.view);
                             });
                         }});

}  // namespace

void newServerActivityMgr::onLogin(const LoginData& login, Done done) {
    // Read before updateData, whose answer can replace it with newer goals.
    if (const Data goals = login.sections["fourteenpayView"][purchases])
        fourteenDays_ = readNewServerGoals(goals);
    gEvent->addTaskListener<PAYMENT_SUCCESS>(scope(), [this](const auto&) { updateData(); });
    updateData({scope(), std::move(done).asFunction()});
}

// --- Goals

void newServerActivityMgr::updateData(Scoped<> done) {
    // Each path has to call done: without events, on a refusal, or after the month card. onLogin
    // passes its own done here and would otherwise not finish.
    if (!hasEvents()) return done();
    const auto take = [this, done](const Reply<ViewNewServer>& reply) {
        if (!isGranted(reply)) return done();
        setData(reply.answer);
        updateMonthCard(done);
    };
    gNetwork->request(scope(), ViewNewServer{}, take, {.mask = false});
}

void newServerActivityMgr::updateAll(Scoped<> done) {
    requestGranted(scope(), ViewNewServer{}, [this, done](const NewServerView& view) {
        setData(view);
        updateMonthCard();
        // done goes along with the invitations alone, so it doesn't wait for the month card.
        invitations.getFriendView(done);
    });
}

void newServerActivityMgr::setViewData(const Data& record) { setData(NewServerView::read(record)); }

void newServerActivityMgr::setData(NewServerView view) {
    goals_ = std::move(view.goals);
    // A view without these goals leaves the earlier ones in place, so those from the login survive
    // it.
    if (const auto bought = goals_.find(purchases); bought != goals_.end()) fourteenDays_ = bought->second;
    changed();
}

void newServerActivityMgr::getReward(const std::string& kind, int number) {
    const auto take = [this, kind, number](const ClaimNewServerGoal::Answer& answer) {
        // The goals for purchases are held twice, and each copy has its own getter, so a claim is
        // marked in both.
        if (const auto goals = goals_.find(kind); goals != goals_.end()) markTaken(goals->second, number);
        if (kind == purchases && fourteenDays_) markTaken(*fourteenDays_, number);
        queueScoreReward(answer.item_list.value_or(Amounts<double>{}));
        changed();
    };
    requestGranted(scope(), ClaimNewServerGoal{kind, number}, take);
}

double newServerActivityMgr::isActivityEnd() const {
    // Never below 0: an end at 1003600 with the clock at 1000000 leaves 3600, and a past or
    // missing end gives 0.
    return fourteenDays_ ? std::max(0.0, fourteenDays_->last_time.value_or(0) - getServerTime()) : 0;
}

// --- Month card and codes

void newServerActivityMgr::updateMonthCard(Scoped<> done) {
    const auto take = [done](const Reply<ViewMonthCard>& reply) {
        if (isGranted(reply)) gActivityMgr->setMonthCardData(reply.answer);
        done();
    };
    gNetwork->request(scope(), ViewMonthCard{}, take, {.mask = false});
}

void newServerActivityMgr::exchangeCode(const std::string& code) {
    requestGranted(scope(), ActivateCode{code},
                   [](const ActivateCode::Answer& gift) { queueScoreReward(gift.item_list); });
}
