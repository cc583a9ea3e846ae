/*
 * Plays the seven-day event through the screen and directly against the game's server. The first
 * tests tap tabs and rows in a ScoreGame and compare holdings, red tips and received requests. The
 * server tests send claim, buy and box actions and check the message of the answer, and the last
 * ones call the record, row and route functions directly. Days go by through the game's clock, and
 * the two events are told apart by their flag, 1 or 2.
 */
#include "core/messages/GlobalEvent.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/campaign/DungeonMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/task/ScoreGame.h"
#include "game/task/TaskMessages.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/task/sevendays/views/SevenDayTaskWays.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/tips/QVIconTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

namespace {

// The claim, box and buy names are used as template arguments, which a string literal cannot be,
// but an array with static storage can.
constexpr char viewAction[] = "SevenTaskAction.sevenTaskView", claimAction[] = "SevenTaskAction.getSevenTask",
               boxAction[] = "SevenTaskAction.openBox", buyAction[] = "SevenTaskAction.sevenSnap";
constexpr double day = 86400;

void open(ScoreGame& game, int flag) {
    game.tap(flag == 1 ? "SEVENDAY" : "SEVENDAY2");
    game.pass(1.5s);
}

// A tab shown through here also goes through expectSoundScreen, so the tests need not ask for that
// check themselves.
void show(ScoreGame& game, const std::string& tab) {
    game.tap(tab);
    game.wait();
    expectSoundScreen(game);
}

/// Its tip stays until the next touch.
void openBox(ScoreGame& game) {
    game.take("box1.btnBox");
    gTips->close();
    game.wait();
}

// The flag is fixed at 1, so a request for the second event cannot be built here.
Data naming(const char* id, int date) { return Data::map({{"id", id}, {"date", date}, {"flag", 1}}); }

}  // namespace

TEST(SevenDayTaskView, NewPlayerTakesHisLoginRewardBuysAnOfferAndFollowsAStageTask) {
    TestDisplay display(960, 640);
    ScoreGame game;
    EXPECT_FALSE(game.has("SEVENDAY2"));
    // A copy of the holdings before the first claim. Later gains and costs are added to it by
    // hand, so a wrong reward or price shows in the comparison.
    auto expected = game.holdings();
    open(game, 1);
    show(game, "panel1");
    game.take("T1_1.btnClaim");
    EXPECT_EQ(game.text("score"), "Points: 1/170");
    // The greater y is the higher row, so the claimed T1_1 now stands below T3_1.
    EXPECT_LT(game.box("T1_1").y, game.box("T3_1").y);
    EXPECT_EQ(gRedTips->sevenDays[0].get(), 0);

    show(game, "panel50");
    EXPECT_EQ(game.text("btnBuy"), "Top Up");
    show(game, "panel49");
    game.tap("T6_3.btnBuy");
    game.pass(1s);
    game.take("btn1");
    EXPECT_EQ(game.text("T6_3.bought"), "Bought: 1/10");
    // Claim and purchase are checked together: D gains 100 and loses 560, which leaves 460 less.
    expected["D"] += 100 - 560, expected["SPD6"] += 2, expected["EQRB1"] += 100;
    EXPECT_EQ(game.holdings(), expected);

    show(game, "day3");
    EXPECT_EQ(game.text("notice.text"), "Opens on day 3");
    game.pass(5s);
    EXPECT_FALSE(game.has("notice"));
    show(game, "panel2");
    game.tap("T4_1.btnGo");
    game.pass(1s);
    EXPECT_FALSE(gSceneMgr->getScene().getView<SevenDayTaskList>());
    EXPECT_EQ(gDungeonMgr->getCurLeadStageId(), "BR1_4");

    // The same holdings and purchase count after a new login show that both outlast the session.
    game.loginAgain();
    EXPECT_EQ(game.holdings(), expected);
    EXPECT_EQ(gSevenDayTaskMgr->record(1).timesBought(payment_sevenday_buy[1].at("T6_3")), 1);
}

