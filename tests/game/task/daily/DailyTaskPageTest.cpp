/*
 * Checks the daily tasks from the server's record up to the page: claims, boxes, counts, the
 * change of day and the order of the rows. The page tests go through host, which puts the page
 * into a dialog and then asks for the record. The DailyTaskMgr tests need no page; they feed the
 * manager a record or an event and read its state. Client and server count progress separately, so
 * several tests compare the two after a new request or a new login.
 */
#include "game/hero/summon/SummonRecord.h"
#include "game/task/daily/views/DailyTaskPage.h"

#include "base/Json.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "engine/TestDisplay.h"
#include "engine/widgets/Panel.h"
#include "game/SoundScreen.h"
#include "game/campaign/CampaignMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/LordTables.h"
#include "game/lord/LordViewMessages.h"
#include "game/redtips/RedTips.h"
#include "game/task/ScoreGame.h"
#include "game/task/TaskMessages.h"
#include "game/task/daily/DailyTaskMgr.h"
#include "game/task/daily/DailyTaskTables.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr char viewAction[] = "DailyTaskAction.TaskView",
               claimAction[] = "DailyTaskAction.getDailyTaskReward", boxAction[] = "DailyTaskAction.openBox";

/// Shows the page as a host would.
void host(ScoreGame& game) {
    // The page cannot close its dialog itself, so the host hands it a callback that does. The
    // record is requested after the page exists, which means that the page first stands without
    // rows.
    auto dialog = std::make_unique<QVPanelBase>(DialogOptions{.size = Size{920, 472}, .needScale = false});
    QVPanelBase& shown = showDialog(std::move(dialog));
    shown.make<Panel>(PanelOptions{shown.size(), "frame_ground.png"});
    shown.make<DailyTaskPage>(DailyTaskPageOptions{.close = [&shown] { shown.onClose(); }})
        .setPosition({16, 16});
    gDailyTaskMgr->getDailyTaskView();
    game.pass(1s);
}

// Puts a record straight into the manager, past the server, for states that play would hardly
// reach.
void setRecord(const char* json) { gDailyTaskMgr->setDailyTaskView(readJson(json).data); }

}  // namespace

TEST(DailyTaskPage, ClaimAndBoxPayOnceAndTheSameAfterANewLogin) {
    TestDisplay display(960, 640);
    ScoreGame game("veteran");
    host(game);
    expectSoundScreen(game);
    // Read before anything is taken: box 1 can be opened from the start.
    EXPECT_EQ(gRedTips->welfare.dailyBoxes.at("1").get(), 1);
    auto expected = game.holdings();

    game.take("DQ_5.btnClaim");
    game.take("box1.btnOpen");
    // The sum of both rewards, from the task and from the box. The holdings are compared as a
    // whole, so an extra or doubled item fails as well.
    expected["EXPH2"] += 2, expected["exp"] += 20, expected["BS1"] += 10, expected["RESW2"] += 2;
    EXPECT_EQ(game.holdings(), expected);
    EXPECT_TRUE(game.has("box1.opened"));
    // The y axis points upwards: the claimed row has sunk below DQ_80.
    EXPECT_LT(game.box("DQ_5").y, game.box("DQ_80").y);
    EXPECT_EQ(gRedTips->welfare.taskDaily.get(), 0);

    // These requests go past the buttons of the page, so the server itself has to refuse them.
    // DQ_5 and box 1 have been paid already.
    for (const char* id : {"DQ_5", "DQ_10", "DQ_999"})
        EXPECT_EQ(game.answerTo<claimAction>(Data::map({{"index", id}})), "word_notAllowed") << id;
    for (const int index : {1, 2, 5})
        EXPECT_EQ(game.answerTo<boxAction>(Data::map({{"index", index}})), "word_notAllowed") << index;
    game.loginAgain();
    EXPECT_EQ(game.holdings(), expected);
    EXPECT_EQ(gDailyTaskMgr->boxState(1), GiftState::Taken);
    EXPECT_FALSE(gDailyTaskMgr->bolGetDailyTaskReward());
}

TEST(DailyTaskPage, ARewardIsShownAfterTheLevelThatItsClaimHasBrought) {
    ScoreGame game("veteran");
    // One point short of the next level, so that the experience from the claim is sure to bring
    // it.
    game.onServer(
        [](Data state) { state["lord"].set("exp", *lordExp::getNeedExp(gLordMgr->getLordLv() + 1) - 1); });
    game.loginAgain();
    host(game);
    const BaseScene& scene = gSceneMgr->getScene();
    game.tap("DQ_5.btnClaim");
    game.pass(3s);
    ASSERT_TRUE(scene.getView<LordLvUp>());
    EXPECT_FALSE(scene.getView<GainReward>());
    // The reward waits for this dialog and opens once it is closed.
    dynamic_cast<QVPanelBase&>(*scene.getView<LordLvUp>()).onClose();
    game.pass(0.5s);
    EXPECT_TRUE(scene.getView<GainReward>());
}

