/*
 * Checks which statistics event each moment of a beginner's game sends. listen() stands in for the
 * receiver of SetGuideEvent and answers the question for the main task; eventOf() then tells a
 * moment and returns the names sent for it. Since the handlers ask for the task while the moment
 * is handled, it has to be set beforehand. The last tests look at the record file and at a player
 * who is no longer counted.
 */
#include "base/Files.h"
#include "base/Json.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/formation/FormationMessages.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/TaskMessages.h"

#include <gtest/gtest.h>

namespace {

class Funnel : public testing::Test {
protected:
    void listen() {
        // Names are appended, so two events for one moment would show up as one joined string
        // instead of the second hiding the first.
        gQuestions->obey<SetGuideEvent>(scope, [this](const SetGuideEvent& event) { sent_ += event.name; });
        gQuestions->answer<NowMQTaskId>(scope, [this](const auto&) { return mainTask; });
    }
    /// The event for this moment, with that main task.
    template <class Moment>
    std::string eventOf(const Moment& moment, const char* task = "") {
        mainTask = task;
        // The moment must have a listener; an empty result then means that no event matched, not
        // that nobody heard it.
        EXPECT_TRUE(tell(moment));
        // Empties the collected names, so the next moment starts afresh.
        return std::exchange(sent_, {});
    }
    // Holds no value when the file does not exist.
    static std::optional<std::string> recordFile() {
        return files::read(engine().writableFolder() + "/recordLocal");
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    Scope scope;
    std::string mainTask;

private:
    std::string sent_;
};

}  // namespace

TEST_F(Funnel, AMomentSendsTheEventThatMatchesIt) {
    TestGame game;
    listen();
    EXPECT_EQ(eventOf(ClickSkipLoginStoryBtn{}), "10000_pass_piay_btn");
    EXPECT_EQ(eventOf(ClickHeroSkillBtn{"H16"}), "11000_story_hero_skill_H16");
    EXPECT_EQ(eventOf(ClickCityVacantLand{"resources", 73}), "120_click_kongdi_B3");
    // The place counts as well as the kind of land: 73 has an event, its neighbour 74 has none.
    EXPECT_EQ(eventOf(ClickCityVacantLand{"resources", 74}), "");
    EXPECT_EQ(eventOf(BuildingComplete{{"B11", 45}}), "100_build_complete_B11");
    // "BR1_1" loses its "BR" in the event's name; the bare "1_1" is not recognised and sends
    // nothing.
    EXPECT_EQ(eventOf(ClickBattleResultViewComfirmBtn{"BR1_1"}), "500_enter_city_1_1");
    EXPECT_EQ(eventOf(ClickBattleResultViewComfirmBtn{"1_1"}), "");
    // The same move counts during MQ_74 and is ignored during MQ_80.
    EXPECT_EQ(eventOf(MoveHeroInFormation{"H16"}, "MQ_74"), "1190_move_hero_H16_0_5");
    EXPECT_EQ(eventOf(MoveHeroInFormation{"H16"}, "MQ_80"), "");
    EXPECT_EQ(eventOf(ClickSummonNormalFreeBtn{}, "MQ_78"), "1470_summon_H12");
    EXPECT_EQ(eventOf(ClickSummonCardHeroComfirmBtn{"H21"}), "280_summon_confirm_H21");
    EXPECT_EQ(eventOf(ClickTaskViewMQ{{"MQ_30", 2}}), "410_click_task_MQ_30");
    EXPECT_EQ(eventOf(ClickBuilding{"B15", 9, true}, "MQ_71"), "970_click_build_B15_H16");
    EXPECT_EQ(eventOf(ClickBuilding{"B15", 9, false}, "MQ_71"), "");
    EXPECT_EQ(eventOf(ClickWorldTile{}, "MQ_100"), "1910_Click_Tile_Res");
    EXPECT_EQ(eventOf(ClickWorldTile{}, "MQ_110"), "");
}

TEST_F(Funnel, TheWayBackToTheCityIsReportedOnce) {
    TestGame game;
    listen();
    const std::pair<SetReturnCityFlag, const char*> ways[] = {
        {{"BattleScene", "BR1_1"}, "510_enter_city_success_1_1"},
        {{"BattleScene", "0"}, "11760_enter_story_city"},
        {{"BattleScene", ""}, ""},
        {{"WorldScene"}, "2710_enter_city_from_world"}};
    for (const auto& [flag, event] : ways) {
        tell(flag);
        EXPECT_EQ(eventOf(ReportReturnToCity{}), event);
        // The first report uses up the flag, so a second one without a new flag stays empty.
        EXPECT_EQ(eventOf(ReportReturnToCity{}), "");
    }
}

TEST_F(Funnel, OnlyADeveloperOnADesktopGetsTheRecordAsAFile) {
    // The second and third device each change one property of the default, so each condition for
    // the file is tested alone.
    for (const TestDevice& device :
         {TestDevice{}, TestDevice{.system = "android"}, TestDevice{.developerTools = false}}) {
        TestGame game(device);
        // Each round has a new game, so the handlers are registered again.
        listen();
        eventOf(ClickSelectLordBtn{});
        EXPECT_EQ(eventOf(FunnelGuideOver{}), "2820_guideOver");
        ASSERT_EQ(recordFile().has_value(), device.system == "windows" && device.developerTools);
        if (!recordFile()) continue;
        const Data record = readJson(*recordFile()).data;
        // Entries are numbered from 1: the click on the lord button comes first, the end of the
        // guide second.
        EXPECT_EQ(record.size(), 2u);
        EXPECT_EQ(record[1]["eventId"].text(), "20_login_create_role_btn");
        // The end of the guide was told last, so its time must be the game clock's present one.
        EXPECT_NEAR(record[2]["t"].number(), game.clock.now(), 0.01);
    }
}

TEST_F(Funnel, APlayerPastTheTutorialIsNotCounted) {
    TestGame game;
    game.login();
    listen();
    // The same moment sends "120_click_kongdi_B3" for a beginner.
    EXPECT_EQ(eventOf(ClickCityVacantLand{"resources", 73}), "");
}
