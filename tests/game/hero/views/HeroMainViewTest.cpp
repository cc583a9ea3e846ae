/*
 * Plays the hero's screen: paging, tabs, equipment slots, promotion, stars, breakthrough and
 * experience. Growth runs in stages: an action is sent, the answer opens a result panel, and
 * confirming it lets the screen show the new values, some of them after an animation. Tests
 * therefore check the old look as well as the new one, and the time passed between two checks is
 * part of what they prove. The list may lie open underneath and has to show the same hero data
 * once it is uncovered.
 */
#include "core/Edition.h"
#include "core/messages/PlotEvents.h"
#include "core/player/PlayerMessages.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/SkillTables.h"
#include "game/hero/views/TestHeroViews.h"
#include "game/items/ItemAccessMessages.h"
#include "game/platform/PlatformMessages.h"
#include "ui/tips/QVIconTips.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct HeroScreen : TestHeroViews {
    // Leaves the list open under the hero's screen, which the tests that later remove HeroMain
    // rely on.
    void wearAllOfH1() {
        game.login();
        open("HERO");
        open("heroH1");
        game.tap("btnWear");
        open("btnWear");  // a double tap does no more than a single one
    }
    // Counts the places whose lit part exists; has() gives a bool, which adds 0 or 1.
    int litStars() {
        int count = 0;
        for (int place = 1; place <= 5; ++place) count += game.has(text::of("stage.star", place, ".lit"));
        return count;
    }
    // Changes the client's record alone and gives the screen a moment to follow. A test that also
    // needs the server to know the value must set it there with onServer().
    void change(const std::string& id, const std::function<void(HeroRecord&)>& edit) {
        gHeroMgr->store.change(id, edit);
        game.pass(0.1s);
    }
    // Puts exactly as many items in the bag as it uses, so none are left. The request carries the
    // experience that previewExp() expects, taken from the record before the change.
    void addExp(const char* id, const char* item, int count) {
        give(item, count);
        gHeroMgr->actions.lvUpByExpItem(id, {item, count, hero::previewExp(heroOf(id), item, count)});
        answer();
    }
};

}  // namespace

TEST_F(HeroScreen, PagesThroughTheHeroesAndKeepsItsTab) {
    game.login("veteran");
    std::vector<std::string> told;
    gEvent->addTaskListener<ViewTabBarChange>(scope, [&](const ViewTabBarChange& change) {
        told.push_back(text::of(change.h_id, " ", change.index));
    });
    // The pages run H5, H6, H1, H2, H3, although the list shows H6 before H5, so one order can't
    // be derived from the other.
    openHero("H31");
    EXPECT_EQ(shownHero(), "H5") << "the first one, for a hero whom the player doesn't have";
    EXPECT_FALSE(game.has("btnPrevious"));
    EXPECT_EQ(control("btn_military_2"), &game.part("slot2"));
    // The control for the tutorial has a place of its own, 50 to the left of the third slot's
    // centre.
    EXPECT_EQ(gControls->getControlById("btn_quickLvUp")->pos->x, game.box("slot3").centre().x - 50);

    open("tab2");
    open("btnNext");
    EXPECT_EQ(game.text("heroName"), "Maelis Lv.9");
    EXPECT_THAT(game.text("story"), HasSubstr("every mile of the border"));
    EXPECT_FALSE(game.has("row_cmd"));
    expectSoundScreen(game);
    for (const char* next : {"H1", "H2", "H3"}) {
        // Dragging to the left brings the next hero, as the button does, and the tab stays chosen.
        game.drag("busts", {-260, 0});
        game.pass(1s);
        EXPECT_EQ(shownHero(), next);
        EXPECT_TRUE(game.has("busts.bust"));
    }
    EXPECT_FALSE(game.has("btnNext"));
    // One message for choosing the tab and one for each of the four page turns, all with the same
    // tab index.
    EXPECT_THAT(told, ElementsAre("H5 2", "H6 2", "H1 2", "H2 2", "H3 2"));
}

