/*
 * Opens the list of usable items either by a SHOW_USE_ITEM_LIST_VIEW message or by the taps and
 * calls that lead to it, then picks a row, settles a count and looks at what became of the stock,
 * the diamonds and the work. The part named "offers" stands for the open list, so its absence
 * shows that the list has closed. The tests follow one rule through several kinds of work: a need
 * is turned into a count of items, falls with time and with each use, and closes the list once it
 * is met. The later tests go straight to the buy and use dialogs and to the list of city buffs.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/buffs/BuffMessages.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/items/lists/views/ItemListTest.h"
#include "game/research/HTechnologyCommand.h"
#include "game/shop/payment/PaymentMessages.h"
#include "game/wall/HCityWallCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/orders/OrdersToMarches.h"
#include "ui/dialogs/DialogMessages.h"

namespace {

using List = SHOW_USE_ITEM_LIST_VIEW;

class UseItemListTest : public ItemListTest {};
// Starts from the "veteran" state instead of the default one, because its tests need a shield that
// is already running and a random transfer in the bag.
class UseItemListOfVeteranTest : public ItemListTest {
protected:
    UseItemListOfVeteranTest() : ItemListTest("veteran") {}
};

}  // namespace

TEST_F(UseItemListTest, ItemsFromABuildingsRingEndItsUpgrade) {
    game.pass(90s);  // the builders are free then
    open(BuildLvUpCommon{1});
    tap("btnUpgrade");
    const Building& castle = *gCityMgr->buildings.getBuildingById(1);
    // The city is moved to the building first, so that its picture lies on the screen when it is
    // tapped.
    getCityView()->lookAt(CityView::placeOf(1) + Vec2{0, 100});
    game.pass(0.5s);
    game.tap("building1.picture");
    game.pass(1s);
    tap("buildControl.speedUp_item");
    pick("SPDB2", "btnUse");
    // This takes the count beyond the need, and the empty stock below shows that the surplus item
    // is spent as well.
    tap("btnAdd");  // two would do, with the free time
    tap("btnOk");
    game.pass(1s);
    EXPECT_EQ(castle.build_lv(), 6);
    EXPECT_EQ(held("SPDB2"), 0);
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemListTest, PacksHeldAndBoughtCoverTheWoodThatAnUpgradeLacks) {
    own("W", 100);
    // One pack of 1000 is too little here: 100 + 1000 leaves 442 of the 1542 missing, which forces
    // the second half of the test.
    own("RESW1", 1);
    game.pass(90s);  // the builders are free then
    open(BuildLvUpCommon{45});
    tap("shortCost.btnAdd");
    EXPECT_EQ(game.text("resource"), "100/ 1542");
    pick("RESW1", "btnUse");
    // The label counts in the chosen pack before btnOk confirms it.
    EXPECT_EQ(game.text("resource"), "1100/ 1542");
    tap("btnOk");
    game.pass(2s);
    ASSERT_TRUE(game.has("RESW1.btnBuy")) << "the list stays open while wood is missing";
    expectSoundScreen(game);

    pick("RESW1", "btnBuy");
    // The buy dialog proposes what the rest needs: 442 missing, at 1000 a pack, is one.
    EXPECT_EQ(game.text("count"), "1/500");
    tap("btnOk");
    game.pass(2s);
    pick("RESW1", "btnUse");
    tap("btnOk");
    // 100 at the start and two packs of 1000. The upgrade itself has not taken any wood yet.
    EXPECT_EQ(gUser->getItem("W"), 2100);
    EXPECT_EQ(gUser->getItem("D"), 596);
    EXPECT_FALSE(game.has("offers"));
    EXPECT_FALSE(game.has("shortCost")) << "the upgrade has all it needs";
}

TEST_F(UseItemListTest, ItStaysOpenUntilTheSpeedUpsCoverTheResearch) {
    const auto& technology = *_GPHC<HTechnologyCommand>();
    // Kept as a number, since the queue entry changes with each speed-up and is gone at the end.
    const double end = technology.getData().technologyQueue.at("TCD1").endTime;
    send(List{.item_type = ITEM_TYPE::SPDR, .work = {.build_idu = "20"}, .need_num = 890});
    pick("SPD2", "btnUse");
    // 890 seconds need three items of 300, so two steps down leave one, and the end moves by 300
    // only.
    tap("btnMinus");
    tap("btnMinus");
    tap("btnOk");
    EXPECT_EQ(technology.getData().technologyQueue.at("TCD1").endTime, end - 300);

    own("SPD2", 10);
    pick("SPD2", "btnUse");
    tap("btnOk");
    // 890 - 300 leaves 590 seconds, which two items cover, so 8 of 10 remain. With the old need
    // three would have gone and 7 remained.
    EXPECT_EQ(held("SPD2"), 8) << "the need has fallen by the first one";
    game.pass(1s);
    EXPECT_TRUE(technology.getData().technologyQueue.empty());
    EXPECT_FALSE(game.has("offers"));
}

// A training is found by its building, the repair of the traps by the constant trapRepair in the
// same field. Both ends are compared together, so a speed-up that reached the wrong work would
// show as 120 seconds on one side and none on the other.
TEST_F(UseItemListTest, ATrainingAndTheTrapsAreNamedAsTheObject) {
    _GPHP<HBarracksProxy>()->requestTrainSoldier("41", "S1", 50, false);
    game.pass(0.5s);
    const auto ends = [] {
        return std::pair(_GPHC<HBarracksCommand>()->getData().soldierTrainQueue.at("S1").endTime,
                         _GPHC<HCityWallCommand>()->getData().recoveryData.value().end_time);
    };
    const auto before = ends();
    for (const auto& [type, object] :
         {std::pair(ITEM_TYPE::SPDS, "41"), {ITEM_TYPE::SPD, WorkToHurry::trapRepair}}) {
        send(List{.item_type = type, .work = {.build_idu = object}, .need_num = 60});
        pick("SPD1", "btnUse");
        tap("btnOk");
    }
    EXPECT_EQ(ends(), std::pair(before.first - 60, before.second - 60));
}

TEST_F(UseItemListTest, OnlyAConstructionHasItsFreeTimeTakenOffTheNeed) {
    // Without any in the bag the row offers btnBuy, whose dialog shows the computed count.
    own("SPD1", 0);
    // At 60 seconds an item, 600 seconds make 10. For queue 1 the free 300 seconds come off first,
    // and (600 - 300) / 60 makes 5.
    for (const auto& [queue, count] : {std::pair(0, "10/500"), {1, "5/500"}}) {
        send(List{.item_type = ITEM_TYPE::SPDB, .work = {.queue_id = queue}, .need_num = 600});
        pick("SPD1", "btnBuy");
        EXPECT_EQ(game.text("count"), count);
        // The first tap closes the buy dialog and the second the list beneath it. A list left open
        // would swallow the request of the next round.
        tap("btnClose");
        tap("btnClose");
    }
}

TEST_F(UseItemListTest, TheCountDownLowersTheNeedAndClosesTheList) {
    own("SPD1", 0);
    send(List{.show_type = List::UnderCountDown, .item_type = ITEM_TYPE::SPD, .need_num = 70});
    // Sent while the first list is open, and therefore without effect; the count-down checked
    // below is still that of the first request.
    send(List{.item_type = ITEM_TYPE::G});
    tap("frame.labelTitle");
    game.pass(9.5s);
    EXPECT_EQ(game.text("countDown"), "00:01:00")
        << "neither a second request nor a tap on the frame disturbs it";
    pick("SPD1", "btnBuy");
    EXPECT_EQ(game.text("count"), "1/500");
    // The remaining minute runs out while the buy dialog is open, and the list closes all the
    // same.
    game.pass(60s);
    EXPECT_FALSE(game.has("offers"));

    // The buy dialog is dismissed separately before the next list is requested. That request is
    // accepted now, because no list is open any more.
    send(REMOVE_BATCHBUYVIEW{});
    send(List{.show_type = List::UnderResource, .item_type = ITEM_TYPE::G, .need_num = 10000});
    EXPECT_TRUE(game.has("RESG1"));
    EXPECT_EQ(game.text("resource"), "1500/ 10000");
}

TEST_F(UseItemListTest, TheNeedFallsWhileTheGameIsInTheBackground) {
    own("SPD1", 0);
    send(List{.show_type = List::UnderCountDown, .item_type = ITEM_TYPE::SPD, .need_num = 900});
    // The clock leaps by 600 seconds at once, and the second played after it lets the list catch
    // up: 900 - 601 = 299, shown as 00:04:59. Five items of 60 cover that.
    game.clock.pass(600);
    game.pass(1s);
    EXPECT_EQ(game.text("countDown"), "00:04:59");
    pick("SPD1", "btnBuy");
    EXPECT_EQ(game.text("count"), "5/500");
    // Another 600 seconds are more than the 299 left, so the need ends below zero, which has to
    // close the list just as an exact zero does.
    game.clock.pass(600);
    game.pass(1s);
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemListTest, AMarchOnItsWayIsSpedUpForDiamonds) {
    own("D", 600);
    EXPECT_TRUE(_GPSP<SWorldProxy>()->requestLaunchMarch({.tp = March_Type::MARCH_TP_COLLECT,
                                                          .k = 1,
                                                          .target = {116, 246},
                                                          .formation = {.soldier = {{"S1", "10"}}}}));
    game.pass(0.5s);
    const auto march = _GPSC<SWorldCommand>()->marchQueueData().begin()->second;
    // Stay comes first, since a list opened for Go would still be there and hide a wrong answer.
    // The state is written into the march that marchAccelerate then finds by its id.
    for (const auto& [state, isShown] : {std::pair(March_State::Stay, false), {March_State::Go, true}}) {
        march->state = state;
        marchAccelerate({.marchId = march->marchId});
        EXPECT_EQ(game.has("offers"), isShown);
    }
    pick("SPD_M2", "btnBuy");
    EXPECT_TRUE(game.server.received("Req_March_Accelerate").empty()) << "too few diamonds";
    tap("btnCancel");
    pick("SPD_M1", "btnBuy");
    // SPD_M1 costs exactly the 600 diamonds owned, so an equal amount is enough.
    EXPECT_EQ(gUser->getItem("D"), 0);
    game.pass(5s);
    EXPECT_FALSE(game.has("offers")) << "the march has arrived";
}

TEST_F(UseItemListTest, OnlyThePushForTheShownRallyMemberMovesTheCountDown) {
    // The rally has to be loaded before marchAccelerate can find its member; an unknown uid opens
    // nothing.
    _GPSP<SWorldProxy>()->requestMassData();
    game.pass(0.5s);
    marchAccelerate({.marchId = "f3", .uid = "nobody", .massId = "1001"});
    EXPECT_FALSE(game.has("offers"));
    marchAccelerate({.marchId = "f3", .uid = "u3", .massId = "1001"});
    const struct {
        const char *massId, *uid;
        bool staysOpen;
    } pushes[] = {{"1001", "u4", true}, {"r2", "u3", true}, {"1001", "u3", false}};
    for (const auto& [massId, uid, staysOpen] : pushes) {
        send(SC_MASS_PARTICIPANT_ACCELEATE{massId, uid, getServerTime()});
        game.pass(1s);
        EXPECT_EQ(game.has("offers"), staysOpen) << massId << uid;
    }

    _GPSP<SWonderProxy>()->requestWonderArmyData(1, 101);
    game.pass(0.5s);
    // The new arrival is set before the list opens, so the count-down starts from it: 90 seconds
    // are 00:01:30.
    _GPSC<SWonderCommand>()->hurry("u4", getServerTime() + 90);
    marchAccelerate({.marchId = "f4", .uid = "u4", .wonderId = "101"});
    EXPECT_EQ(game.text("countDown"), "00:01:30");
}

TEST_F(UseItemListTest, ActionPointsPastTheirLimitNeedAYes) {
    // With room for just five points, a single EN1 goes past the limit and raises the question.
    // Until btn1 answers it, the stock stays at 2.
    _GPHC<HWorldCommand>()->setActionPower(ask(ActionPower{})->limit - 5);
    tap("LORD");
    game.pass(0.5s);
    tap("actionPower.addBtn");
    pick("EN1", "btnUse");
    tap("btnOk");
    EXPECT_EQ(held("EN1"), 2);
    tap("btn1");
    EXPECT_EQ(held("EN1"), 1);
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemListTest, TheBuyDialogStartsWithinItsRangeAndChecksTheDiamonds) {
    // The upper bound is 500 unless max_num is larger: 3 leaves it at 500, 900 raises it. The
    // start is then cut to the bound, so 800 becomes 500 in the second case and stays in the
    // third. Without item_num it is 1.
    const std::pair<SHOW_BATCHBUYVIEW, const char*> starts[] = {
        {{.item_id = "SPD1", .item_num = 3, .max_num = 3, .need_num = 6000}, "3/500"},
        {{.item_id = "SPD1", .item_num = 800}, "500/500"},
        {{.item_id = "SPD1", .item_num = 800, .max_num = 900}, "800/900"},
        {{.item_id = "SPD1"}, "1/500"}};
    for (const auto& [options, count] : starts) {
        send(options);
        EXPECT_EQ(game.text("count"), count);
        tap("btnClose");
    }

    int payments = 0;
    Scope scope;
    gNotificationCenter->addEventListener<SHOW_PAYMENT_VIEW>(scope, [&](const auto&) { ++payments; });
    send(SHOW_BATCHBUYVIEW{.item_id = "SPD1", .item_num = 201});
    EXPECT_EQ(game.text("price"), "603");
    // At 3 diamonds each, 201 items cost more than the player has. The first tap raises the
    // question about that and the second answers it, which makes one request for the payment view.
    tap("btnOk");
    tap("btnOk");
    EXPECT_EQ(payments, 1);
    send(REMOVE_PAYMENT_VIEW{});
    // The dialog has outlived the payment view. One item fewer costs 600, and the 200 bought join
    // the 5 already held.
    tap("btnMinus");
    tap("btnOk");
    EXPECT_EQ(held("SPD1"), 205) << "exactly enough diamonds";
    EXPECT_FALSE(game.has("btnOk"));
}

TEST_F(UseItemListTest, ASlowDragMovesTheSliderOfAFewItems) {
    send(SHOW_BATCHUSEVIEW{.item_id = "RESR1"});
    // With few items the counts lie far apart on the slider, while a slow drag comes in small
    // movements. A slider that fell back to a whole count after each of them would not move. Here
    // it reaches the end, so the whole stock is used.
    game.drag("thumb", {170, 0}, 2s);
    tap("btnOk");
    EXPECT_EQ(held("RESR1"), 0);
}

TEST_F(UseItemListOfVeteranTest, ALongerShieldIsBoughtOverTheRunningOne) {
    // Reads the buffs anew at each call, so the same expression serves before and after the
    // purchase.
    const auto running = [] { return _GPHC<HCityIncreaseCommand>()->getData().buff_info; };
    send(SHOW_CITYINCREASEVIEW{});
    game.pass(0.5s);
    tap("SHIELD.btnUse");
    pick("SHIELD_2", "btnBuy");
    EXPECT_FALSE(running().has("SHIELD_2")) << "the player is asked first";
    tap("btn1");
    EXPECT_TRUE(running().has("SHIELD_2"));
    // The longer shield takes the place of the running one instead of standing beside it.
    EXPECT_FALSE(running().has("SHIELD_1"));
    EXPECT_EQ(gUser->getItem("D"), 0);
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemListOfVeteranTest, TheCityMovesAtRandomWithTheItemAndThenForDiamonds) {
    own("D", 5000);
    // The order matters: the first round uses up the item held, so the second finds none and has
    // to pay from the 5000 diamonds.
    for (const bool pays : {false, true}) {
        send(SHOW_CITYINCREASEVIEW{});
        game.pass(0.5s);
        const MeshId before = _GPHC<HWorldCommand>()->getSelfMeshId();
        // The row has to be scrolled into view before its button can be tapped.
        static_cast<QVScrollList&>(game.part("listview")).scrollToNode(game.part("TRANSFER_RANDOM"));
        tap("TRANSFER_RANDOM.btnUse");
        tap("frame.btnUse");
        game.pass(3s);  // the world map opens at the new place
        EXPECT_NE(_GPHC<HWorldCommand>()->getSelfMeshId(), before);
        EXPECT_EQ(held("TRANSFER_RANDOM"), 0);
        EXPECT_EQ(gUser->getItem("D") < 5000, pays);
    }
}
