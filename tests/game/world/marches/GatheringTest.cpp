// A player's first march, by taps.

#include "core/player/User.h"
#include "game/TestGame.h"
#include "game/world/SWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

TEST(Gathering, TheArmyBringsFoodHomeWhileThePlayerIsInTheCity) {
    TestGame game;
    game.login();
    const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
    gSceneMgr->enterWorld();
    game.pass(4s);
    _GSN(START_AUTO_COLLECT_RES{std::string(ResType::Foodstuff)});
    game.pass(1s);
    game.tap("worldMap");  // the field is in the middle
    game.pass(1s);
    game.tap("btn_cell_gather");
    game.pass(1s);
    game.tap("btnQuick");
    game.tap("btnMarch");
    game.pass(1s);
    ASSERT_EQ(marches.size(), 1u);
    const auto march = marches.begin()->second;
    EXPECT_TRUE(game.has("march" + march->marchId));
    game.pass(60s);
    EXPECT_EQ(march->state, March_State::Stay);
    EXPECT_FALSE(game.has("march" + march->marchId));

    gSceneMgr->enterMainCity();
    game.pass(4s);
    const double food = gUser->getItem("R");
    game.pass(5min);
    EXPECT_TRUE(marches.empty());
    EXPECT_GT(gUser->getItem("R"), food);
}