TEST_F(HeroScreen, WearsAllAndPromotes) {
    wearAllOfH1();
    // With every slot filled, the same button turns from wearing into promoting.
    EXPECT_EQ(game.text("btnWear"), "Promote");
    EXPECT_TRUE(game.has("btnWear.dot"));
    EXPECT_FALSE(game.has("slot1.sign") || game.has("slot1.dot"));
    EXPECT_THAT(game.text("gains"), HasSubstr("Magic attack + 75"));
    open("tab2");
    EXPECT_THAT(game.text("row_atk_m.bonus"), testing::StartsWith("+"));
    // Leaves the first tab and returns to it before promoting, as the skills checked below are on
    // it.
    open("tab3");
    open("tab1");

    // Paging is off while the promotion is under way, so the answer can't meet another hero's
    // page.
    game.tap("btnWear");
    EXPECT_FALSE(game.has("btnNext"));
    awaitResult();
    EXPECT_THAT(game.sound.played,
                testing::Contains(testing::Field(&RecordingSound::Played::path, HasSubstr("Hero_star.mp3"))));
    // The texts of the old and the new rank run together: "Recruit" and "Soldier".
    EXPECT_EQ(game.text("change"), "RecruitSoldier");
    EXPECT_THAT(game.text("newSkill"), HasSubstr("Falling Stars"));
    EXPECT_EQ(game.text("troops.limit"), "+250");
    EXPECT_EQ(control("btn_quickLvUp_confirm"), &game.part("btnConfirm"));

    // After 1.2 seconds the old rank and the locked skill must still show; after 4 seconds in all,
    // the new ones.
    game.tap("btnConfirm");
    game.pass(1.2s);
    EXPECT_EQ(game.text("rankName"), "Recruit") << "until the badge has burst";
    EXPECT_TRUE(game.has("skill1.locked"));
    game.pass(2.8s);
    EXPECT_EQ(game.text("rankName"), "Soldier");
    EXPECT_EQ(game.text("skill1.level"), "Lv.1");
    EXPECT_EQ(game.text("skill3.level"), "Lv.8");
    EXPECT_TRUE(game.has("btnNext") && !game.has("btnPrevious") && !game.has("btnWear"));
    open("tab3");
    EXPECT_EQ(game.text("armyLimit"), "Troop limit +250");

    // The list was underneath the whole time and must have taken over the new rank.
    gHeroMgr->removeView<HeroMain>();
    EXPECT_EQ(game.text("heroH1.rank"), "Soldier");
    expectServerAgrees();
}

TEST_F(HeroScreen, GivesPagingBackWhenAPromotionIsRefused) {
    wearAllOfH1();
    // A refusal brings no result panel whose confirmation could end the promotion, so paging must
    // return by another way.
    game.server.upset("HeroAction.militaryUpgrade", {.refusal = "hero_sktips_1"});
    open("btnWear");
    EXPECT_THAT(game.text("prompt"), HasSubstr("needs a higher level"));
    EXPECT_EQ(game.text("rankName"), "Recruit");
    open("btnNext");
    EXPECT_EQ(shownHero(), "H2");
}

TEST_F(HeroScreen, AnAnswerAfterItHasClosedStillReachesTheList) {
    wearAllOfH1();
    // The answer comes two seconds late, when the screen that asked is gone. The result panel must
    // open all the same, and the list take over the rank.
    game.server.upset("HeroAction.militaryUpgrade", {.late = 2});
    game.tap("btnWear");
    gHeroMgr->removeView<HeroMain>();
    game.pass(2s);
    awaitResult();
    open("btnConfirm");
    EXPECT_EQ(game.text("heroH1.rank"), "Soldier");
}

