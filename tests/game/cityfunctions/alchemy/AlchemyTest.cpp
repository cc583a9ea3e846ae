/*
 * Plays the alchemist's workshop through its screens, from choosing an item to collecting what it
 * became. A change is started in the detail view, runs on the game's clock and, once its time is
 * over, is collected from the workshop or through the marker over the building. The tests tap and
 * click in the order a player would, since each view opens from the one before. They then compare
 * the screen with the alchemy and item managers.
 */
#include "game/army/TestArmy.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/AlchemyMgr.h"
#include "game/items/UserItemMgr.h"

#include <gtest/gtest.h>

namespace {

constexpr int alchemist = 10;  ///< the slot of his building

}  // namespace

TEST(Alchemy, AFindIsChangedAndCollected) {
    TestArmy game;
    game.tapBuilding(alchemist);
    expectSoundScreen(game);
    EXPECT_FALSE(game.has("toWorld"));
    game.click("place1.box");
    expectSoundScreen(game);
    game.click("alchemyDetail.btn");
    EXPECT_TRUE(gAlchemyMgr->checkItemIsChanging("1"));
    game.pass(1s);
    // Only the tens of seconds are compared, so any time left from 50 to 59 seconds passes.
    EXPECT_EQ(game.text("place1.label").substr(0, 7), "00:00:5");

    game.click("place1.box");
    game.click("alchemyDetail.btnDel");
    // The question about throwing the item away is still open while the last minute runs out, so
    // the change ends underneath it.
    game.pass(61s);
    EXPECT_FALSE(game.has("btn1")) << "nobody throws away what is ready now";
    EXPECT_TRUE(game.has("place1.arrowNode")) << "an open workshop shows what is ready";
    game.click("alchemyView.btnClose");
    game.tapOver(alchemist, "collect");
    expectSoundScreen(game);
    const double before = gItemMgr->getItemById("H1S");
    game.click("place1.box");
    EXPECT_EQ(game.text("alchemyResult.nameLabel"), "Lair Ore Lv.1");
    game.click("alchemyResult.btn");
    EXPECT_EQ(gItemMgr->getItemById("H1S"), before + 2);
    EXPECT_FALSE(game.isOver(alchemist, "collect"));

    expectSoundScreen(game);
    game.click("toWorld");
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::WorldScene);
}

TEST(Alchemy, OneChangeKeepsTheOthersWaiting) {
    TestArmy game("veteran");
    gSceneMgr->enterWorld();
    game.pass(3s);
    game.click("QueueViewAlchemyCell.clickButton");
    // The second place holds an item but shows no arrow, as it waits behind the first.
    EXPECT_FALSE(game.has("place2.arrowNode"));
    game.click("place2.box");
    EXPECT_EQ(game.text("alchemyDetail.btn"), "OK");
    game.click("alchemyDetail.btnDel");
    expectSoundScreen(game);
    game.click("btn1");
    EXPECT_FALSE(gAlchemyMgr->checkHaveItem("2"));
    EXPECT_FALSE(game.has("alchemyDetail"));
    game.click("place2.box");
    // The place is empty by now, so neither a click on it nor the message itself may open the
    // detail view.
    _GSN(SHOW_ALCHEMY_DETAIL_VIEW{"2"});
    game.pass(0.5s);
    EXPECT_FALSE(game.has("alchemyDetail")) << "there is nothing to show";

    // A refused deletion must leave the item in its place, although the player has confirmed it.
    game.server.upset("Alchemy_Delete_Item", {.refusal = "word_notAllowed"});
    game.click("place1.box");
    game.click("alchemyDetail.btnDel");
    game.click("btn1");
    EXPECT_TRUE(gAlchemyMgr->checkHaveItem("1"));
}
