/*
 * Plays the list of heroes, the preview of a hero whom the player lacks, and the way back to both
 * after a stage. The list mixes owned heroes, a separator and the others as keyed items, and tests
 * read its order from the keys rather than from the screen. It has to follow the bag and the hero
 * store while it is open, even under another view. State that the client reads at login is changed
 * with onServer() and followed by loginAgain().
 */
#include "core/Edition.h"
#include "core/messages/PlotEvents.h"
#include "game/hero/views/TestHeroViews.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/ItemAccessMessages.h"
#include "game/platform/PlatformMessages.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct HeroList : TestHeroViews {
    void openList(const std::string& player = "guest") {
        game.login(player);
        open("HERO");
    }
    // Throws if the part isn't a QVScrollList, so a failure shows here and not in a later
    // comparison.
    QVScrollList& list() { return dynamic_cast<QVScrollList&>(game.part("heroList")); }
    // Gives the keys in the list's order, the separator's among them, and fewer than asked for if
    // the list is shorter.
    std::vector<std::string> firstItems(std::size_t count) {
        std::vector<std::string> keys;
        for (const auto& item : list().getAllBindItems())
            if (keys.size() < count) keys.push_back(item.key);
        return keys;
    }
    // Scrolls first, as an item out of sight can't be tapped. The part is a suffix such as
    // ".btnSummon"; without one the tap goes to the item itself.
    void openItem(const std::string& id, const std::string& part = {}) {
        list().scrollToItem(id);
        open("hero" + id + part);
    }
};

}  // namespace

TEST_F(HeroList, PutsThePlayersHeroesFirstAndFiltersByType) {
    openList("veteran");
    // Five owned heroes, the separator and 26 others. The next test, without owned heroes, has no
    // separator and so 31.
    EXPECT_EQ(list().getAllBindItems().size(), 32u);
    // By quality, rank, stars and level; then by the soul stones in the bag.
    EXPECT_THAT(firstItems(8), ElementsAre("H6", "H5", "H1", "H2", "H3", "separator", "H4", "H7"));

    open("filter3");
    EXPECT_THAT(firstItems(5), ElementsAre("H5", "H2", "separator", "H12", "H15"));
    expectSoundScreen(game);
    // The weak pointer would be empty if the second tap on the same filter had rebuilt the items.
    const Weak<Node> item = game.part("heroH5");
    open("filter3");
    EXPECT_TRUE(item) << "the chosen filter builds nothing anew";
}

TEST_F(HeroList, HasNoSeparatorWithoutOwnedHeroesAndNoHeroScreenWithoutAny) {
    game.login();
    // Empties the player's heroes on the server; the client learns of it through the new login.
    onServer([](Data state) { state["heroView"].set("had", Data::map()); });
    loginAgain();
    open("HERO");
    EXPECT_EQ(list().getAllBindItems().size(), 31u);
    // The hero's screen has nobody to show, so after a second it must not be open.
    gHeroMgr->openView(HeroMain{});
    game.pass(1s);
    EXPECT_FALSE(gHeroMgr->getView<HeroMain>());
}

TEST_F(HeroList, SummonsAHeroWhoseStonesSuffice) {
    openList();
    // The guest holds enough stones for H4 but none of the 35 for H7, so one item has a button and
    // the other a progress text.
    EXPECT_TRUE(game.has("heroH4.dot"));
    EXPECT_EQ(control("btn_hero_summon_1"), &game.part("heroH4.btnSummon"));
    EXPECT_EQ(game.text("heroH7.progress"), "0/35");
    EXPECT_FALSE(game.has("heroH7.btnSummon"));

    // The filter leaves few items, so H4's move from below the separator to above it shows in the
    // first three keys.
    open("filter2");
    openItem("H4", ".btnSummon");
    EXPECT_FALSE(gHeroMgr->store.find("H4")) << "he joins at the end of his reveal";
    confirmReveal();
    EXPECT_THAT(firstItems(3), ElementsAre("H1", "H4", "separator"));
    EXPECT_EQ(control("btn_hero_list_H4"), &game.part("heroH4"));
    EXPECT_EQ(shownHero(), "none") << "the button's tap is not the item's";
    expectServerAgrees();
}

