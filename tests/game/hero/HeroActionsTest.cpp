/*
 * Sends the heroes' actions to a local server and checks what is booked on the client: level,
 * star, training, skills, items and power. An action is sent first, and its result can be read
 * only after the answer has been waited for. Several tests then compare the client with the
 * server, or log in again, so that a value booked on one side alone is noticed. Listeners record
 * which events are sent and in what order.
 */
#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hero/TestHeroes.h"
#include "net/ProxyManager.h"

using testing::ElementsAre;

namespace {

// No screen sends these, so the local server has no rules for them.
const localserver::Action raiseSkill("HeroAction.lvUpSkill", [](auto&, auto&) {
    return Data::map({{"cd_time", 1900}});
});
const localserver::Action activate("HeroAction.activateSkill", [](auto&, auto&) { return Data::map(); });
const localserver::Action clearCoolDown("HeroAction.delSkillCd", [](auto&, auto&) { return Data::map(); });

struct HeroActionsTest : TestHeroes {
    // The preview is worked out from the hero as he stands at the moment of the call, so calls in
    // a row must each wait for their answer.
    void useExp(const char* id, const char* item, int count) {
        gHeroMgr->actions.lvUpByExpItem(id, {item, count, hero::previewExp(heroOf(id), item, count)});
        answer();
    }
    void train(HeroActions::Training type) {
        gHeroMgr->actions.breachHero("H5", type, 1);
        answer();
    }
    // The marches keep their own record of the heroes; reading it shows that a change has reached
    // them too. An id they don't have throws.
    static const HeroDataStruct& ofMarches(const char* id) {
        return _GPHC<HHerosCommand>()->allHeros().at(id);
    }
};

}  // namespace

TEST_F(HeroActionsTest, SummoningTakesTheStonesOnce) {
    game.login();
    gHeroMgr->actions.getHeroSummon("H4");
    answer();
    gHeroMgr->removeView<HeroCard>();
    answer();
    EXPECT_GT(heroOf("H4").sword, 0);
    EXPECT_EQ(inBag("H4S"), 0);
    gHeroMgr->refershData("H5");
    EXPECT_EQ(heroOf("H5").soldier_id, std::nullopt) << "as at the top of the summon's answer";
    // A second login replaces what the client booked by itself with the server's view, which must
    // still have the hero and no stones.
    loginAgain();
    EXPECT_EQ(heroOf("H4").soldier_id, "S3");
    EXPECT_EQ(inBag("H4S"), 0);
}

TEST_F(HeroActionsTest, ExperienceRaisesTheLevelUpToTheLords) {
    game.login();
    std::vector<int> gained;
    int told = 0;
    // Heard for each use that is accepted, even one that raises no level; in that case there must
    // be no gains to show.
    gHeroMgr->events.expUsed.connect(scope, [&](const HeroExpUsed& used) {
        gained.push_back(used.lvUpNum);
        EXPECT_EQ(used.gains.empty(), used.lvUpNum == 0);
    });
    gEvent->addTaskListener<HERO_LVUP>(scope, [&](const auto&) { ++told; });
    give("EXPH1", 1);
    useExp("H3", "EXPH3", 1);
    useExp("H3", "EXPH1", 1);
    useExp("H3", "EXPH3", 5);
    useExp("H3", "EXPH3", 1);  // refused at the cap
    // Seven, none and two levels lead from 1 to the cap of 10. The fourth use is refused and adds
    // no entry.
    EXPECT_THAT(gained, ElementsAre(7, 0, 2));
    EXPECT_EQ(told, 3);
    EXPECT_EQ(ofMarches("H3").lv, 10);
    EXPECT_EQ(inBag("EXPH3"), 6);
    expectServerAgrees();

    const std::int64_t power = heroOf("H2").sword;
    gHeroMgr->actions.lvUpByExpItem("H2", {"EXPH3"});
    answer();
    // The power grows without a preview, but the level stays at 5, because it is the preview that
    // brings the new level.
    EXPECT_GT(heroOf("H2").sword, power);
    EXPECT_EQ(heroOf("H2").lv, 5) << "no preview was passed";
}

TEST_F(HeroActionsTest, AStarIsAnnouncedBeforeItIsBookedEvenWhenTheAskerHasGone) {
    game.login();
    std::optional<HeroAdvance> heard;
    gHeroMgr->events.advancing.connect(scope, [&](const HeroAdvance& advance) {
        heard = advance;
        // The star is still 1 inside the listener, which proves that the news comes before the
        // booking.
        EXPECT_EQ(heroOf("H2").star, 1);
    });
    // The scope is a temporary that ends with this statement, so the callback must not run, while
    // the star is booked all the same.
    gHeroMgr->actions.lvUpStar("H2", {Scope(), [](const auto&) { ADD_FAILURE(); }});
    answer();
    ASSERT_TRUE(heard);
    EXPECT_EQ(heard->star, 2);
    EXPECT_LT(heard->sword, heard->upSword);
    EXPECT_EQ(ofMarches("H2").star, 2);
    EXPECT_EQ(inBag("H2S"), 0);
    EXPECT_EQ(tipsOf("H2").heroStar.get(), 0);
    expectServerAgrees();
}

