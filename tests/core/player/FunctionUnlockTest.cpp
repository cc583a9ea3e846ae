#include "core/player/FunctionUnlock.h"

#include "core/Edition.h"
#include "core/TestCore.h"
#include "game/lord/LordMessages.h"
#include "game/task/TaskMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct FunctionUnlock : testing::Test {
    FunctionUnlock() {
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

    gEdition->GAME_CHANNEL = "Russia";
    EXPECT_THAT(bar(MAINUI_POS::MP_Buttom, SceneId::CityScene),
                ElementsAre("LORD", "HERO", "PACK", "MAIL", "SET", "UNION"));
    EXPECT_THAT(bar(MAINUI_POS::MP_Right, SceneId::WorldScene), IsEmpty());
}

TEST_F(FunctionUnlock, APlayerHasAFunctionFromItsLevelOn) {
    EXPECT_FALSE(functions::boolUnlock("UNION"));
    level = 11;
    EXPECT_TRUE(functions::boolUnlock("UNION"));
    EXPECT_FALSE(functions::boolUnlock("CS")) << "closed in this edition";
    EXPECT_FALSE(functions::boolUnlock("NOTHING"));
}

TEST_F(FunctionUnlock, ARiseAnnouncesWhatLiesAboveTheOldLevelByLevelAndId) {
    EXPECT_THAT(functions::getUnlockItem(12, 9), ElementsAre("GIFT", "SHOP", "UNION", "FORMATION"));
    EXPECT_THAT(functions::getUnlockItem(10, 10), IsEmpty());
}
