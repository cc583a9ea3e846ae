/*
 * Checks which functions a player has, why one is still locked, and which buttons and pages are
 * shown. The answers combine rows of a table with the edition and with what gQuestions is told
 * about the lord's level and finished tasks. Most tests use the game's own table; the last writes
 * a small one in which each row fails in its own way.
 */
#include "core/player/FunctionUnlock.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "core/Edition.h"
#include "core/TestCore.h"
#include "game/task/TaskMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct FunctionUnlock : testing::Test {
    FunctionUnlock() {
        // The core member already stands when this body runs, so gQuestions can be used. The
        // handler reads level at the time of asking, so a test may change it halfway.
        gQuestions->answer<LordLevel>(scope, [this](const LordLevel&) { return level; });
    }

    int level = 1;
    Scope scope;
    TestCore core;
    Tables tables{{"assets/config"}};
};

}  // namespace

TEST_F(FunctionUnlock, BarsHoldTheButtonsOfTheirScene) {
    const auto bar = [](MAINUI_POS pos, SceneId scene) {
        return functions::getButtonByDirection(pos, scene);
    };
    EXPECT_THAT(bar(MAINUI_POS::MP_Buttom, SceneId::CityScene),
                ElementsAre("LORD", "HERO", "MAIL", "PACK", "UNION"));
    EXPECT_THAT(bar(MAINUI_POS::MP_Right, SceneId::WorldScene), ElementsAre("MAP"));
    EXPECT_THAT(bar(MAINUI_POS::MP_Right, SceneId::CityScene),
                ElementsAre("BARRIERALL", "STRENGTHEN", "DUNGEON"));

    // The edition is looked at on each call: the same bar now has SET and another order, while the
    // bar of the world stays as it was.
    gEdition->GAME_CHANNEL = "Russia";
    EXPECT_THAT(bar(MAINUI_POS::MP_Buttom, SceneId::CityScene),
                ElementsAre("LORD", "HERO", "PACK", "MAIL", "SET", "UNION"));
    EXPECT_THAT(bar(MAINUI_POS::MP_Right, SceneId::WorldScene), ElementsAre("MAP"));
}

TEST_F(FunctionUnlock, APlayerHasAFunctionFromItsLevelOn) {
    EXPECT_FALSE(functions::boolUnlock("UNION"));
    level = 11;
    EXPECT_TRUE(functions::boolUnlock("UNION"));
    EXPECT_FALSE(functions::boolUnlock("CS")) << "closed in this edition";
    // An unknown id counts as locked.
    EXPECT_FALSE(functions::boolUnlock("NOTHING"));
}

TEST_F(FunctionUnlock, ARiseAnnouncesWhatLiesAboveTheOldLevelByLevelAndId) {
    // The new level comes first, then the old one. FORMATION stands last despite its letter,
    // because the level is compared before the id.
    EXPECT_THAT(functions::getUnlockItem(12, 9), ElementsAre("GIFT", "SHOP", "UNION", "FORMATION"));
    EXPECT_THAT(functions::getUnlockItem(10, 10), IsEmpty());
}

TEST(FunctionUnlockRows, TheReasonIsTheFirstConditionThatFailsAndThePagesStandInOrder) {
    TemporaryFolder folder;
    // OFF also fails by level and HIGH also by task, so their reasons show the order of the
    // checks: open, then level, then task.
    files::write(folder / "f_funtion_unlock_mb.json", R"({
        "OFF": {"lord_lv": 9, "open": 2, "activity_entrance": 1},
        "HIGH": {"lord_lv": 9, "open": 1, "task_id": "MQ_170", "activity_entrance": 1, "activity_order": 20},
        "TASK": {"lord_lv": 1, "open": 1, "task_id": "MQ_170", "activity_entrance": 1, "activity_order": 10},
        "BUILD": {"lord_lv": 1, "open": 1, "need_build": "B1", "build_lv": 5},
        "FREE": {"lord_lv": 1, "open": 1}})");
    TestCore core;
    Tables tables{{folder.path()}};
    Scope scope;
    gQuestions->answer<LordLevel>(scope, [](const auto&) { return 1; });
    gQuestions->answer<IsTaskFinished>(scope, [](const auto&) { return false; });

    const std::pair<const char*, const char*> locked[] = {{"OFF", "This is not open now."},
                                                          {"HIGH", "Opens at lord level 9"},
                                                          {"TASK", "Finish the task \"Look the Part\" first"},
                                                          {"BUILD", ""}};
    for (const auto& [id, reason] : locked) {
        EXPECT_FALSE(functions::bolUnlockEx(id).isUnlocked) << id;
        // BUILD is locked but gives no reason, so an empty reason must not be taken for unlocked.
        EXPECT_EQ(functions::bolUnlockEx(id).reason.text, reason);
    }
    EXPECT_TRUE(functions::bolUnlockEx("FREE").isUnlocked);
    // Locked pages are listed as well, by activity_order: TASK with 10 before HIGH with 20. OFF is
    // left out because it isn't open, BUILD and FREE because they have no entrance.
    EXPECT_THAT(functions::getActivtySetsIcon(), ElementsAre("TASK", "HIGH"));
}
