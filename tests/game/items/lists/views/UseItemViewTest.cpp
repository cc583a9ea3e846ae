/*
 * Opens the item view for stamina, timed work, marches and resources and follows a pick through to
 * the stock, the price paid and the work it changes. The fixture supplies the ways in, while
 * ItemListTest supplies the bag, the taps and the picks. Some picks act at once, others pass
 * through a count dialog or a question first, and the tests check what has happened before and
 * after each step. The last test takes the two count dialogs by themselves.
 */
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/CityMessages.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/lists/views/ItemListTest.h"
#include "game/research/HTechnologyCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/orders/OrdersToMarches.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

namespace {

class UseItemViewTest : public ItemListTest {
protected:
    // Needs the main screen in front, since the way leads through the lord's view, which gets half
    // a second to open.
    void openStamina() {
        tap("LORD");
        game.pass(0.5s);
        tap("right.stamina.addBtn");
    }
    // The work is named twice: the timer feeds the count-down, the building tells which work is to
    // be shortened.
    void openWork(ITEM_TYPE type, int requestType, const char* building, const std::string& timer) {
        open(UseItemOfType{.showKind = UseItemOfType::UnderCountDown,
                           .item_type = type,
                           .requestType = requestType,
                           .work = {.timer_id = timer, .build_idu = building}});
    }
    // Looks for the translated text in the whole tree, whatever part it belongs to. It can
    // therefore find tips and questions that have no name of their own, but also the same text in
    // any other open view.
    bool shows(const char* key) { return game.tree().find(_T(key).text) != std::string::npos; }
};

}  // namespace

TEST_F(UseItemViewTest, HeldPotionsAreDrunkUpToTheMaximum) {
    own("PW2", 9);
    openStamina();
    tap("btnHelp");
    EXPECT_TRUE(shows("pB_tips2"));
    gTips->close();
    pick("PW2", "btnUse");
    tap("btnOk");
    // Five potions of 50 on top of 80 make 330, and four of the nine are left. The maximum lies
    // above the 120 in the label, which is why the next pick gets a prompt instead of a dialog.
    EXPECT_EQ(game.text("powerLine.power"), "330/120");
    EXPECT_EQ(held("PW2"), 4);
    pick("PW2", "btnUse");
    EXPECT_EQ(game.text("prompt"), _T("boss_tips9").text);
}

TEST_F(UseItemViewTest, TheDaysPotionIsSoldOnce) {
    own("PW2", 0);
    openStamina();
    EXPECT_EQ(game.text("PW2.price"), "200");
    pick("PW2", "btnBuy");
    EXPECT_EQ(game.text("powerLine.power"), "130/120");
    EXPECT_EQ(gUser->getItem("D"), 400);
    EXPECT_TRUE(game.text("purchases").ends_with("0/1"));
    EXPECT_EQ(game.text("PW2.price"), "300");
    // The 400 diamonds left would pay the new price of 300, so it is the limit of the day that
    // refuses this purchase.
    pick("PW2", "btnBuy");
    EXPECT_TRUE(shows("VIP_tips5"));
    EXPECT_EQ(gUser->getItem("D"), 400);
}

TEST_F(UseItemViewTest, APotionBoughtThroughItsSourcesIsTheDaysPotion) {
    open(ItemAccess{.item = "PW2"});
    // The rows have no names that a tap could use, so the first one is given one here.
    static_cast<QVScrollList&>(game.part("ways")).getAllBindItems().front().node->setName("shop");
    tap("shop");
    EXPECT_EQ(game.text("countLine.count"), "1/1");
    tap("btnOk");
    // Bought this way the potion goes into the bag, whereas a purchase in the stamina view is
    // drunk at once. Both count against the same limit of the day.
    EXPECT_EQ(held("PW2"), 4);
    openStamina();
    EXPECT_TRUE(game.text("purchases").ends_with("0/1"));
}

TEST_F(UseItemViewTest, AResearchIsShortenedAndAsksBeforeTimeIsWasted) {
    // A reference to the live queue, so the later checks see each change; the end time is copied
    // as the value to compare with.
    const auto& queue = _GPHC<HTechnologyCommand>()->getData().technologyQueue;
    const double end = queue.at("TCD1").endTime;
    own("SPDR2", 2);
    openWork(ITEM_TYPE::SPDR, UseBuildingItem::Research, "20", HTechnologyCommand::getTimerID("TCD1"));
    pick("SPDR2", "btnUse");
    EXPECT_EQ(game.text("countLine.count"), "2/2") << "the free time needs no items";
    tap("btnOk");
    // Two items of 300 seconds. Their row disappears with the last of them, and less than five
    // minutes remain.
    EXPECT_EQ(queue.at("TCD1").endTime, end - 600);
    EXPECT_FALSE(game.has("SPDR2"));
    EXPECT_TRUE(game.text("countDown").starts_with("00:04:"));
    EXPECT_NEAR(gTimer->getTotalCount(HTechnologyCommand::getTimerID("TCD1")), 900, 5)
        << "so the bar has filled";

    // This item is longer than the time left, hence the question about waste before it is bought
    // and used.
    pick("SPD3", "btnBuy");
    tap("btnOk");
    EXPECT_TRUE(shows("castle_tips9"));
    tap("btn1");
    game.pass(1s);
    EXPECT_TRUE(queue.empty());
    EXPECT_EQ(gUser->getItem("D"), 573);
    EXPECT_FALSE(game.has("offers")) << "the count-down has run out";
}

