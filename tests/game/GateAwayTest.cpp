// What the server says only at the gate, while the connection is lost.

#include "game/Holdings.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/items/HItemsCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/HLordCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

TEST(GateAway, TheNextConnectionBringsWhatHasChangedMeanwhile) {
    constexpr MeshId land{122, 242};
    TestWorld game;
    const auto& world = *_GPHC<HWorldCommand>();
    EXPECT_EQ(_GPHC<HPrisonCommand>()->getPrisonerNums(), 2);
    const double power = world.getActionPower();

    game.server.upset("Req_Castle_Transfer_To_Designated_Point", {.late = 5});
    game.open(SHOW_DELIVERYVIEW{land});
    game.press("btnUse");
    for (const double late : {11, 3}) game.server.upset("ItemAction.openbag", {.late = late});
    gItemMgr->useItem("MRB1", 1);
    game.pass(0.1s);
    game.server.dropConnections();
    _GPHP<HItemsProxy>()->requestUseItem({.itemId = "EN1"});
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiersGoBack();
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiers(1, {.lord = 1});
    game.pass(15s);
    EXPECT_EQ(world.getActionPower(), power + 10);
    EXPECT_EQ(_GPHC<HLordCommand>()->getLordState(), LordState::LORD_STATE_SHELTER);
    EXPECT_TRUE(world.getSelfMeshId() == land);
    EXPECT_EQ(gItemMgr->getItemById("TRANSFER_DESIGNATED"), 0);
    EXPECT_EQ(gItemMgr->getItemById("MRB1"), 0);
    expectClientEqualsServer(game);
}