TEST_F(HeroList, FollowsSoulStonesThatArriveWhileItIsOpen) {
    openList();
    // The stones arrive while the preview covers the list. The preview must update at once, and
    // the list must offer the summons when it is uncovered.
    openItem("H5", ".name");
    give("H5S", 10);
    EXPECT_EQ(game.text("stoneCount"), "10/10");
    EXPECT_FALSE(game.has("btnSoul.plus"));
    gHeroMgr->removeView<HeroNoOwn>();
    game.pass(1s);
    openItem("H5", ".btnSummon");
    confirmReveal();
    EXPECT_TRUE(gHeroMgr->store.find("H5"));
}

TEST_F(HeroList, MarksHeroesWhoAreOnAMarchOrNotOpenYet) {
    game.login();
    onServer([](Data state) { state["heroView"]["had"]["H2"].set("march", 1); });
    loginAgain();
    // Marks H4 as not open yet. He could be summoned in the test above, so the missing button
    // shows that the lock outweighs his stones.
    const OtherTable unlocks("hero_unlock", R"({"H4": {"unlock": 0}})");
    gJumpEntryMgr->goTo("hero");
    game.pass(1s);
    EXPECT_TRUE(game.has("heroH2.marching") && !game.has("heroH1.marching"));
    EXPECT_TRUE(game.has("heroH4.locked"));
    EXPECT_FALSE(game.has("heroH4.btnSummon") || game.has("heroH4.progress"));
    expectSoundScreen(game);

    // The table put in place above has no row for H5; his preview offers no way to stones and its
    // button is off.
    openItem("H5", ".name");
    EXPECT_FALSE(game.has("btnSoul.plus"));
    EXPECT_FALSE(dynamic_cast<QVButton&>(game.part("btnSoul")).isEnabled());
}

TEST_F(HeroList, IsRebuiltOnceForManyItemsAndTellsTheTutorialOnceItIsThere) {
    game.login();
    int entered = 0;
    gEvent->addTaskListener<EnterView>(scope, [&](const EnterView& event) {
        entered += event.view->getViewId() == "view_hero_list";
        // Checked inside the listener, because the tutorial looks for its control at the moment it
        // hears of the view.
        EXPECT_TRUE(control("btn_hero_list_head_2"));
    });
    open("HERO");
    EXPECT_EQ(control("btn_hero_list_head"), &game.part("heroH1"));
    open("filter3");
    EXPECT_FALSE(game.part("heroH2.place3").children().size());

    int placings = 0;
    list().laidOut.connect(scope, [&] { ++placings; });
    // Twenty changes to the bag within one moment must lead to a single new layout, or the list
    // would be rebuilt for each item.
    for (int i = 0; i < 20; ++i) gItemMgr->addItem("MR1_19", 1);
    game.pass(0.15s);
    EXPECT_THAT(firstItems(2), ElementsAre("H2", "separator"));
    EXPECT_EQ(placings, 1);
    EXPECT_TRUE(game.part("heroH2.place3").children().size());
    // Neither the filter nor the rebuilding may tell the tutorial that the view was entered again.
    EXPECT_EQ(entered, 1);
}

TEST_F(HeroList, ATapOpensTheHeroAndADragNothing) {
    openList();
    // Fifteen units are enough to make a drag of the touch, which must also put out the item's
    // light.
    game.drag("heroH2", {15, 0});
    game.pass(1s);
    EXPECT_EQ(shownHero(), "none");
    EXPECT_FALSE(game.has("heroH2.light"));
    open("heroH2");
    EXPECT_EQ(shownHero(), "H2");
}