TEST_F(HeroScreen, ASlotGoesThroughItsFiveLooks) {
    game.login("veteran");
    // The rank is set on the server before the login, so that client and server start from the
    // same slot.
    onServer([](Data state) { state["heroView"]["had"]["H1"].set("military_lv", 2); });
    loginAgain("veteran");
    openHero("H1");
    // Tells the sign by its texture, as the picture has no text to read. A slot without a sign
    // counts as worn, and a picture outside the four names gives "unknown", which no check
    // expects.
    const auto look = [&] {
        game.pass(1s);
        if (!game.has("slot5.sign")) return std::string("worn");
        const Picture& shown = dynamic_cast<Sprite&>(*game.part("slot5.sign").children().front()).picture();
        for (const char* sign : {"gray_ask", "yellow_ask", "yellow_add", "green_add"})
            if (shown.texture == engine().pictures().get(text::of("hero_", sign, "_normal.png")).texture)
                return text::of(sign, game.has("slot5.dot") ? " dot" : "");
        return std::string("unknown");
    };
    EXPECT_EQ(look(), "gray_ask");
    // The five materials turn the sign from gray to yellow: the item is still missing but can be
    // composed.
    give("MRIT2_5", 5);
    EXPECT_EQ(look(), "yellow_ask");
    gHeroMgr->ranks.combineMilitary("MR2_5");
    // The item is in the bag now, but the hero's level is too low to wear it.
    EXPECT_EQ(look(), "yellow_add");
    // The level is raised on both sides: the client's record decides the sign, and the server has
    // to accept the wearing below.
    onServer([](Data state) { state["heroView"]["had"]["H1"].set("lv", 14); });
    change("H1", [](HeroRecord& hero) { hero.lv = 14; });
    gHeroMgr->ranks.changeMilitaryData();
    EXPECT_EQ(look(), "green_add dot");
    game.tap("slot5");
    gHeroMgr->ranks.militarySet("H1", "MR2_5", 5);
    answer();
    // The effect plays right after the answer. The next look() lets a second pass, in which it has
    // to end.
    EXPECT_TRUE(game.has("wear5"));
    EXPECT_EQ(look(), "worn");
    EXPECT_FALSE(game.has("slot5.dot") || game.has("wear5"));
}

TEST_F(HeroScreen, ShowsANewStarOnceItsResultIsConfirmed) {
    game.login();
    openHero("H2");
    open("tab3");
    EXPECT_EQ(game.text("stoneCount"), "15/15");
    EXPECT_TRUE(game.has("btnSoul.dot") && !game.has("btnSoul.plus"));
    EXPECT_THAT(game.text("legion2.name"), HasSubstr("needs"));

    // Sends the action directly, so this covers the result and the screen without the star dialog.
    gHeroMgr->actions.lvUpStar("H2");
    awaitResult();
    EXPECT_EQ(litStars(), 1);
    EXPECT_THAT(game.text("changes"), Not(HasSubstr("Intellect"))) << "a growth of 0 has no row";
    EXPECT_THAT(game.text("newLegionSkill.effect"), testing::EndsWith("+5%"));

    // Stars and stones change at once with the tap; the floating gains are checked a second and a
    // half later.
    game.tap("btnConfirm");
    EXPECT_EQ(litStars(), 2);
    EXPECT_EQ(game.text("stoneCount"), "0/20");
    EXPECT_THAT(game.text("legion2.name"), Not(HasSubstr("needs")));
    game.pass(1.5s);
    EXPECT_THAT(game.text("gains"), HasSubstr("Strength + "));
}

TEST_F(HeroScreen, OpensTheResultOfABreakthrough) {
    game.login("veteran");
    give("HS1", 400);
    openHero("H5");
    // Before the breakthrough the hero has no count of stones towards a next star, so the text is
    // empty.
    EXPECT_EQ(game.text("stoneCount"), "");
    EXPECT_TRUE(game.has("btnBreach.dot") && game.has("btnSoul.plus"));

    gHeroMgr->actions.breachHero("H5", HeroActions::Training::Quick, 1);
    awaitResult();
    EXPECT_EQ(game.text("change"), "CommonRare");
    // The stars start again at one with the new quality, the count of stones returns, and the
    // breakthrough is no longer offered.
    open("btnConfirm");
    EXPECT_EQ(litStars(), 1);
    EXPECT_EQ(game.text("stoneCount"), "0/40");
    EXPECT_FALSE(game.has("btnBreach"));
    EXPECT_TRUE(game.has("gains"));
}

TEST_F(HeroScreen, TheResultPanelReachesItsButtonWithoutAnyRow) {
    game.login();
    // Starts as true, so the last check fails if the callback doesn't run as well as if it runs
    // while the panel is still open.
    bool wasOpen = true;
    gHeroMgr->openView(ChangeHero{{.id = "H1", .militaryLv = 3}, [&] { wasOpen = game.has("btnConfirm"); }});
    awaitResult();
    EXPECT_FALSE(game.has("newSkill"));
    game.tap("btnConfirm");
    EXPECT_FALSE(wasOpen);
}

