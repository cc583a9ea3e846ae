/*
 * Drives the bag's view by taps: its tabs, the selection and details, the dialogs that ask for a
 * count, and the ways to other views. The fixture opens the bag, and choose() brings a cell into
 * sight before tapping it. Changes made behind the view, by give() or by the managers, have to
 * reach the open grid, so several tests alter the bag while it is shown and then look at the
 * selection again.
 */
#include "core/language/LangManager.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/hero/HeroMgr.h"
#include "game/items/ItemsMessages.h"
#include "game/items/TestBag.h"
#include "game/items/bag/views/BagGrid.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>

namespace {

class BagViewTest : public testing::Test {
protected:
    void open() {
        gItemMgr->openView(Bag{});
        game.pass(0.7s);
    }
    BagGrid& grid() { return static_cast<BagGrid&>(*game.part("grid").children().front()); }
    // Goes down row by row until one holds the cell, because a row may not exist before it is
    // shown. If no row has it, the loop ends at the last one and the tap is tried anyway.
    void choose(const std::string& cell) {
        const auto isThere = [&](int row) { return grid().row(row) && grid().row(row)->child(cell); };
        for (int row = 0; row < grid().rowCount() && !isThere(row); ++row) grid().showRow(row);
        game.tap(cell);
    }
    bool isEnabled(const char* button) { return static_cast<QVButton&>(game.part(button)).isEnabled(); }

    // Members are built in this order, so the display's size is set before the game logs in and
    // lays anything out.
    TestDisplay display{960, 640};
    TestBag game;
};

}  // namespace

TEST_F(BagViewTest, EachTabSelectsItsFirstCell) {
    game.give("UNKNOWN", 1);
    game.press("PACK");
    const struct {
        const char *tab, *title, *first;
    } tabs[] = {{"tab2", "Materials", "H1S"},
                {"tab3", "Battle", "SG"},
                {"tab4", "Speed-ups", "SPDB2"},
                {"tab5", "Others", "MR1_1"},
                {"tab1", "Goods", "EXPH1"}};
    for (const auto& [tab, title, first] : tabs) {
        game.tap(tab);
        EXPECT_EQ(grid().selection().id, first);
        EXPECT_EQ(game.text("detail.name"), item::getNameById(first).text);
        EXPECT_THAT(game.tree(), testing::HasSubstr(text::of('"', title, '"')));
        // Of the five first cells only this one can be sold.
        EXPECT_EQ(isEnabled("btnSell"), first == std::string("MR1_1"));
        EXPECT_EQ(isEnabled("btnUse"), items[first].useable);
        EXPECT_FALSE(game.has("UNKNOWN"));
        expectSoundScreen(game);
    }
    // The shield was the one cell of its tab. Without it the tab has no selection, so the details
    // vanish and the button is disabled.
    game.give("SG", 0);
    game.tap("tab3");
    EXPECT_FALSE(game.has("detail.name"));
    EXPECT_FALSE(isEnabled("btnUse"));
}

TEST_F(BagViewTest, PacksAskHowManyAndTheLastOneMovesTheSelection) {
    open();
    const double food = gUser->getItem("R");
    choose("RESR1");
    game.press("btnUse");
    // The dialog proposes all five packs held. One step down makes it four, worth 1000 food each,
    // and leaves one in the bag.
    EXPECT_EQ(game.text("input"), "5");
    game.tap("btnMinus");
    game.press("btnOk");
    game.pass(2s);
    EXPECT_EQ(gUser->getItem("R"), food + 4000);
    EXPECT_EQ(game.text("RESR1"), "1");
    EXPECT_EQ(game.text("detail.icon"), "1");

    game.press("btnUse");
    EXPECT_FALSE(game.has("RESR1")) << "a single one is used at once";
    // The used-up cell was the selected one, so the selection goes to the first cell of the tab.
    EXPECT_EQ(grid().selection().id, "EXPH1");
    game.expectInStep();
}

TEST_F(BagViewTest, AChestOfTheTowerOpensAndSoDoesTheCrateInIt) {
    game.give("DBOX1", 1);
    const double material = gItemMgr->getItemById("EQIT4");
    open();
    // The second box isn't given at the start: it comes out of the first, so the order matters and
    // its cell has to appear while the bag is open.
    for (const char* box : {"DBOX1", "EQRB2"}) {
        choose(box);
        game.press("btnUse");
        game.pass(3s);
        EXPECT_EQ(gItemMgr->getItemById(box), 0);
    }
    EXPECT_EQ(gItemMgr->getItemById("EQIT4"), material + 1);
    game.expectInStep();
}

TEST_F(BagViewTest, OffersOnlyThePotionsThatFit) {
    open();
    choose("PW2");
    lordInfo().set("power", 311);
    game.press("btnUse");
    EXPECT_EQ(game.text("prompt"), _T("boss_tips9").text);
    // At 250 the dialog proposes two of the three potions, so confirming it unchanged leaves one.
    lordInfo().set("power", 250);
    game.press("btnUse");
    game.press("btnOk");
    EXPECT_EQ(gItemMgr->getItemById("PW2"), 1);
}