TEST_F(HeroActionsTest, TrainingEndsInABreakthrough) {
    game.login("veteran");
    int breakthroughs = 0;
    gHeroMgr->events.heroBreachChange.connect(scope, [&](const HeroAdvance& advance) {
        ++breakthroughs;
        // The fifth star of quality 1 turns into the first star of quality 2.
        EXPECT_THAT((std::array{advance.oldQuailty, advance.oldStar, advance.quality, advance.star}),
                    ElementsAre(1, 5, 2, 1));
        EXPECT_LT(advance.sword, advance.upSword);
    });
    train(HeroActions::Training::Once);
    EXPECT_EQ(heroOf("H5").brech, 11);
    // Goes on until the items are used up, short of a breakthrough, so no event may have come by
    // then.
    train(HeroActions::Training::Quick);
    EXPECT_EQ(heroOf("H5").brech, 14) << "the items have run out";
    EXPECT_EQ(tipsOf("H5").heroBreach.get(), 0);
    EXPECT_EQ(breakthroughs, 0);

    give("HS1", 1000);
    train(HeroActions::Training::Quick);
    EXPECT_EQ(breakthroughs, 1);
    // A lower bound rather than an exact count: of the 1000 items given, no more than 260 may be
    // gone.
    EXPECT_GE(inBag("HS1"), 740) << "at the latest at the end of the scale";
    EXPECT_EQ(heroOf("H5").brech, 0);
    EXPECT_EQ(std::pair(ofMarches("H5").quality, ofMarches("H5").star), std::pair(2, 1));
    expectServerAgrees("veteran");
}

TEST_F(HeroActionsTest, WhatDoesNotFitIsRefusedAndChangesNothing) {
    game.login();
    HeroActions& actions = gHeroMgr->actions;
    HeroRanks& ranks = gHeroMgr->ranks;
    ranks.militarySet("H1", "MR1_1", 1);
    answer();
    // A second copy lies in the bag, so wearing it again can't be refused merely for want of the
    // item.
    give("MR1_1", 1);
    // Connected only after the preparation, whose own change would otherwise count as a failure.
    gHeroMgr->events.changed.connect(scope, [](const std::string& id) { ADD_FAILURE() << id; });
    const auto exp = [&](const char* id, const char* item, int count) {
        // Id, item and count are captured by value because the function runs long after this call
        // has returned. The preview is a fixed one, and a refused use must not book it.
        return [=, &actions] { actions.lvUpByExpItem(id, {item, count, HeroLevel{9, 1130}}); };
    };
    // Amounts below one are not allowed, while 13 is more than the bag holds and gives the message
    // for missing items.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { actions.getHeroSummon("H1"); }, "word_notAllowed"},
        {[&] { actions.getHeroSummon("H5"); }, "msg_code_2"},
        {exp("H1", "EXPH3", 0), "word_notAllowed"},
        {exp("H1", "EXPH3", 13), "msg_code_2"},
        {exp("H1", "EXPH3", -1), "word_notAllowed"},
        {[&] { actions.lvUpStar("H1"); }, "msg_code_2"},
        {exp("H4", "EXPH3", 1), "word_notAllowed"},
        {exp("H1", "H1S", 1), "word_notAllowed"},
        {[&] { actions.breachHero("H1", HeroActions::Training::Once, 1); }, "word_notAllowed"},
        {[&] { ranks.militarySet("H1", "MR1_1", 1); }, "word_notAllowed"},
        {[&] { ranks.militarySet("H1", "MR1_1", 2); }, "word_notAllowed"},
        {[&] { ranks.wearMilitarySetAll("H4"); }, "word_notAllowed"},
        {[&] { ranks.upgradeMilitary("H1"); }, "word_notAllowed"},
        {[&] { ranks.combineMilitary("MR2_5"); }, "msg_code_2"},
        {[&] { ranks.onePointCombine("MR1_1"); }, "word_notAllowed"},
    };
    for (const auto& refused : cases) {
        refused.first();
        answer();
        EXPECT_EQ(game.text("prompt"), _T(refused.second).text) << "case " << &refused - cases;
        // Without this the next case could read the message of the previous one and pass by
        // mistake.
        game.part("prompt").remove();
    }
    expectServerAgrees();
}

TEST_F(HeroActionsTest, SkillAnswersAreBooked) {
    game.login();
    // Prepared in the client's store before the listeners are connected, so this change leaves no
    // trace in what they hear.
    gHeroMgr->store.change("H1", [](HeroRecord& hero) { hero.skills["SK504_H1"] = 2; });
    gItemMgr->setItem("MT2", 10);
    std::vector<std::string> heard;
    gEvent->addTaskListener<HERO_MAXSKILL_LVUP>(scope, [&](const auto& up) { heard.push_back(up.id); });
    gEvent->addTaskListener<UserStateChange>(scope, [&](const auto& state) { heard.push_back(state.key); });
    gHeroMgr->events.flutter.connect(scope, [&](const auto& lines) { heard.push_back(lines.at(0).text); });
    const std::int64_t power = heroOf("H1").sword;

    gHeroMgr->actions.lvUpSkill("H1", "SK504_H1", 4);
    answer();
    EXPECT_EQ(heroOf("H1").getSkillLv("SK504_H1"), 3);
    EXPECT_EQ(heroOf("H1").sword, power) << "the answer has none";
    // The step from level 2 to 3 takes seven of the ten items.
    EXPECT_EQ(inBag("MT2"), 3);
    EXPECT_TRUE(gHeroMgr->skillCd.getCleanTime());

    const double diamonds = gUser->getItem("D");
    gHeroMgr->actions.delSkillCd(30);
    // Both requests go out before either is answered, and both skills must be there afterwards.
    for (const char* skill : {"SK404", "SK408"}) gHeroMgr->actions.activateSkill("H1", skill);
    answer();
    EXPECT_EQ(gHeroMgr->skillCd.getSkillCdTime(), 0);
    EXPECT_EQ(gUser->getItem("D"), diamonds - 30);
    EXPECT_EQ(heroOf("H1").skill_m.size(), 2u);
    // All three listeners write into one list, so their order is tested as well. Two skills were
    // activated, yet the state is reported once.
    EXPECT_THAT(heard, ElementsAre("H1", "Magic attack + 5%", "learn_hero_team_skl"));
}
