/*
 * Tests how requests are sent, repeated, answered and given up, and what an answer changes besides
 * calling its callback. A test usually spoils coming answers with upset, sends a request and lets
 * time pass, since answers arrive only while frames run. The two actions registered here with the
 * local server let a test choose an answer's content or count how often the server has really
 * acted. The request types name their action and, where needed, read its answer.
 */
#include "net/http/GameNetwork.h"

#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "base/Undo.h"
#include "core/ServerClock.h"
#include "core/messages/PlotEvents.h"
#include "engine/text/Label.h"
#include "game/lord/LordMessages.h"
#include "game/task/TaskMessages.h"
#include "localserver/Actions.h"
#include "net/NetMessages.h"
#include "net/TestNet.h"
#include "ui/dialogs/QVPanelBase.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

using testing::ElementsAre;

namespace {

/// The server answers with what it was sent, and tells whole seconds.
const localserver::Action echo("TestAction.echo",
                               [](localserver::Caller& caller, const Data& fields) -> localserver::Answer {
                                   // The request's own info becomes the answer's data, so a test
                                   // decides what rides on it.
                                   localserver::Answer answer = readJson(fields["info"].text()).data;
                                   // Two answers within one second tell the same time: 100.2 and
                                   // 100.9 both become 100. The time alone therefore cannot order
                                   // them.
                                   answer.time = std::floor(caller.now);
                                   return answer;
                               });
const localserver::Action count("TestAction.count",
                                [](localserver::Caller& caller, const Data&) -> localserver::Answer {
                                    // This copy shares its contents with the account, so the count
                                    // goes up in the account itself. The answer is a clone, which
                                    // later calls leave as it is.
                                    Data state = caller.account->state;
                                    state.set("count", state["count"].whole() + 1);
                                    return state.clone();
                                });

// Has no reader of its own, so the callback gets the answer's data as they are. By default an
// empty map is sent.
struct Echo {
    static constexpr auto action = "TestAction.echo";
    Data info = Data::map();
    Data fields() const { return Data::map({{"info", info}}); }
    using Answer = Data;
};
// Sends and receives like Echo, but under the name of a battle, whose tasks are held back.
struct Attack : Echo {
    static constexpr auto action = "AttackAction.attack";
};
struct Count {
    static constexpr auto action = "TestAction.count";
    struct Answer {
        int count = 0;
    };
    static Answer read(const Data& info) { return {static_cast<int>(info["count"].whole())}; }
};

/// Reads a number that the server doesn't send.
struct Sum {
    // The same action as for Count, so the server answers properly and only the reading fails.
    static constexpr auto action = Count::action;
    struct Answer {
        int sum = 0;
    };
    // Throwing is how a reader says that the answer is of no use.
    static Answer read(const Data& info) {
        return info.has("sum") ? Answer{1} : throw std::runtime_error("no sum");
    }
};

class GameNetworkTest : public testing::Test {
protected:
    template <class Action>
    void send(Action action, RequestOptions options = {}) {
        // Notes for example "success@100". The player starts with 100 diamonds, so @100 means that
        // no other count was booked by then. A failure has no message and is noted as "@100".
        gNetwork->request(
            scope_, std::move(action),
            [this](const Reply<Action>& reply) { msgs_.push_back(reply.msg + "@" + diamonds()); }, options);
    }
    static std::string diamonds() { return text::of(gUser->getItem("D")); }
    // The shape in which an answer carries new counts: 5 gives {"money": {"D": 5}}.
    static Data money(int diamonds) { return Data::map({{"money", Data::map({{"D", diamonds}})}}); }
    Data lastSent(const char* action) { return net_.server.received(action).back(); }

    TestNet net_;
    LoggedErrors errors_;
    Scope scope_;
    std::vector<std::string> msgs_;  ///< of the answers, with the diamonds at that time
};

}  // namespace