TEST(DailyTaskPage, CountsAsTheServerDoesAndShowsTheNewDayAfterMidnight) {
    ScoreGame game("veteran");
    // Harvested before the page exists, so this first count has to come from the record.
    game.harvest();
    host(game);
    EXPECT_EQ(game.text("DQ_10.progress"), "1/10");
    // The summon and the second harvest are counted by the client alone, without a new request.
    gSummons->requestSummon(SummonRecord::Type::One, {});
    game.harvest();
    const auto counts = [&] { return game.text("DQ_10.progress") + " " + game.text("DQ_15.progress"); };
    EXPECT_EQ(counts(), "2/10 1/5");
    // Loads the server's own count. Equal numbers show that both sides count alike and that
    // nothing is added twice.
    gDailyTaskMgr->getDailyTaskView();
    game.wait();
    EXPECT_EQ(counts(), "2/10 1/5");
    game.take("box1.btnOpen");

    const std::size_t asked = game.server.received(viewAction).size();
    // Jumps exactly to the end of the day that the record names. The page must then ask once, not
    // on every tick of the three seconds.
    game.skip(*gDailyTaskMgr->getDailyTaskEndTime() - getServerTime());
    game.pass(3s);
    EXPECT_EQ(game.server.received(viewAction).size(), asked + 1);
    EXPECT_EQ(counts(), "0/10 0/5");
    EXPECT_EQ(game.text("DQ_5.progress"), "1/1") << "who is there has logged in on the new day";
    EXPECT_FALSE(game.has("box1.opened"));
    EXPECT_THAT(game.text("timeLeft"), HasSubstr("23:59:"));

    // An end that is long past shows zero instead of a negative time, and it sends no further
    // request.
    setRecord(R"({"end_time": 5})");
    game.pass(3s);
    EXPECT_THAT(game.text("timeLeft"), HasSubstr("00:00:00"));
    EXPECT_EQ(game.server.received(viewAction).size(), asked + 1);
}

TEST(DailyTaskMgr, TheLevelThatOpensTheTasksShowsTheBoxOfTheLogin) {
    ScoreGame game;
    game.onServer([](Data state) { state["lord"].set("lv", 5); });
    game.loginAgain();
    EXPECT_EQ(gRedTips->welfare.taskDaily.get(), 0);
    // The level is set before the event, so that listeners who read it already find 6.
    gLordMgr->setLordLv(6);
    gEvent->dispatchTaskEvent(LORD_LVUP{});
    EXPECT_EQ(gRedTips->welfare.taskDaily.get(), 1);
}

TEST(DailyTaskMgr, ProgressStopsAtTheNeedAndScoresOnce) {
    ScoreGame game;
    // DQ_5 is claimed, DQ_15 is finished but unclaimed, and DQ_35 lacks two of 200. DQ_999 is an
    // id that the list must leave out.
    setRecord(R"({"score": 45, "single_task": {"DQ_5": 2, "DQ_15": 0, "DQ_999": -1}, "box": {"3": 0, "1": 0},
                  "index_arr": {"DQ_5": 1, "DQ_15": 5, "DQ_35": 198}, "end_time": 9e9})");
    const auto boxes = [] {
        return std::vector{gDailyTaskMgr->boxState(1), gDailyTaskMgr->boxState(2),
                           gDailyTaskMgr->boxState(4)};
    };
    EXPECT_THAT(boxes(), ElementsAre(GiftState::Taken, GiftState::Claimable, GiftState::NotReached));

    // The first event would bring 198 + 5 = 203 and stops at 200; the second adds neither count
    // nor score.
    for (int i = 0; i < 2; ++i) gEvent->dispatchTaskEvent(TRAIN_SOLDIER{5});
    EXPECT_EQ(gDailyTaskMgr->progressOf("DQ_35").count, 200);
    // The sum of the three finished tasks is 30, whatever score the record carried.
    EXPECT_EQ(gDailyTaskMgr->getDailyTaskScore(), 10 + 5 + 15);
    // Finished tasks that wait for their claim come first, then the unfinished ones, and the
    // claimed DQ_5 last.
    EXPECT_THAT(gDailyTaskMgr->getListedTasks(),
                ElementsAre("DQ_15", "DQ_35", "DQ_10", "DQ_20", "DQ_25", "DQ_45", "DQ_55", "DQ_80", "DQ_5"));
}

TEST(DailyTaskPage, RowsAreLockedByTheirTypesAndGoClosesTheHost) {
    ScoreGame game;
    // Lays an extra row over the task table; the rows differ in their type alone.
    const auto addTask = [](const char* id, DailyType type) {
        task_daily.overlay(id, {.sort = 1, .type = int(type), .num = 1});
    };
    addTask("DQ_1", DailyType::GuildBoss);
    addTask("DQ_2", DailyType(24));
    addTask("DQ_3", DailyType::Stage);
    addTask("DQ_4", DailyType::Altar);
    // Drops the manager after the table has changed, so that it does not keep a list made from the
    // old rows.
    gUser->forgetModule("app.Mgr.DailyTaskMgr");
    // The refused request leaves the page without a record, which is the state checked first.
    game.server.upset(viewAction, {.refusal = "word_notAllowed"});
    host(game);
    EXPECT_FALSE(game.has("DQ_1")) << "no rows before the first record";
    setRecord(R"({"end_time": 9e9})");
    game.wait();

    // A row below its level shows the level text, without a lock or a go button. DQ_2 shows a
    // lock, and DQ_4 is not listed at all.
    EXPECT_EQ(game.text("DQ_1.need"), "Opens at lord level 11");
    EXPECT_FALSE(game.has("DQ_1.lock") || game.has("DQ_1.btnGo") || game.has("DQ_2.btnGo") ||
                 game.has("DQ_4"));
    EXPECT_TRUE(game.has("DQ_2.lock"));
    // Go has two effects: it closes the dialog through the callback of host, and it opens the map.
    game.tap("DQ_3.btnGo");
    game.pass(1s);
    EXPECT_FALSE(game.has("DQ_3"));
    EXPECT_TRUE(gSceneMgr->getScene().getViewEx<DungeonMap>());
}
