/*
 * These tests run the hero manager in a whole game against a local server. A test writes a
 * player's state on the server, logs in again so that the client reads it, then looks at the
 * store, the dots, the modes' copies or the skill cool-down. Changes made with onServer reach the
 * client only through a later login or answer, so the order is write, log in, check. Where an
 * action asks the server, answer() has to run before its result is read.
 */
#include "base/Json.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/TestHeroes.h"
#include "game/task/TaskMessages.h"
#include "game/vip/VipMgr.h"
#include "net/ProxyManager.h"

using testing::ElementsAre;
using testing::FieldsAre;

namespace {

Data json(const char* text) { return readJson(text).data; }

// The login in the constructor gives each test a running guest, and gives onServer an account to
// change, as it only goes through players who have logged in.
struct HeroMgrTest : TestHeroes {
    HeroMgrTest() { game.login(); }

    // The given text replaces the whole heroView, so heroes that it doesn't name are gone, while
    // the rest of the state, such as the bag, stays as it was.
    void loginWith(const char* heroView) {
        onServer([&](Data state) { state.set("heroView", json(heroView)); });
        loginAgain();
    }
    static std::vector<std::string> pages() {
        std::vector<std::string> ids;
        for (const HeroRecord* hero : gHeroMgr->store.getSortHeroData().had) ids.push_back(hero->id);
        return ids;
    }
};

}  // namespace

TEST_F(HeroMgrTest, ANewPlayersDotsLeadToAllThatHeCanDo) {
    EXPECT_EQ(tipsOf("H1").totalNums.get(), 5) << "his five slots";
    EXPECT_EQ(tipsOf("H2").heroStar.get(), 1);
    EXPECT_EQ(tipsOf("H4").soulStone.get(), 1);
    EXPECT_EQ(tipsOf("H5").totalNums.get(), 0);
    EXPECT_EQ(ask(OwnHero{"H1"})->lv, 8);
    EXPECT_FALSE(ask(OwnHero{"H4"}));
    EXPECT_THAT(gHeroMgr->store.getSortHeroData("DPS").purchase, testing::SizeIs(11));
    EXPECT_EQ(gHeroMgr->store.getSortHeroData().purchase.front(), "H4") << "he has soul stones";
}

// Dots and heroes must be built anew at each login: H5's dot, lit for the veteran, has to be out
// again for the guest.
TEST_F(HeroMgrTest, AnotherAccountSeesNothingOfTheFirst) {
    loginAgain("veteran");
    EXPECT_EQ(tipsOf("H5").heroBreach.get(), 1);
    loginAgain();
    EXPECT_THAT(pages(), ElementsAre("H1", "H2", "H3"));
    EXPECT_EQ(tipsOf("H5").totalNums.get(), 0);
}

// An empty login leaves all 31 heroes to be bought, and the best of no heroes is an empty list
// with a base value: 0 stars, but military level 1.
TEST_F(HeroMgrTest, TakesWhatIsSoundOfTheLogin) {
    loginWith("{}");
    EXPECT_TRUE(gHeroMgr->store.had().empty());
    EXPECT_EQ(gHeroMgr->store.purchase().size(), 31u);
    EXPECT_THAT(hero::getMaxStarHero(), FieldsAre(0, testing::IsEmpty()));
    EXPECT_THAT(hero::getMaxLvMitLvHeroId(), FieldsAre(1, testing::IsEmpty()));

    // Announced before the login, because the unknown H99 is met while the heroes are being read.
    // His record is left out and the login goes on with H7.
    game.expectError("H99");
    loginWith(
        R"({"had": {"H99": {"id": "H99"}, "H7": {"id": "H7", "lv": "4", "soldier_id": "null", "skills": [],
                  "military": {"pos_2": {"state": 4}, "pos_3": {"state": 3}}}}, "purchase": {"H7": {}, "H9": {}}})");
    EXPECT_THAT(pages(), ElementsAre("H7"));
    // H7 stands in both lists of the login; owning him wins, so only H9 is left to buy.
    EXPECT_THAT(gHeroMgr->store.purchase(), ElementsAre("H9"));
    EXPECT_EQ(heroOf("H7").lv, 4);
    EXPECT_EQ(heroOf("H7").soldier_id, std::nullopt);
    // Flags count from 0 while slots count from 1: pos_2 with state 4 sets the second flag, pos_3
    // with state 3 sets none, and the slots that aren't named stay false.
    EXPECT_THAT(heroOf("H7").military.flags, ElementsAre(false, true, false, false, false));
}