TEST_F(GameNetworkTest, WhatRidesOnAnAnswerIsThereBeforeItsCallback) {
    std::vector<std::string> told;
    gQuestions->obey<UpdateTaskInfo>(
        scope_, [&](const UpdateTaskInfo& update) { told.push_back(writeJson(update.tasks)); });
    // One listener that throws must not stop the rest: its error is logged with action and field,
    // and the other listeners and the callback still get their turn.
    gQuestions->obey<SetLordSword>(scope_, [&](const SetLordSword&) { throw std::runtime_error("no lord"); });
    gQuestions->obey<SetLordPower>(
        scope_, [&](const SetLordPower& power) { told.push_back(text::of("power ", power.stamina)); });

    Data info = money(5);
    info.set("lord_sword", 7);
    info.set("task", Data::map({{"MQ_1", 2}}));
    info.set("stamina", 81);
    send(Echo{info});
    net_.pass(0.1);
    EXPECT_THAT(msgs_, ElementsAre("success@5"));
    EXPECT_THAT(told, ElementsAre(R"({"MQ_1":2})", "power 81"));
    EXPECT_THAT(errors_.take(), ElementsAre("TestAction.echo lord_sword: no lord"));
}

TEST_F(GameNetworkTest, AnswersThatOvertakeEachOtherLeaveTheNewestCountsAndTime) {
    // The second request leaves after 1 second, so an answer that takes 2 seconds arrives behind
    // the newer one.
    for (const double late : {2, 12}) {  // the second time it is asked for again
        net_.server.upset("TestAction.echo", {.late = late});
        // D is in both answers, W only in the older one. The late answer must therefore still book
        // W, yet leave D at 40.
        Data both = money(50);
        both["money"].set("W", late);
        send(Echo{both});
        net_.pass(1);
        send(Echo{money(40)});
        net_.pass(12);
        EXPECT_EQ(diamonds(), "40");
        EXPECT_EQ(gUser->getItem("W"), late);
        EXPECT_NEAR(getServerTime(), net_.clock.now(), 1);
    }
    // Two requests in each of two rounds: an overtaken or repeated answer still reaches its
    // callback, and only once.
    EXPECT_EQ(msgs_.size(), 4u);

    // The next answer tells an earlier time than those before it, but it was asked for later, and
    // so its count holds.
    net_.clock.setNow(net_.clock.now() - 60);
    send(Echo{money(30)});
    net_.pass(1);
    EXPECT_EQ(diamonds(), "30") << "the server's clock was put back";
}

TEST_F(GameNetworkTest, WhatWasUnderWayWhenTheGateToldACountLeadsToANewQuestion) {
    int questions = 0;
    gQuestions->obey<RequestCounts>(scope_, [&](const auto&) { ++questions; });
    // The first answer, with 5, comes a second late, behind the one with 100. In between the gate
    // tells of a count of its own.
    net_.server.upset("TestAction.echo", {.late = 1});
    send(Echo{money(5)});
    send(Echo{money(100)});
    net_.pass(0.5);
    EXPECT_TRUE(gNetwork->counts.noteCount("D"));
    net_.pass(1);
    // The late 5 is older than the 100 and is not booked. But it was under way when the gate
    // spoke, so the counts are asked for once.
    EXPECT_EQ(text::of(diamonds(), ' ', questions), "100 1") << "the gate's count may be the newer one";
    send(Echo{money(7)});
    net_.pass(1);
    // The answer with 7 was asked for after all this and left nothing open, so this booking raises
    // no second question.
    gNetwork->counts.bookAsOf(AnswerTime{}, [] { gNetwork->counts.noteBooking("D"); });
    net_.pass(1);
    EXPECT_EQ(text::of(diamonds(), ' ', questions), "7 1") << "an answer has told all that was under way";
}

TEST_F(GameNetworkTest, TasksOfABattleWaitUntilItIsLeftAndBookAsOfItsAnswer) {
    std::vector<std::string> told;
    gQuestions->obey<UpdateTaskInfo>(scope_, [&](const UpdateTaskInfo& update) {
        told.push_back(writeJson(update.tasks));
        // The held tasks are booked as of the battle's answer. The one with 7 came after it, so
        // there is nothing more to book for D.
        EXPECT_FALSE(gNetwork->counts.noteBooking("D")) << "the later answer has them";
    });
    net_.server.upset(Attack::action,
                      {.body = R"({"msg": "success", "time": 1, "info": {"task": {"MQ_1": 4}}})"});
    send(Attack{});
    net_.pass(0.1);
    send(Echo{money(7)});
    net_.pass(0.1);
    EXPECT_THAT(told, ElementsAre());
    // Told twice, to show that held tasks are handed out once and then forgotten.
    for (int scenes = 0; scenes < 2; ++scenes) tell(ApplyHeldTasks{});
    EXPECT_THAT(told, ElementsAre(R"({"MQ_1":4})"));
}