TEST_F(HeroScreen, FillsTheBarForASecondAtANewLevel) {
    game.login("veteran");
    give("EXPH1", 1);
    openHero("H3");
    EXPECT_EQ(game.text("exp"), "0/60");
    EXPECT_TRUE(game.has("expGlow"));

    addExp("H3", "EXPH1", 3);
    ASSERT_EQ(heroOf("H3").lv, 3);
    // The bar stands full for a second before it shows the points within the new level.
    EXPECT_EQ(game.text("exp"), "60/60");
    EXPECT_EQ(game.text("skill3.level"), "Lv.3");
    game.pass(1s);
    // Level 3 begins at 140 points and lasts for 100, so a hero with 180 would show "40/100".
    EXPECT_EQ(game.text("exp"), text::of(heroOf("H3").exp - 140, "/100"));
    EXPECT_FALSE(game.has("gains")) << "they float only while the list is open";

    change("H3", [](HeroRecord& hero) { hero.lv = hero_exp::getHeroMaxLv(); });
    EXPECT_EQ(game.text("exp"), "MAX");
    EXPECT_FALSE(game.has("expGlow"));
    EXPECT_TRUE(game.has("skill3.highest") && !game.has("skill1.highest"));
    open("skill3.icon");
    ASSERT_TRUE(gTips->shown());
    // The name lets game.text() find the tip like a part of the screen.
    gTips->shown()->setName("tip");
    // Read from the skill's table, so the test follows a change of the numbers.
    const double highestDamage = *skill::find("SK513_H3", 3)->effect_enemy->dmg_base;
    EXPECT_THAT(game.text("tip"), testing::AllOf(HasSubstr("Lv.90"), HasSubstr(text::of(highestDamage))));
}

TEST_F(HeroScreen, ListsLegionSkillsByStarAndNamesWhatTheOlderOnesBecome) {
    game.login("veteran");
    openHero("H6");
    open("tab3");
    // H6 has reached quality Rare at star 3, so the third skill is in its second form and names no
    // next one, while the fourth still shows its first form.
    EXPECT_THAT(game.text("legion3.name"), HasSubstr("II (Rare, star 3)"));
    EXPECT_FALSE(game.has("legion3.next"));
    EXPECT_THAT(game.text("legion4.name"), HasSubstr(" I (Common, star 4)"));
    // The expression must match the whole text, hence the open end after the percentage.
    EXPECT_THAT(game.text("legion4.next"), testing::MatchesRegex("Rare: star 4 brings .* 12%.*"));
    expectSoundScreen(game);
    open("btnLegionHelp");
    EXPECT_TRUE(gTips->shown());
}

TEST_F(HeroScreen, ListsFourLegionSkillsWithTheOldTables) {
    game.login("veteran");
    // The version is swapped before the screen opens. With this one the list ends at four skills
    // and names no later forms.
    const OtherTable version("version_mb", R"({"version": 2016121901})");
    openHero("H6");
    open("tab3");
    EXPECT_THAT(game.text("legion1.name"), HasSubstr("(Common, star 1)"));
    EXPECT_TRUE(game.has("legion4"));
    EXPECT_FALSE(game.has("legion5") || game.has("legion4.next"));
}

TEST_F(HeroScreen, ItsButtonsLeadToWhatIsMissing) {
    game.login("veteran");
    openHero("H5");
    open("btnSoul");
    EXPECT_TRUE(gHeroMgr->getView<ItemAccess>());
    gHeroMgr->removeView<ItemAccess>();

    // With the small package the breakthrough button leads to the download and not to the
    // training.
    gEdition->IS_SMALL_PKG = true;
    open("btnBreach");
    EXPECT_TRUE(gHeroMgr->getView<BigPackageMain>());
    gHeroMgr->removeView<BigPackageMain>();

    // At quality 4 nothing is left to gain: both offers go, and the soul button answers with a
    // prompt.
    change("H5", [](HeroRecord& hero) { hero.quality = 4; });
    EXPECT_FALSE(game.has("btnSoul.plus") || game.has("btnBreach"));
    game.tap("btnSoul");
    EXPECT_THAT(game.text("prompt"), HasSubstr("all the stars"));
}

TEST_F(HeroScreen, TakesTheListAlongOnlyDuringTheTutorial) {
    game.login();
    open("HERO");
    // The finished tutorial has to come first: it leaves the list open, and the second round needs
    // the list to reach H1 again. With the tutorial running, closing the hero closes the list too.
    for (const bool isOver : {true, false}) {
        gQuestions->answer<IsGuideTaskOver>(scope, [isOver](const auto&) { return isOver; });
        open("heroH1");
        open("btnClose");
        EXPECT_EQ(shownHero(), "none");
        EXPECT_EQ(game.has("heroList"), isOver);
    }
}