TEST_F(HeroMgrTest, OrdersHeroesAndFindsTheBest) {
    loginWith(R"({"had": {"H12": {"id": "H12"}, "H2": {"id": "H2"}, "H21": {"id": "H21", "military_lv": 3},
                          "H4": {"id": "H4", "star": 2, "skills": {"SK518_H4": 3}}, "H6": {"id": "H6", "lv": 2},
                          "H5": {"id": "H5", "star": 2, "quality": 2}}})");
    // H6 leads with his level, the heroes with two stars follow, and H21 stands before H2 thanks
    // to his rank. H2 comes before H12, where a plain text comparison of the ids would turn them
    // round.
    EXPECT_THAT(pages(), ElementsAre("H6", "H4", "H5", "H21", "H2", "H12"));
    EXPECT_THAT(hero::getMaxLvMitLvHeroId(), FieldsAre(3, ElementsAre("H21")));
    // H4 has two stars as well, but quality decides between equal stars, so only H5 is named.
    EXPECT_THAT(hero::getMaxStarHero(), FieldsAre(2, ElementsAre("H5")));
    EXPECT_THAT(hero::getMaxSkillLvHero(), FieldsAre(1, ElementsAre("H4")));

    // The guide hints at what the player has never done; its own hero's rank doesn't count.
    gHeroMgr->store.change("H12", [](HeroRecord& hero) { hero.military.flags.fill(true); });
    EXPECT_EQ(hero::bolEixtHeroCanDo("lv_up_mit"), "H12");
    EXPECT_EQ(hero::bolEixtHeroCanDo("lv_up_team_skl"), "H6");
    // Asserted first so that the empty hint below means something: a star could be raised, yet
    // nobody is named, as H4 and H5 already have two.
    ASSERT_TRUE(hero::canLvUpStarByHeroId("H2"));
    EXPECT_FALSE(hero::bolEixtHeroCanDo("lv_up_star"));
}

// The second gift of the same hero must change nothing: his sword stays 700 instead of becoming 1,
// and the event for a new hero is heard once.
TEST_F(HeroMgrTest, AHeroFromAGiftJoinsOnceWithHisDots) {
    int joined = 0;
    gEvent->addTaskListener(scope, "addNewHero", [&](const PlotEvent&, Done) { ++joined; });
    tell(GainHero{"H4", 700});
    EXPECT_EQ(tipsOf("H4").soulStone.get(), 0);
    EXPECT_EQ(tipsOf("H4").equip[1].get(), 1);
    EXPECT_THAT(heroOf("H4").skills, ElementsAre(testing::Pair("SK518_H4", 1)));
    tell(GainHero{"H4", 1});
    EXPECT_EQ(heroOf("H4").sword, 700);
    EXPECT_EQ(joined, 1);

    // From here on the guide counts as unfinished, which changes the soldiers that a new hero
    // starts with: H10 gets S2, H9 gets none.
    gQuestions->answer<IsGuideTaskFinish>(scope, [](const auto&) { return false; });
    tell(GainHero{"H10"});
    tell(GainHero{"H9"});
    EXPECT_EQ(_GPHC<HHerosCommand>()->allHeros().at("H10").quality, 2);
    EXPECT_TRUE(_GPHC<HHerosCommand>()->heroInCity().contains("H10"));
    EXPECT_EQ(heroOf("H10").soldier_id, "S2") << "the guide gives him the archers that there are";
    EXPECT_EQ(heroOf("H9").soldier_id, std::nullopt);
}

// The card is closed before its reveal has ended. The 20 stones still have to arrive, on top of
// the 8 in the bag, and the callback has to run once; booked twice they would make 48.
TEST_F(HeroMgrTest, TheSoulStonesOfACardArriveOnceHoweverItGoes) {
    int closed = 0;
    tell(ShowHeroCard{.id = "H1", .num = 20, .closed = {scope, [&] { ++closed; }}});
    gHeroMgr->removeView<HeroCard>();
    answer();
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(inBag("H1S"), 28);
}

// The two rounds share one game and depend on their order. The first makes H7 join with sword 900
// and without stones; the second finds him owned, leaves his sword alone and adds the 20 stones.
TEST_F(HeroMgrTest, AGiftIsTheHeroOrHisSoulStones) {
    for (const bool isOwned : {false, true}) {
        gHeroMgr->playHeroAction("H7", isOwned, 20, 900);
        gHeroMgr->removeView<HeroCard>();
        answer();
        EXPECT_EQ(heroOf("H7").sword, 900);
        EXPECT_EQ(inBag("H7S"), isOwned ? 20 : 0);
    }
}