TEST_F(GameNetworkTest, ARepeatedAnswerTellsTheTimeWhereNoneHasYet) {
    const double now = net_.clock.now();
    net_.server.upset("TestAction.count", {.late = 12});
    send(Count{});
    net_.pass(9);
    // A day back, so that a time taken from the clock now would be far off. The repeated request
    // gets the answer with the time at which the server first acted.
    net_.clock.setNow(now - 86400);
    net_.pass(2);
    EXPECT_EQ(msgs_.size(), 1u);
    EXPECT_NEAR(getServerTime(), now, 2);
}

TEST_F(GameNetworkTest, ALostAnswerIsAskedForAgainAndTheServerActsOnce) {
    int sent = 0;
    // Five ways to lose an answer: cut off, garbled, empty, and JSON that is no object.
    for (const localserver::Trouble& loss : {localserver::Trouble{.cut = true},
                                             {.garbled = true},
                                             {.body = ""},
                                             {.body = "null"},
                                             {.body = "[]"}}) {
        // The first two attempts are spoiled and the third gets through, so the server receives
        // three requests a round: 3, then 6, up to 15.
        net_.server.upset("TestAction.count", loss, 2);
        send(Count{});
        EXPECT_TRUE(net_.isMasked());
        net_.pass(0.5);
        EXPECT_THAT(std::exchange(msgs_, {}), ElementsAre("success@100")) << loss.body.value_or("no text");
        EXPECT_EQ(net_.server.received("TestAction.count").size(), 3 * ++sent);
    }
    // 15 requests arrived, but the count is 5: a repetition gets the earlier answer and does not
    // act again.
    net_.server.with(
        [&](localserver::World& world) { EXPECT_EQ(world.accounts["token"].state["count"].whole(), sent); });
    EXPECT_FALSE(net_.isMasked());
    EXPECT_FALSE(net_.scene().child("restartPrompt"));
}

TEST_F(GameNetworkTest, AfterThreeAttemptsOnePromptAsksToStartAgain) {
    // Six spoiled answers in all, three attempts for each of the two requests below.
    net_.server.upset("TestAction.count", {.status = 500}, 3);
    net_.server.upset("TestAction.count", {.garbled = true}, 3);
    send(Count{});
    send(Count{}, {.hearsFailure = true});
    net_.pass(0.5);
    EXPECT_THAT(msgs_, ElementsAre("@100")) << "only who asked for it hears of the failure";
    EXPECT_FALSE(net_.isMasked());
    ASSERT_TRUE(net_.scene().child("restartPrompt"));
    static_cast<QVPanelBase*>(net_.scene().child("restartPrompt"))->onClose();
    EXPECT_EQ(gApp->takeWay(), MyApp::Way::ToBoot);
    // Both requests failed, yet closing one prompt leaves none behind.
    EXPECT_FALSE(net_.scene().child("restartPrompt"));
}

TEST_F(GameNetworkTest, ARequestForWhichNobodyWaitsDisturbsNobody) {
    net_.server.upset("TestAction.count", {.status = 500}, 3);
    send(Count{}, {.isWaitedFor = false});
    EXPECT_FALSE(net_.isMasked());
    net_.pass(0.5);
    // A refusal is an answer and not a lost one, so this covers the box as the part before covers
    // the prompt.
    net_.server.upset("TestAction.count", {.refusal = "err_code_2"});
    send(Count{}, {.isWaitedFor = false});
    net_.pass(0.5);
    EXPECT_TRUE(net_.scene().children().empty()) << "neither prompt nor box";
}

TEST_F(GameNetworkTest, FatalCodesEndTheRunAndReachNobody) {
    // The two refusals differ: the first ends in a box that leads to the boot, and its callback is
    // never called; the second reaches its callback as an ordinary message.
    net_.server.upset("TestAction.count", {.refusal = "err_code_3"});
    net_.server.upset("TestAction.echo", {.refusal = "word_notEnough"});
    send(Count{});
    send(Echo{});
    net_.pass(0.1);
    EXPECT_THAT(msgs_, ElementsAre("word_notEnough@100"));
    auto* box = dynamic_cast<QVPanelBase*>(net_.scene().children().back().get());
    ASSERT_TRUE(box);
    box->onClose();
    EXPECT_EQ(gApp->takeWay(), MyApp::Way::ToBoot);
}