TEST_F(BagViewTest, ManyNewKindsAreLaidOutOnceAndScroll) {
    open();
    game.tap("tab3");
    game.tap("tab2");
    Scope scope;
    int layouts = 0;
    // Connected after the tabs have been changed, so that only the layouts caused by the gains
    // below are counted.
    grid().moved.connect(scope, [&] { ++layouts; });
    for (int piece = 10; piece < 40; ++piece)
        gLordMgr->equipment.setLordEquipInBag(text::of(piece), LordEquip::BagChange::Gained, "EQ6_2");
    for (const ItemRow* stone : item::getConfigByType(ITEM_TYPE::HS)) gItemMgr->addItem(stone->id, 1);
    game.pass(0.1s);
    // Thirty pieces and a stone of each level arrive one by one, yet the grid must gather them
    // into a single layout.
    EXPECT_EQ(layouts, 1);

    const float before = grid().offset().y;
    game.drag("H9S", {0, 200});
    EXPECT_GT(grid().offset().y, before + 100);
    game.pass(3s);
    choose("piece_39");
    // A piece of equipment is chosen by its own number as well as its item, since thirty pieces
    // here share the same item.
    EXPECT_EQ(grid().selection(), (BagEntry{"EQ6_2", "39"}));
    EXPECT_THAT(game.text("lines"), testing::Not(testing::HasSubstr(_T("word_source").text)));
    gLordMgr->equipment.setLordEquipInBag("39", LordEquip::BagChange::Lost);
    game.pass(0.1s);
    EXPECT_FALSE(game.has("piece_39"));
}

TEST_F(BagViewTest, AHoldRaisesAHeroUpToTheLordsLevel) {
    game.give("EXPH1", 99);
    open();
    choose("EXPH1");
    game.press("btnUse");
    game.server.upset("HeroAction.lvUp", {.late = 1});
    // The finger stays down across both waits. The first answer is a second late, and until it is
    // there the hold may not send another request.
    const int finger = engine().touches().press(game.box("H3").centre());
    game.pass(1.4s);
    EXPECT_EQ(game.server.received("HeroAction.lvUp").size(), 1) << "nothing is sent while a request waits";
    game.pass(5s);
    engine().touches().release(finger);
    game.pass(2s);

    const HeroRecord& hero = *gHeroMgr->store.find("H3");
    // Raising stops one point short of level 11, as the lord's level caps the hero's.
    EXPECT_EQ(hero.exp, hero_exp::getNeedExp(11) - 1);
    // Each potion gives 60 points and the last may be partly wasted, so the count is rounded up:
    // 119 points would take (119 + 59) / 60 = 2 potions.
    EXPECT_EQ(gItemMgr->getItemById("EXPH1"), 99 - (hero.exp + 59) / 60);
    EXPECT_THAT(game.text("H3.portrait"), testing::EndsWith("10"));
    game.withState([&](Data& state) { EXPECT_EQ(state["heroView"]["had"]["H3"]["exp"].whole(), hero.exp); });
    game.expectInStep();

    game.give("EXPH1", 0);
    game.press("H2");
    EXPECT_EQ(game.text("prompt"), _T("buy_this").text);
}

TEST_F(BagViewTest, ClosingCelebratesALevelGainedInIt) {
    game.give("EXPL3", 1);
    open();
    choose("EXPL3");
    game.press("btnUse");
    ASSERT_GT(gLordMgr->getLordLv(), 10);
    // The celebration waits while the bag is open and follows when it closes.
    EXPECT_FALSE(gItemMgr->getView<LordLvUp>());
    game.press("btnClose");
    EXPECT_FALSE(gItemMgr->getView<Bag>());
    EXPECT_TRUE(gItemMgr->getView<LordLvUp>());
}

TEST_F(BagViewTest, CardsAndEquipmentLeadToTheLord) {
    open();
    choose("CN1");
    game.press("btnUse");
    EXPECT_TRUE(gItemMgr->getView<LordNaming>());
    gItemMgr->removeView<LordNaming>();

    game.tap("tab2");
    // Called directly instead of through a cell, to take the way to the lord's view while the bag
    // is open.
    gItemMgr->useItem_("EQ1_1", 1);
    game.pass(1s);
    EXPECT_TRUE(gItemMgr->getView<LordMain>());
    gItemMgr->removeView<LordMain>();
    EXPECT_FALSE(game.has("tab2"));
    open();
    choose("piece_e2");  // the bag was only hidden, and has kept its tab
    game.press("btnUse");
    EXPECT_FALSE(gItemMgr->getView<Bag>());
    EXPECT_TRUE(gItemMgr->getView<LordMain>());
}
