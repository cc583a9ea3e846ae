// What the server says only at the gate, while the connection is lost.

#include "game/Holdings.h"
#include "game/activity/ActivityMgr.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/hero/HeroMessages.h"
#include "game/items/HItemsCommand.h"
#include "game/items/ItemShop.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/HLordCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

/// Goods that the client books by itself, some only once the player has seen them.
struct Booking {
    // Names the case in the trace, so that a failure tells which booking it belongs to.
    const char* what;
    const char* account;
    std::function<void()> prepare;  ///< until only `take` is missing
    std::function<void()> take;
    double late = 0;  ///< seconds that the list of the bag takes meanwhile
};

// Drives one booking at a time against the test server. A case first brings the game to the point
// where one act is missing, then lets the connection be renewed, and acts while the list of the
// bag may still be on its way.
class BookingTest : public testing::Test {
protected:
    void press(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    // Writes the same count into the server's record and into the client's bag, without a request.
    // Both sides agree before the booking starts, so a later difference comes from the booking
    // itself.
    void give(const std::string& item, int count) {
        game.server.with([&](localserver::World& world) {
            world.accounts.at(gNetwork->getToken()).state["bagView"]["item_list"].set(item, count);
        });
        gItemMgr->setItem(item, count);
    }
    void seeHero() {
        game.tap("tapToContinue");
        game.pass(1.5s);
        if (game.has("conversion")) game.tap("conversion.btnOk");
        press("stage.btnOk");
    }
    // How many heroes lie among the cards is not known beforehand, so this goes by what the screen
    // shows: a hero is looked at and closed, anything else is waited for, until `btnAgain` ends
    // the row.
    void seeCards() {
        for (; !game.has("btnAgain"); game.pass(0.2s))
            if (game.has("tapToContinue")) seeHero();
    }
    /// The next connection asks for the bag.
    void lookAway() {
        // Counted beforehand, because the login has asked for the bag too. What matters is one
        // request more than this, for which it waits up to 50 times 0.1 s.
        const std::size_t asked = game.server.received(bag).size();
        for (const char* event : {Phone::toBackground, Phone::toForeground}) game.phone.raise(event);
        for (int i = 0; i < 50 && game.server.received(bag).size() == asked; ++i) game.pass(0.1s);
        EXPECT_GT(game.server.received(bag).size(), asked);
    }

    TestGame game;
    const char* const bag = "Request_Bag_Item";
    const Booking bookings[4]{
        {"ten cards", "ann",
         [this] {
             gCityMgr->openView(Summon{});
             game.pass(0.5s);
             game.tap("normal.btnTen");
             game.pass(2.5s);
         },
         [this] { seeCards(); }},
        {"a hero for soul stones", "bob",
         [this] {
             give("H4S", 200);
             for (const char* part : {"HERO", "heroH4.btnSummon"}) press(part);
             game.pass(1s);
         },
         [this] { seeHero(); }},
        {"the gift of a level", "cecil",
         [this] {
             for (const char* part : {"ACTIVITY_GATHER", "tabLEVEL_GIFT.button"}) press(part);
         },
         [this] { press("level10.button"); }, 2},
        {"pairs, of which the first one's answer comes last", "veteran", [this] { give("SG1", 3); },
         [this] {
             // The delays are set before the pairs are sent, so the answer to an earlier request
             // arrives after that of the later one. A client that took answers for the newest
             // state would end with the older counts.
             for (const char* action : {"FeedAction.getAccumulateReward", "BuildingAction.buildUseItem",
                                        "FriendAction.getCombineDiamond"})
                 game.server.upset(action, {.late = 2});
             for (const int level : {10, 20}) gActivityMgr->getGrowupReward(level);
             for (int i = 0; i < 2; ++i)
                 tell(UseBuildingItem{.item_id = "SG1", .type = UseBuildingItem::CityBuff});
             gDiamondFactoryMgr->getCompositionDiamond({});
             gItemShop->handleBuyItemInShop("IC", 1);
         }},
    };
};

}  // namespace

TEST_F(BookingTest, CountsOnceThoughTheGateComesBackMeanwhile) {
    for (const Booking& booking : bookings) {
        SCOPED_TRACE(booking.what);
        // A new start for each booking, so that no open screen or pending answer of the last one
        // reaches into it.
        game.restart();
        game.login(booking.account);
        booking.prepare();
        // Must come before `lookAway()`, which sends the request that is to be delayed. With 2 s
        // the list arrives after the level's gift has been taken.
        game.server.upset(bag, {.late = booking.late});
        lookAway();
        booking.take();
        // Longer than the delays of 2 s, so that late answers have arrived when both sides are
        // compared.
        game.pass(5s);
        expectClientEqualsServer(game);
    }
}

// Three requests are followed through a lost connection: a transfer, the use of items and the
// shelter. Their effects must be there after the client has connected again.
TEST(GateAway, TheNextConnectionBringsWhatHasChangedMeanwhile) {
    constexpr MeshId land{122, 242};
    TestWorld game;
    const auto& world = *_GPHC<HWorldCommand>();
    EXPECT_EQ(_GPHC<HPrisonCommand>()->getPrisonerNums(), 2);
    // Kept from before, so that the gain of 10 can be checked without knowing the starting value.
    const double power = world.getActionPower();

    game.server.upset("Req_Castle_Transfer_To_Designated_Point", {.late = 5});
    game.open(SHOW_DELIVERYVIEW{land});
    game.press("btnUse");
    // Two delays for two uses of an item: MRB1 is asked for before the connection is dropped, EN1
    // after it.
    for (const double late : {11, 3}) game.server.upset("ItemAction.openbag", {.late = late});
    gItemMgr->useItem("MRB1", 1);
    game.pass(0.1s);
    // Only 0.1 s after the last request, far less than its delay of 11 s, so its answer is still
    // owed when the connection goes.
    game.server.dropConnections();
    _GPHP<HItemsProxy>()->requestUseItem({.itemId = "EN1"});
    // First back, then into shelter with the lord. The order decides the state checked below,
    // which must be that of the shelter.
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiersGoBack();
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiers(1, {.lord = 1});
    // Outlasts the longest delay, 11 s, and leaves time for the new connection.
    game.pass(15s);
    EXPECT_EQ(world.getActionPower(), power + 10);
    EXPECT_EQ(_GPHC<HLordCommand>()->getLordState(), LordState::LORD_STATE_SHELTER);
    EXPECT_TRUE(world.getSelfMeshId() == land);
    EXPECT_EQ(gItemMgr->getItemById("TRANSFER_DESIGNATED"), 0);
    EXPECT_EQ(gItemMgr->getItemById("MRB1"), 0);
    expectClientEqualsServer(game);
}