TEST_F(GameNetworkTest, ARequestGoesWithItsOwner) {
    send(Count{});
    // The end of the scope withdraws the request before its answer comes, and takes the mask away
    // with it.
    scope_.end();
    net_.pass(0.1);
    EXPECT_FALSE(net_.isMasked());
    EXPECT_THAT(msgs_, ElementsAre());
}

TEST_F(GameNetworkTest, AnAnswerThatLacksWhatIsReadIsDropped) {
    bool isUnderWay = true;
    {
        // The callback holds a copy, so the undo outlives this block and runs only when the
        // request lets go of its callback. That must happen even though the callback is never
        // called.
        const Undo end(scope_, [&] { isUnderWay = false; });
        gNetwork->request(scope_, Sum{}, [end](const auto&) { ADD_FAILURE(); });
    }
    EXPECT_TRUE(isUnderWay);
    net_.pass(0.1);
    EXPECT_FALSE(isUnderWay || net_.isMasked());
    send(Sum{}, {.hearsFailure = true});
    net_.pass(0.1);
    EXPECT_THAT(msgs_, ElementsAre("@100")) << "who asked for it hears that there is no answer";
    // One for each of the two answers that could not be read.
    EXPECT_EQ(errors_.take().size(), 2u);
}

TEST_F(GameNetworkTest, WithoutAConnectionOrATokenNothingIsSent) {
    net_.phone.network = "no";
    // Without a network the failure is heard like that of a lost answer, and the player is asked
    // to start again.
    send(Count{}, {.hearsFailure = true});
    net_.pass(0.1);
    EXPECT_THAT(msgs_, ElementsAre("@100"));
    EXPECT_TRUE(net_.scene().child("restartPrompt"));

    net_.phone.network = "wifi";
    gNetwork->setToken("");
    send(Count{});
    net_.pass(0.1);
    EXPECT_THAT(errors_.take(), ElementsAre("CANNOT GET ACCESS_TOKEN !!! TestAction.count"));
    // Covers both requests: neither the one without a network nor the one without a token reached
    // the server.
    EXPECT_TRUE(net_.server.received("TestAction.count").empty());
}

TEST_F(GameNetworkTest, ExtendDataRideOnTheNextRequestOnce) {
    std::vector<int> heard;
    gEvent->addTaskListener<ExtendData>(scope_,
                                        [&](const ExtendData& extend) { heard.push_back(extend.id); });
    gNetwork->setExtendData("fps", 30.5);
    // Echo has a field of this name, which wins; the clash is logged as the one error expected
    // below.
    gNetwork->setExtendData("info", "taken");
    // Makes an object of the key and its value, sent as the text {"step":4}.
    gNetwork->pushExtendData("guide", "step", 4);
    // The first request takes all that was set, so the second, sent right behind it, has nothing
    // left to carry.
    send(Echo{});
    send(Count{});
    net_.pass(0.1);
    const Data sent = lastSent("TestAction.echo");
    EXPECT_EQ(sent["fps"].text() + sent["guide"].text(), R"(30.5{"step":4})");
    EXPECT_EQ(sent["info"].text(), "{}") << "a field keeps its own value";
    EXPECT_EQ(errors_.take().size(), 1u);
    EXPECT_FALSE(lastSent("TestAction.count").has("fps"));
    EXPECT_THAT(heard, ElementsAre(1));
}

TEST_F(GameNetworkTest, TellsHowLongEarlierAnswersTook) {
    net_.server.upset("TestAction.count", {.late = 1.5});
    send(Count{});
    net_.pass(2);
    send(Echo{});
    send(Echo{});
    net_.pass(0.1);
    const auto sent = net_.server.received("TestAction.echo");
    // The field holds JSON text, milliseconds by action: 1.5 seconds late gives about 1500, with
    // some room for the length of the frames.
    EXPECT_NEAR(readJson(sent[0]["mbrt"].text()).data["TestAction.count"].number(), 1500, 100);
    // Told once: the first of the two requests has already taken the times along.
    EXPECT_FALSE(sent[1].has("mbrt"));
}

TEST_F(GameNetworkTest, ReportsAnErrorOnce) {
    // Called directly, without ErrorReports, which shows that the network itself drops a repeated
    // report.
    gNetwork->sendErrorMsgToServer("no picture", 3);
    gNetwork->sendErrorMsgToServer("no picture", 3);
    net_.pass(0.1);
    const auto sent = net_.server.received("ClientAction.setClientData");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["error_level"].text(), "3");
}