TEST_F(HeroList, LeadsToTheDownloadForHeroesThatTheSmallPackageLacks) {
    openList();
    // The package's flag decides hero by hero: H7 still gets his preview, while H5 leads to the
    // download.
    gEdition->IS_SMALL_PKG = true;
    openItem("H7", ".name");
    EXPECT_TRUE(gHeroMgr->getView<HeroNoOwn>());
    gHeroMgr->removeView<HeroNoOwn>();
    openItem("H5", ".name");
    EXPECT_FALSE(gHeroMgr->getView<HeroNoOwn>());
    EXPECT_TRUE(gHeroMgr->getView<BigPackageMain>());
}

TEST_F(HeroList, ThePreviewShowsANewHeroEvenOfOneWhomThePlayerHas) {
    game.login("veteran");
    gHeroMgr->createHeroNoOwnView("H6");
    game.pass(1s);
    // The veteran has her at a higher level. The preview must not read his record, so it shows
    // level 1.
    EXPECT_EQ(game.text("heroName"), "Maelis Lv.1");
    EXPECT_FALSE(game.has("lit"));
    EXPECT_TRUE(game.has("skill3.locked") && game.has("skill3.chosen"));
    // The choice of a skill has to survive the visit to the other two tabs, which is checked after
    // the return to the first.
    game.tap("skill1");
    open("tab3");
    EXPECT_THAT(game.text("legion1.name"), HasSubstr("needs Common, star 1"));
    expectSoundScreen(game);
    open("tab2");
    // The expected value is computed from a fresh record, so it follows the tables and takes
    // nothing from the player's hero.
    const double health = hero::initProperties({.id = "H6", .quality = 2}).arb[9].value;
    EXPECT_EQ(game.text("row_hp.value"), text::ofNumber(health));
    open("tab1");
    EXPECT_TRUE(game.has("skill1.chosen") && !game.has("skill3.chosen"));

    EXPECT_EQ(game.text("stoneCount"), "0/35");
    EXPECT_TRUE(game.has("btnSoul.plus"));
    open("btnSoul");
    EXPECT_TRUE(gHeroMgr->getView<ItemAccess>());
    gHeroMgr->removeView<ItemAccess>();
    // With all 35 stones the same button gives a prompt and no longer opens the sources.
    give("H6S", 35);
    game.tap("btnSoul");
    EXPECT_FALSE(gHeroMgr->getView<ItemAccess>());
    EXPECT_THAT(game.text("prompt"), HasSubstr("You have enough soul stones"));
}

TEST_F(HeroList, ComesBackAfterAStageWithTheScreensThatWereOpen) {
    // Each case gives the saved way, with the hero and perhaps an item and slot, then what should
    // be open. The same way leads to different screens: heroMainSoul opens the hero's screen for
    // H2, who is owned, but the preview for H7, who isn't.
    const struct {
        SaveHeroViews saved;
        bool list, preview;
        const char* hero;
    } cases[] = {
        {{ACCESS_WAY::militaryCompose, "H2", "MR1_19", 3}, true, false, "H2"},
        {{ACCESS_WAY::heroSkillItem, "H3"}, true, false, "H3"},
        {{ACCESS_WAY::heroBrowseSoul, "H7"}, true, false, "none"},
        {{ACCESS_WAY::heroMainSoul, "H2"}, true, false, "H2"},
        {{ACCESS_WAY::heroMainSoul, "H7"}, true, true, "none"},
        {{ACCESS_WAY::lordMountStreng, "H2"}, false, false, "none"},
    };
    game.login();
    for (const auto& [saved, list, preview, hero] : cases) {
        SCOPED_TRACE(text::of(int(saved.way), " ", saved.heroId));
        gHeroMgr->saveCloseViewData(saved);
        gHeroMgr->openAllRelevantView();
        game.pass(1s);
        EXPECT_EQ(game.has("heroList"), list);
        EXPECT_EQ(bool(gHeroMgr->getView<HeroNoOwn>()), preview);
        EXPECT_EQ(shownHero(), hero);
        // Clears the screens, or those of one case would be taken for the result of the next.
        gSceneMgr->getScene().closeAllOpenView();
    }
}