TEST(SevenDayTaskView, VeteranHasAnEndedEventWithABoxAndARunningOneThatCountsHisHarvest) {
    TestDisplay display(1334, 750);
    ScoreGame game("veteran");
    game.wait();
    EXPECT_GT(gRedTips->sevenDays[0].get(), 0);
    EXPECT_EQ(gRedTips->sevenDays[1].get(), 1);
    open(game, 1);
    show(game, "day2");
    show(game, "panel19");
    EXPECT_TRUE(game.has("T16_1.ended"));
    openBox(game);
    EXPECT_FALSE(game.has("box1.dot"));
    game.tap("btnClose");

    open(game, 2);
    EXPECT_EQ(game.server.received(viewAction).back()["flag"].whole(), 2);
    // The box accounts for the single tip counted above, so opening it brings the count to 0.
    openBox(game);
    EXPECT_EQ(gRedTips->sevenDays[1].get(), 0);
    // Both harvests are made before the count is read. Together they give one tip, which shows on
    // the day and on the panel tab, and the claim below clears both dots.
    game.harvest();
    game.harvest();
    EXPECT_EQ(gRedTips->sevenDays[1].get(), 1);
    EXPECT_TRUE(game.has("day1.dot") && game.has("panel19.dot"));
    show(game, "panel19");
    game.take("T16_1.btnClaim");
    EXPECT_FALSE(game.has("day1.dot") || game.has("panel19.dot"));
    EXPECT_EQ(gRedTips->sevenDays[1].get(), 0);

    const auto before = game.holdings();
    game.loginAgain();
    EXPECT_EQ(game.holdings(), before);
}

TEST(SevenDayTaskView, RowsEndWithTheirTimeUnlessTheyAreEarned) {
    ScoreGame game;
    open(game, 1);
    EXPECT_TRUE(game.has("T2_1.deadline"));
    // Rows have their own deadlines: after one day T2_1 is over, while T3_1 can still be followed.
    game.skip(day);
    EXPECT_TRUE(game.has("T2_1.ended") && game.has("T3_1.btnGo"));
    game.tap("btnClose");
    open(game, 1);
    EXPECT_FALSE(game.has("T2_1")) << "the second day is open and shown";
    game.tap("day1");
    game.wait();
    EXPECT_TRUE(game.has("T2_1.ended")) << "a row that is made after midnight gets no new deadline";
    // With the day above this makes seven. T3_1 has now ended too, but T1_1 is already earned and
    // keeps its claim button.
    game.skip(6 * day);
    EXPECT_TRUE(game.has("T3_1.ended") && game.has("T1_1.btnClaim"));
    EXPECT_THAT(game.text("timeLeft"), HasSubstr("1d "));
    EXPECT_TRUE(game.has("SEVENDAY2") && gRedTips->sevenDays[1].get() > 0) << "the next event has begun";
    // Nine days in all, which uses up the rest of one day and some hours shown above, so the entry
    // disappears as well.
    game.skip(2 * day);
    EXPECT_FALSE(game.has("timeLeft") || game.has("SEVENDAY"));
}

TEST(SevenDays, ServerChecksDayConditionScoreLimitAndPrice) {
    ScoreGame game;
    // Writes straight into the server's state without an action, so the answers below depend on
    // what the server holds.
    const auto setOnServer = [&](int diamonds, int level) {
        game.onServer([=](Data state) {
            state["user_info"]["score"].set("D", diamonds);
            state["lord"].set("lv", level);
        });
    };
    // The new player fails each check in its own way: T3_1 its condition, T7_1 its price and box 1
    // its score. Box 5 gets the general refusal instead of the one about the score.
    EXPECT_EQ(game.answerTo<claimAction>(naming("T3_1", 1)), "word_notAllowed");
    EXPECT_EQ(game.answerTo<buyAction>(naming("T7_1", 1)), "msg_code_2");
    EXPECT_EQ(game.answerTo<boxAction>(Data::map({{"flag", 1}, {"index", 1}})), "msg_code_809");
    EXPECT_EQ(game.answerTo<boxAction>(Data::map({{"flag", 1}, {"index", 5}})), "word_notAllowed");
    setOnServer(20000, 16);
    // Both requests are sent twice. The second purchase fails because of its limit and not its
    // price, since too few diamonds would answer msg_code_2 as above.
    for (const char* msg : {"success", "word_notAllowed"}) {
        EXPECT_EQ(game.answerTo<claimAction>(naming("T3_1", 1)), msg);
        EXPECT_EQ(game.answerTo<buyAction>(naming("T7_1", 1)), msg);
    }
    // The clock has not moved yet, so date 2 still lies ahead and is refused although the level
    // and the diamonds would do.
    EXPECT_EQ(game.answerTo<claimAction>(naming("T3_1", 2)), "word_notAllowed");
    EXPECT_EQ(game.answerTo<buyAction>(naming("T6_1", 2)), "word_notAllowed");

    // The eighth day: what was earned in time still pays, and nothing else does.
    game.clock.pass(7 * day);
    setOnServer(20000, 18);
    game.loginAgain();
    EXPECT_EQ(game.answerTo<claimAction>(naming("T3_1", 2)), "success");
    EXPECT_EQ(game.answerTo<claimAction>(naming("T3_1", 4)), "word_notAllowed");
    EXPECT_EQ(game.answerTo<claimAction>(naming("T1_1", 2)), "word_notAllowed");
    game.clock.pass(2 * day);
    game.loginAgain();
    EXPECT_EQ(game.answerTo<claimAction>(naming("T1_1", 1)), "word_notAllowed");
    EXPECT_FALSE(game.has("SEVENDAY"));

    // The payment makes the client ask for the event's view again, exactly once, even though its
    // entry is gone by now.
    const std::size_t asked = game.server.received(viewAction).size();
    gEvent->dispatchTaskEvent(PAYMENT_SUCCESS{});
    game.wait();
    EXPECT_EQ(game.server.received(viewAction).size(), asked + 1);
}