TEST_F(UseItemViewTest, TheLastGeneralSpeedUpOfATrainingLeavesABuyButton) {
    _GPHP<HBarracksProxy>()->requestTrainSoldier("41", "S1", 50, false);
    game.pass(0.5s);
    const auto& queue = _GPHC<HBarracksCommand>()->getData().soldierTrainQueue;
    const double end = queue.at("S1").endTime;
    own("SPD1", 1);
    openWork(ITEM_TYPE::SPDS, 0, "41", _GPHC<HBarracksCommand>()->getTimerID("41"));
    pick("SPD1", "btnUse");
    tap("btnOk");
    EXPECT_EQ(queue.at("S1").endTime, end - 60);
    // Unlike the research item above, a general speed-up keeps its row when the stock is empty and
    // offers itself for sale.
    EXPECT_TRUE(game.has("SPD1.btnBuy"));
}

TEST_F(UseItemViewTest, AMarchIsRecalledWithoutTheItem) {
    EXPECT_TRUE(_GPSP<SWorldProxy>()->requestLaunchMarch({.tp = March_Type::MARCH_TP_COLLECT,
                                                          .k = 1,
                                                          .target = {116, 246},
                                                          .formation = {.soldier = {{"S1", "10"}}}}));
    game.pass(0.5s);
    const auto march = _GPSC<SWorldCommand>()->marchQueueData().begin()->second;
    marchRecall(*march);
    game.pass(0.5s);
    EXPECT_FALSE(game.has("nodeContent.countDown"));
    // None is held, so the recall is paid with 50 diamonds and takes effect in the same step.
    pick("RECALL_M", "btnBuy");
    EXPECT_EQ(march->state, March_State::Back);
    EXPECT_EQ(gUser->getItem("D"), 550);
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemViewTest, AMarchSpeedUpIsHandedOverOnlyWithEnoughDiamonds) {
    std::string picked;
    // The view leaves the use to this callback. As the names are strung together, the single
    // "SPD_M1" at the end also proves that the item too dear to buy was not handed over.
    open(UseItemOfType{.item_type = ITEM_TYPE::March_Accelerate, .onUsed = [&](const std::string& item) {
                           picked += item;
                           return true;
                       }});
    pick("SPD_M2", "btnBuy");
    tap("btnCancel");
    pick("SPD_M1", "btnBuy");
    EXPECT_EQ(picked, "SPD_M1");
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemViewTest, PacksAreBoughtAndUsedInOneStepAfterAWordOnTheWarehouse) {
    const double wood = gUser->getItem("W");
    open(UseItemOfType{.showKind = UseItemOfType::UnderResource,
                       .item_type = ITEM_TYPE::P_W,
                       .needRes = "W",
                       .needResNum = wood + 60000});
    expectSoundScreen(game);
    pick("RESW2", "btnBuy");
    // 60000 are missing and a pack holds 50000, so two are proposed. They bring 100000, and the
    // surplus leads to the question about the warehouse.
    EXPECT_EQ(game.text("countLine.count"), "2/100");
    tap("btnOk");
    EXPECT_TRUE(shows("castle_tips8"));
    tap("btn1");
    EXPECT_EQ(gUser->getItem("W"), wood + 100000);
    EXPECT_EQ(gUser->getItem("D"), 200);
    EXPECT_EQ(held("RESW2"), 0);
    // Closing is refused until the flight has ended; the same tap works half a second later.
    tap("btnClose");
    EXPECT_TRUE(game.has("offers")) << "the wood is still in flight";
    game.pass(0.5s);
    tap("btnClose");
    EXPECT_FALSE(game.has("offers"));
}

TEST_F(UseItemViewTest, TheCountDialogsPassOnTheCountShownAndNothingElse) {
    std::string answers;
    const auto question = [&](const char* id, int needNum) {
        return CityItemCount{id, needNum, [&](const std::string& item, int count) {
                                 answers += text::of(item, "x", count, " ");
                             }};
    };
    // A need of 0 still starts at 1, a need of 150 is cut to the 100 that can be bought at once,
    // and a need of 9 to the 3 held.
    for (const ViewArguments& dialog :
         std::vector<ViewArguments>{CityBuyItems{question("SPD1", 0)}, CityBuyItems{question("SPD1", 150)},
                                    CityUseItem{question("SPD2", 9)}}) {
        open(dialog);
        tap("btnOk");
    }
    open(CityUseItem{question("SPD9", 1)});
    EXPECT_FALSE(static_cast<QVButton&>(game.part("btnOk")).isEnabled()) << "none is held";
    tap("btnClose");
    // The dialog closed without an answer has added nothing.
    EXPECT_EQ(answers, "SPD1x1 SPD1x100 SPD2x3 ");
}