// A mode's copy takes level and the like from the own hero but has its own soldiers. A change
// through the store must therefore reach each copy without overwriting what the mode has set.
TEST_F(HeroMgrTest, AModesCopyFollowsTheHeroAndKeepsItsOwnSoldiers) {
    loginWith(R"({"had": {"H1": {"id": "H1"}}})");
    EXPECT_EQ(gHeroMgr->copies.getPlayerDefenceHero().size(), 1u) << "he can be sent to a new wall at once";
    loginWith(
        R"({"had": {"H1": {"id": "H1", "lv": 3}, "H2": {"id": "H2"}}, "arenaHad": {"H1": {"soldier_id": "S9"}},
                  "defenceHad": {"H8": {"hero_pos": 2}}})");
    HeroCopies& copies = gHeroMgr->copies;
    EXPECT_EQ(copies.getPlayerArenaHero().at("H1").lv, 3);
    copies.updateHeroData(HeroMode::Arena,
                          json(R"({"idu": "H2", "hero_pos": 1, "soldier": {"soldier_id": "S6"}})"));
    for (const char* id : {"H1", "H2"}) gHeroMgr->store.change(id, [](HeroRecord& hero) { hero.lv = 4; });

    // Reads soldier_id without a check, so it may only be used on heroes who have soldiers.
    const auto brief = [](const HeroRecord& hero) {
        return text::of(hero.lv, " ", *hero.soldier_id, " ", hero.soldier_num);
    };
    // The level 4 comes from the change in the store, S9 from arenaHad. The own H2 below still has
    // S1 and 0 soldiers, so the arena's S6 and 14 haven't leaked back into him.
    EXPECT_EQ(brief(copies.getPlayerArenaHero().at("H1")), "4 S9 14");
    EXPECT_EQ(brief(copies.getPlayerArenaHero().at("H2")), "4 S6 14");
    EXPECT_EQ(brief(heroOf("H2")), "4 S1 0");
    // The wall offers the own heroes together with those that the login lists for it, hence H8,
    // who isn't owned.
    EXPECT_THAT(copies.getPlayerDefenceHero(),
                ElementsAre(testing::Key("H1"), testing::Key("H2"), testing::Key("H8")));

    copies.updateHeroData(HeroMode::Own, json(R"({"idu": "H2", "soldier": {"soldier_num": 12}})"));
    EXPECT_EQ(brief(heroOf("H2")), "4 S1 12");
    // No list of the world boss has come yet, so the update returns a plain record of level 1, not
    // H1's level 4, and must not create an entry.
    EXPECT_EQ(copies.updateHeroData(HeroMode::WorldBoss, json(R"({"idu": "H1", "hero_pos": 2})")).lv, 1);
    EXPECT_TRUE(copies.getWorldBossHeroData().empty());
}

// The lists only add values to heroes whom the player owns. H9 isn't one of the guest's three, so
// he is ignored and the size stays 3; a hero whom a list leaves out keeps full health and no
// anger.
TEST_F(HeroMgrTest, BossAndExpeditionLayTheirListsOverTheOwnHeroes) {
    HeroCopies& copies = gHeroMgr->copies;
    copies.handleWorldBossHeroData(json(R"([{"hero_id": "H2", "soldier_num": 7}, {"hero_id": "H9"}])"));
    EXPECT_EQ(copies.getWorldBossHeroData().size(), 3u);
    EXPECT_EQ(copies.find(HeroMode::WorldBoss, "H2")->soldier_num, 7);

    copies.handleAncientEpHeroData(json(R"({"H1": {"rate_hp": 0.25, "anger": 300}})"),
                                   json(R"({"14": {"order": {"H2": 5}}})"));
    const HeroRecords all = copies.getAncientEpHeroData();
    const auto brief = [&](const char* id) {
        return std::tuple(all.at(id).rate_hp, all.at(id).anger, all.at(id).battle_on);
    };
    EXPECT_THAT(brief("H1"), FieldsAre(0.25, 300, 0));
    EXPECT_THAT(brief("H2"), FieldsAre(1, 0, 1));
}

// A cool-down of up to 1800 seconds doesn't lock. One second more does, and then the lock holds
// until nothing is left, not merely until the rest is below 1800.
TEST_F(HeroMgrTest, ALongCoolDownLocksSkillsUntilAllOfItHasRunOut) {
    SkillCoolDown& coolDown = gHeroMgr->skillCd;
    gItemMgr->setItem("MT2", 5);
    EXPECT_FALSE(hero::canLvUpHeroSkillByHeroId("H1")) << "the dot wants one more than the cost";
    gItemMgr->setItem("MT2", 6);
    coolDown.set(1800);
    EXPECT_EQ(hero::bolEixtHeroCanDo(), "H1");

    coolDown.set(1801);
    game.clock.pass(1799.5);
    // Of 1801 seconds 1.5 are left, and the rest is rounded up to 2, so the time shown doesn't
    // reach 0 while the lock still holds.
    EXPECT_EQ(coolDown.getSkillCdTime(), 2);
    EXPECT_FALSE(hero::canLvUpHeroSkillByHeroId("H1"));
    int offers = 0;
    const auto judge = [&](int level) {
        return hero::judgeSillLvUp("H1", 3, level, {}, {scope, [&] { ++offers; }});
    };
    // The hero's level is checked before the cool-down: this refusal gives a prompt and no offer,
    // so the count is still 1 after the next call.
    EXPECT_FALSE(judge(8));
    EXPECT_EQ(game.text("prompt"), "The hero needs a higher level first.");
    EXPECT_FALSE(judge(1));
    EXPECT_EQ(offers, 1);
    game.clock.pass(2);
    EXPECT_TRUE(judge(1));

    // With VIP level 9 and VIP time running, even a fresh cool-down of 5000 seconds doesn't stop
    // the upgrade.
    coolDown.set(5000);
    gUser->getUserInfo().set("vip_lv", 9);
    gVipMgr->refreshVipTime(100);
    EXPECT_TRUE(judge(1));
}