TEST(SevenDays, WhatIsReachedOnTheLastDayWithoutAnActionStillPays) {
    ScoreGame game;
    // Six days lead to the seventh and last one. The level rises there on the server with nothing
    // but time after it, and the next login already falls on the eighth day, yet the claim has to
    // pay.
    game.clock.pass(6 * day);
    game.loginAgain();
    game.pass(2s);
    game.onServer([](Data state) { state["lord"].set("lv", 15); });
    game.pass(2s);
    game.clock.pass(day);
    game.loginAgain();
    EXPECT_EQ(game.answerTo<claimAction>(naming("T3_1", 1)), "success");
}

TEST(SevenDays, TheLoginSettlesExistenceAndDay) {
    struct Case {
        int flag;
        double reside, close;
        bool exists;
        int day;
    };
    // The cases lie on the edges. A reside of exactly 6 days is day 1 and one second less is day
    // 2, while 8 days still give day 1 and nothing below it. A close of 9 days exists, but one
    // second more or 0 does not. With flag 2, a reside of 100 seconds is day 14.
    for (const Case& c : {Case{1, 6 * day, 9 * day, true, 1}, Case{1, 6 * day - 1, 9 * day + 1, false, 2},
                          Case{1, 8 * day, 0, false, 1}, Case{2, 100, 100, true, 14}}) {
        const SevenDayRecord record{.flag = c.flag, .atDayBegin = {c.reside, c.close}};
        EXPECT_EQ(record.bolAtvExist(), c.exists) << c.close;
        EXPECT_EQ(record.getAtvDay(), c.day) << c.reside;
    }
}

TEST(SevenDays, AnArenaRankIsAtLeastOne) {
    SevenDayTaskRow task{.condition = "100"};
    task.panel_sort = TAB_TYPE::ARENA_RANK;
    // A lower rank is better, so 1 to 100 meet the condition and 101 does not. Rank 0 would pass a
    // plain comparison with 100 and needs a check of its own.
    for (const auto& [rank, isMet] : {std::pair{0, false}, {1, true}, {100, true}, {101, false}})
        EXPECT_EQ(task.isMetBy(rank), isMet) << rank;
}

TEST(SevenDays, TheJumpTypeFillsTheTextAndChoosesTheRoute) {
    TestGame game;
    using enum FUC_JUMP_TYPE;
    struct Case {
        FUC_JUMP_TYPE type;
        const char *condition, *text, *route, *stage;
    };
    // The tasks share the pre_condition BR2_3, which shows where a type reads from: DUNGENON takes
    // 3 and BR3_4 from its condition, DUNGENON_SPE takes 2 and BR2_3 from the pre_condition.
    for (const Case& c :
         {Case{DUNGENON, "BR3_4", " 3 ", "dungeon", "BR3_4"}, Case{DUNGENON_WIN, "15", " 15 ", "dungeon", ""},
          Case{DUNGENON_SPE, "5", " 2 ", "dungeon", "BR2_3"},
          Case{HERO_MIT, "3", ">Veteran</font>", "hero", ""}, Case{DNF, "DG2_5", " Squire ", "dnf_npc", ""},
          Case{SOLDIER_LV, "<b>_4", " &lt;b&gt; ", "", ""}, Case{WEAL, "login", " login ", "", ""}}) {
        const SevenDayTaskRow task{.skip_sort = c.type,
                                   .task_key = "seven_task_4",
                                   .condition = c.condition,
                                   .pre_condition = "BR2_3"};
        // The text can carry font tags, so angle brackets that come from a condition have to
        // arrive escaped, or they would be read as a tag.
        EXPECT_THAT(getDesString(task), HasSubstr(c.text));
        // A task without a route falls back to an empty one, which is why the table writes an
        // empty key for it.
        const SevenDayRoute route = routeOf(task).value_or(SevenDayRoute{});
        EXPECT_EQ(route.key, c.route) << c.condition;
        EXPECT_EQ(route.params["stageId"].text(), c.stage) << c.condition;
    }
}
