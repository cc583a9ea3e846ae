/*
 * Trades with the ship in the harbour: locking goods, replacing them, leaving out unknown ones and
 * buying. The tests click on the screen but also read the goods from HShipCommand, the amounts
 * from gUser and gItemMgr, and the requests from the test server. Where a test changes the account
 * on the server, it does so before the step that depends on it.
 */
#include "game/army/TestArmy.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/ship/HShipCommand.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/UserItemMgr.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

#include <set>

namespace {

constexpr int harbour = 7;  ///< the slot of the ship

// Reads what the command holds, not what the screen shows. Equal ids count once in the set.
std::set<int> goods() {
    std::set<int> ids;
    for (const auto& good : _GPHC<HShipCommand>()->getData().itemList) ids.insert(good.id);
    return ids;
}

}  // namespace

TEST(Ship, ALockedGoodStaysWhenOthersCome) {
    TestArmy game;
    game.tapBuilding(harbour);
    expectSoundScreen(game);
    game.click("good3.lockArea");
    EXPECT_TRUE(game.has("good3.light_lock"));
    _GSN(UPDATE_SHIPVIEW{});  // as after the use of an item
    game.pass(0.3s);
    EXPECT_TRUE(game.has("good3.light_lock"));

    // A refused unlock must leave the mark, or the screen would show a state that the server does
    // not have.
    game.server.upset("Ship_Item_Unlock", {.refusal = "word_notAllowed"});
    game.click("good3.lockArea");
    EXPECT_TRUE(game.has("good3.light_lock"));

    const std::set<int> before = goods();
    game.clock.pass(4 * 3600);
    game.pass(2s);
    EXPECT_TRUE(game.has("good3.light_lock"));
    // Four hours bring new goods. Just one id may be in both sets, that of the locked good3, while
    // the number of goods is still 4.
    int stayed = 0;
    for (const int id : goods()) stayed += int(before.count(id));
    EXPECT_EQ(stayed, 1);
    EXPECT_EQ(goods().size(), 4u);
}

TEST(Ship, LeavesOutWhatTheTablesDoNotKnow) {
    TestArmy game;
    game.server.with([](localserver::World& world) {
        // ship refers to the account's own data, so the changes below reach the server's state
        // although the variable is not stored back.
        Data ship = world.accounts.at(gNetwork->getToken()).state["more"]["ship"];
        for (const char* id : {"4711", "5"}) ship["normal"].set(id, 0);
        ship["special"].set("4712", 1);
    });
    gSceneMgr->enterWorld();
    game.pass(3s);
    gJumpEntryMgr->goTo("ship");
    game.pass(4s);
    // Of the three added ids, 5 is known and gets its place on the screen, while 4711 and 4712
    // must be missing from both the list and the screen.
    EXPECT_EQ(goods().size(), 7u);
    EXPECT_TRUE(game.has("good5.lock"));
    for (const char* unknown : {"good4711", "good4712"}) EXPECT_FALSE(game.has(unknown));
}

TEST(Ship, SellsEachGoodOnceUntilItsMarkerGoes) {
    TestArmy game;
    // One iron short of the price of good3. The click therefore leads to the items that hold iron,
    // and no purchase is sent.
    game.comeBackTo([](Data& state) { state["user_info"]["score"].set("I", 1499); });
    game.tapOver(harbour, "goods");
    game.click("good3.buyBtn");
    expectSoundScreen(game);
    game.click("btn1");
    EXPECT_TRUE(game.has("RESI1")) << "what holds iron";
    game.click("btnClose");
    EXPECT_TRUE(game.server.received("Ship_Buy_Item").empty());

    game.server.with([](localserver::World& world) {
        world.accounts.at(gNetwork->getToken()).state["user_info"]["score"].set("I", 1500);
    });
    // The client keeps its own amount, so it has to be raised along with the server's.
    gUser->setItem("I", 1500);
    const double gems = gItemMgr->getItemById("GEM1_1");
    for (const char* good : {"good1", "good2", "good3"}) {
        game.click(text::of(good, ".buyBtn"));
        game.pass(3s);
        EXPECT_EQ(game.text(text::of(good, ".buyBtn")), "Sold");
        EXPECT_FALSE(game.has(text::of(good, ".lock")));
    }
    // The 1500 iron is spent to the last unit, which shows that the price was taken once.
    EXPECT_EQ(gUser->getItem("I"), 0);
    EXPECT_EQ(gItemMgr->getItemById("GEM1_1"), gems + 1);
    // The three sold goods do not end the marker yet; it goes after good801 is bought as well.
    EXPECT_TRUE(game.isOver(harbour, "goods"));

    game.click("good801.rewardBtn");
    game.click("shipPackage.btnClose");
    const double diamonds = gUser->getItem("D");
    game.click("good801.buyBtn");
    game.pass(2s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 300 + 100);
    EXPECT_FALSE(game.isOver(harbour, "goods"));
}
