// A player's first march, by taps.

#include "core/player/User.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/world/SWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

TEST(Gathering, TheArmyBringsFoodHomeWhileThePlayerIsInTheCity) {
    TestWorld game("guest");
    // A reference, so the checks further down see the queue as it is at that moment.
    const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
    autoCollectRes(std::string(ResType::Foodstuff));
    game.pass(0.5s);
    game.press("worldMap");  // the field is in the middle
    for (const char* button : {"btn_cell_gather", "btnQuick", "btnMarch"}) game.press(button);
    ASSERT_EQ(marches.size(), 1u);
    // Shares the record with the queue. Changing endTime through it below therefore changes what
    // the client counts with, and the id stays readable after the march has left the queue.
    const auto march = marches.begin()->second;
    EXPECT_TRUE(game.has("march" + march->marchId));
    game.open(SHOW_MARCH_INFO_VIEW{march->marchId});
    EXPECT_TRUE(game.has("orders.btnRecall"));
    game.pass(5s);
    int lists = 0;
    const Scope listening;
    gNotificationCenter->addEventListener<SHOW_USE_ITEM_LIST_VIEW>(listening, [&](const auto&) { ++lists; });
    game.press("orders.btnAccelerate");
    EXPECT_EQ(lists, 1) << "the window has been redrawn each second";
    game.open(REMOVE_USE_ITEM_LIST_VIEW{});
    march->endTime = 0;  // as after fresh horses, until the server tells of the arrival
    // With the end time in the past the march no longer has orders to offer, so they vanish from
    // the open window until the server reports the new state.
    _GPSC<SWorldCommand>()->countMarches();
    game.pass(1s);
    EXPECT_FALSE(game.has("orders"));
    game.pass(60s);
    EXPECT_TRUE(game.has("orders.btnBack") && !game.has("orders.btnRecall")) << "it has arrived meanwhile";
    EXPECT_EQ(marches.at(march->marchId)->state, March_State::Stay);
    // An army that gathers has no figure on the map, though its march is still in the queue.
    EXPECT_FALSE(game.has("march" + march->marchId));

    gSceneMgr->enterMainCity();
    game.pass(4s);
    // Read after the change of scene and before the wait, so the gain can come from the army's
    // return while no world map is shown.
    const double food = gUser->getItem("R");
    game.pass(5min);
    EXPECT_TRUE(marches.empty());
    EXPECT_GT(gUser->getItem("R"), food);
}

TEST(Camp, StandsAfterTheNextLoginAndIsCalledHome) {
    TestWorld game("guest");
    const MeshId land{122, 242};
    game.open(TOUCH_TILE{land});
    for (const char* button : {"btn_cell_pitch_camp", "btnQuick", "btnMarch"}) game.press(button);
    ASSERT_EQ(_GPSC<SWorldCommand>()->marchQueueData().size(), 1u);
    game.restart();
    // Ten minutes go by between the restart and the login, so the army has had time to arrive and
    // the camp must come from the server's data.
    game.clock.pass(600);
    game.login();
    gSceneMgr->enterWorld();
    game.pass(3s);
    ASSERT_TRUE(_GPSC<SWorldCommand>()->mapData().contains(land.key()));
    game.open(TOUCH_TILE{land});
    game.press("btn_cell_call_home");
    // The camp leaves the map as soon as it is called home; the army still needs the time that
    // passes next before its march is gone.
    EXPECT_FALSE(_GPSC<SWorldCommand>()->mapData().contains(land.key()));
    game.clock.pass(600);
    game.pass(2s);
    EXPECT_TRUE(_GPSC<SWorldCommand>()->marchQueueData().empty());
}
