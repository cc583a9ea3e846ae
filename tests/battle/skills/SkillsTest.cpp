/*
 * Drives the skill code through whole battles built from small JSON settings and compares target
 * lists, events and hit points with exact figures. One group of tests stops at aiming and reads
 * the chosen teams. Another passes the aimed skill straight to land(), which skips lead-in and
 * flight. The remaining tests let the battle run frame by frame and check in which frames events
 * come. Aiming and landing are separate steps, so a test can change the battle between them. The
 * expected frames, slots and sums depend on the default rows and columns of TestBattle.
 */
#include "base/LoggedErrors.h"
#include "battle/TestBattle.h"
#include "battle/skills/Casting.h"
#include "battle/skills/Release.h"
#include "battle/tables/BattleTables.h"

#include <set>

using namespace battle;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Tables in which one skill of the mage has these effects. The buff "Might" is there too.
std::string withSkill(const std::string& skid, const std::string& fields, const std::string& more = "") {
    // The row key is the skill's id with "_1", so a lookup without a level finds it. `more` is
    // pasted behind the closed "skill_buff" object, so it has to bring its own leading comma.
    return R"({"skill": {")" + skid + R"(_1": {"skid": ")" + skid + "\", " + fields + R"(}},
               "skill_buff": {"Might_1": {"buff_id": "Might", "d_time": 9, "stack_limit": 9}})" +
           more + "}";
}

// Aims with the mage's team as caster and does nothing else: no damage, buff or event is expected
// until the result goes to land().
AimedSkill aimBolt(TestBattle& battle) {
    return skillFindTaget(battle.camp1(1), *battle.tables().getSkillInfoById("Bolt"),
                          AimedSkill::Use::AttackOrder);
}

template <class List>
std::vector<int> positionsOf(const List& teams) {
    // Keeps the order of the list, because the tests compare the order of targets as well as their
    // choice.
    std::vector<int> positions;
    for (const TeamBase* team : teams) positions.push_back(team->asTeam()->teamPos);
    return positions;
}

/// The mage at column 55 of row 1, facing the enemies 1 and 4; 7 stands behind him and looks his way, and 2
/// and 3 stand in the other rows. The shares of their hit points are 0.5, 0 (no hero), 0.2, 1 and 1.
Setting field(const std::string& effects) {
    // `hp` is pasted as text beside a maximum of 1000, so "200" gives the share 0.2 by which the
    // weak and strong rules rank teams.
    const auto wounded = [](int teamPos, const char* hp) {
        return alone(teamPos, "Knight", std::string(R"({"property": {"hp_max": 1000, "hp": )") + hp + "}}");
    };
    return {.camp1 = {alone(1, "Mage"), alone(2, "Knight")},
            .camp2 = {wounded(1, "500"), squad(2, "", "Foot", 1), wounded(3, "200"), wounded(4, "1000"),
                      wounded(7, "1000")},
            .tables = withSkill("Bolt", effects)};
}

}  // namespace

// Runs the rules on one line-up. "string" takes the caster's whole row, 1, 4 and 7, while "front"
// drops 7, who stands behind him. Teams 4 and 7 tie at a full share, and "strong" settles on 4,
// the earlier one. "weak3" gives the shares in rising order: 0 for team 2, 0.2 for 3 and 0.5 for
// 1.
TEST(BattleSkills, EachRuleFindsItsTargets) {
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"all", {1, 2, 3, 4, 7}}, {"string", {1, 4, 7}}, {"front", {1, 4}},    {"near", {1}}, {"far", {4}},
        {"strong", {4}},          {"weak", {2}},         {"weak3", {2, 3, 1}},
    };
    for (const auto& [rule, positions] : cases) {
        TestBattle battle(field(R"("effect_enemy": {"target": "team_)" + rule + "\"}"));
        // The mage at column 55 looks towards the lower columns, so 60 is behind his back. Team 7
        // is turned as well, since it would otherwise look away from him.
        battle.put(battle.camp2(7), 60);
        battle.camp2(7).face(-1);
        const AimedSkill aimed = aimBolt(battle);
        EXPECT_EQ(positionsOf(aimed.enemies), positions) << rule;
        EXPECT_THAT(aimed.own, IsEmpty());
        // A weak rule sorts the battle's own enemy list and leaves it sorted, so later code that
        // walks the army meets 2, 3, 1, 4, 7. The other rules leave it in order of position.
        const std::vector<int> order =
            rule.starts_with("weak") ? std::vector{2, 3, 1, 4, 7} : std::vector{1, 2, 3, 4, 7};
        EXPECT_EQ(positionsOf(battle.fight().field.enemyArmy), order) << rule;
    }

    TestBattle battle(
        field(R"("effect_self": {"target": "team_near"}, "effect_enemy": {"target": "team_odd"})"));
    // The caster counts among his own teams, and nobody is nearer to him than himself.
    EXPECT_THAT(aimBolt(battle).own, ElementsAre(&battle.camp1(1)));
    EXPECT_THAT(aimBolt(battle).enemies, ElementsAre(&battle.camp1(1))) << "an unknown rule means the caster";
}

TEST(BattleSkills, RandomTargetsDifferAndDependOnSeedPlusFrame) {
    // Draws three targets on both sides and returns the enemies in the order drawn. The player has
    // just two teams, so asking for three must give both, without a repeat.
    const auto drawn = [](int seed, int frame) {
        Setting setting =
            field(R"("effect_self": {"target": "team_random3"}, "effect_enemy": {"target": "team_random3"})");
        setting.record = R"({"seed": )" + std::to_string(seed) + "}";
        TestBattle battle(setting);
        battle.runTo(frame);
        const AimedSkill aimed = aimBolt(battle);
        EXPECT_THAT(positionsOf(aimed.own), testing::UnorderedElementsAre(1, 2));
        return positionsOf(aimed.enemies);
    };
    std::set<int> everDrawn;
    for (int seed = 0; seed < 8; ++seed) {
        const std::vector<int> positions = drawn(seed, 5);
        EXPECT_EQ(std::set(positions.begin(), positions.end()).size(), 3u);
        // The sums agree: seed 0 at frame 5 and seed 2 at frame 3 both make 5, so the draws must
        // match even in their order.
        EXPECT_EQ(positions, drawn(seed + 2, 3));
        everDrawn.insert(positions.begin(), positions.end());
    }
    // Eight neighbouring seeds together reach all five enemies, which shows that no position is
    // shut out of the draw.
    EXPECT_EQ(everDrawn.size(), 5u);
}

TEST(BattleSkills, ASkillIsReleasedAfterItsLeadInAndHitsAfterItsFlight) {
    TestBattle battle(field(R"("effect_enemy": {"target": "hero_near", "atk_type": "m", "dmg_base": 8})"));
    // Without this the teams would walk and strike by themselves, and their hits would mix with
    // those of the skill.
    battle.standStill();
    useActiveSkill(battle.camp1(1), battle.camp1(1).slots.hero()->skill(1));
    battle.run(60);
    EXPECT_THAT(battle.framesOf<event::SkillFlies>(), ElementsAre(11));
    // From cell (55, 8) to (20, 8) takes 29 count-downs, of which the first falls into the frame of the
    // release.
    EXPECT_THAT(battle.framesOf<event::Hurt>(), ElementsAre(11 + 28));
    EXPECT_FALSE(battle.heard<event::SkillHit>().at(0).shakesScreen);
    // The damage booked for the caster's team must equal what the target lost from its 500 hit
    // points, so the statistics and the fight can't drift apart.
    EXPECT_EQ(500 - battle.statistics().team(1, 1)->output.value(), battle.camp2(1).getHp());
}

// The teams hit belong to camp 2, whose slots 11 to 15 are the rank nearest the caster, 6 to 10
// the middle one with the hero on 8, and 1 to 5 the rear. So "team1" hits the front rank and
// "team2" the two behind it. "hero" falls back on the first soldier when there is no hero, and an
// unknown kind hits nobody.
TEST(BattleSkills, EachKindHitsItsFigures) {
    const struct {
        std::string kind, team;
        std::vector<int> slots;
    } cases[] = {
        {"team", squad(1, "Knight", "Foot", 2), {1, 2, 8}},
        {"hero", squad(1, "Knight", "Foot", 2), {8}},
        {"hero", squad(1, "", "Foot", 2), {1}},
        {"team1", squad(1, "Knight", "Foot"), {11, 12, 13, 14, 15}},
        {"team2", squad(1, "Knight", "Foot"), {1, 2, 3, 4, 5, 6, 10, 8}},
        {"odd", squad(1, "Knight", "Foot"), {}},
    };
    for (const auto& [kind, team, slots] : cases) {
        TestBattle battle(
            {{alone(1, "Mage")},
             {team},
             withSkill("Bolt", R"("effect_enemy": {"dmg_base": 1, "target": ")" + kind + "_all\"}")});
        land(aimBolt(battle));
        std::vector<int> hit;
        // Events stand in the order in which figures were hit, so this also checks that the hero
        // comes after the soldiers.
        for (const BattleEvent& event : battle.events)
            if (event.as<event::Hurt>()) hit.push_back(battle.figure(event.figure).slot);
        EXPECT_EQ(hit, slots) << kind;
    }
}

TEST(BattleSkills, ADeadHerosSkillGivesItsBuffsAndNeitherHurtsNorHeals) {
    for (const bool lives : {true, false}) {
        TestBattle battle({
            .camp1 = {squad(1, "Mage", "Foot", 1,
                            R"({"property": {"hp": 100, "hp_max": 900}, "buff": {"vampire": 0.25},
                                                      "soldier": {"property": {"hp": 100, "hp_max": 900}}})")},
            .camp2 = {alone(1, "Knight")},
            .tables = withSkill("Bolt", R"("effect_self": {"target": "team_self", "hp": 2}, "effect_enemy": {
                "target": "hero_all", "dmg_base": 80, "dmg_r": 0, "vampire": 0.5, "buff_id": "Might"})"),
        });
        BattleTeam& own = battle.camp1(1);
        const AimedSkill aimed = aimBolt(battle);
        // The hero dies after aiming and before landing, so the targets are already fixed. The
        // buff still reaches the enemy, but damage, healing and drain all fall away.
        if (!lives) slay(*own.slots.hero());
        land(aimed);
        EXPECT_EQ(battle.heard<event::BuffAdded>(&battle.camp2(1)).size(), 1u);
        EXPECT_EQ(battle.camp2(1).getHp(), lives ? 1920 : 2000);
        EXPECT_EQ(own.slots.firstSoldier()->getHp(), lives ? 300 : 100);
        // With a living hero: 100 at the start, 200 healed, and a drain of 80 * (0.25 + 0.5) = 60,
        // where the team's own vampire rate and the skill's add up. The soldier gets the healing
        // but no drain.
        EXPECT_EQ(own.getHp(), lives ? 100 + 200 + 60 : 0);
    }
}

TEST(BattleSkills, ABuffComesInTheFramesWhoseRollIsWithinItsRate) {
    TestBattle battle(
        field(R"("effect_self": {"target": "team_self", "buff_id": "Might", "occur_rate": 0.15})"));
    battle.standStill();
    // One landing in each frame up to the tenth. The roll in frame 7 equals the rate exactly, so
    // the comparison has to include the rate itself.
    for (; battle.frameIndex() <= 10; battle.run(1)) land(aimBolt(battle));
    EXPECT_THAT(battle.framesOf<event::BuffAdded>(), ElementsAre(7));  // entry 54 is 116, which rolls 0.15
}

TEST(BattleSkills, ABuffWithoutARowIsLoggedAndLeftOut) {
    TestBattle battle(field(R"("effect_self": {"target": "team_self", "buff_id": "Lost"})"));
    // The skill has no script, which is logged when the tables are built. Delivering that message
    // before the collector exists keeps it out of the list checked below.
    log::deliver();
    LoggedErrors warnings(log::Level::Warning);
    land(aimBolt(battle));
    EXPECT_THAT(warnings.take(), ElementsAre("buff error, id=Lost"));
    EXPECT_THAT(battle.heard<event::BuffAdded>(), IsEmpty());
}

TEST(BattleSkills, APassiveSkillBecomesStandingBonusesInTheSeventhFrame) {
    TestBattle battle({
        .camp1 = {squad(1, "Mage", "Foot", 1), alone(2, "Mage", R"({"skills": {"Bolt": 1}})")},
        .camp2 = {alone(1, "Knight")},
        .tables =
            withSkill("Passive", R"("type": 4, "effect_self": {"target": "hero_all", "hp": 0.5, "crit": 0.1},
                                          "effect_enemy": {"target": "team_all", "dmg_base": 50, "ph": 0.2})"),
    });
    // Six frames must leave the bonuses untouched; the seventh brings them.
    battle.run(6);
    EXPECT_EQ(battle.camp1(1).heroBuff.crit, 0);
    battle.run(1);
    EXPECT_EQ(battle.camp1(2).heroBuff.crit, 0.1) << "once: his own record gives him no passive skill";
    // The bonus of 0.5 adds half of 2000 to the present hit points and leaves the maximum alone,
    // so the hero stands at 3000 of 2000.
    EXPECT_EQ(std::pair(battle.camp1(1).getHp(), battle.camp1(1).slots.hero()->getMaxHp()),
              std::pair(3000.0, 2000.0));
    EXPECT_EQ(battle.camp1(1).soldierBuff.crit, 0);
    // "team_all" reaches the soldiers' bonuses too, while the dmg_base of 50 deals nothing: a
    // passive skill gives bonuses and no hit.
    EXPECT_EQ(std::pair(battle.camp2(1).soldierBuff.ph, battle.camp2(1).getHp()), std::pair(0.2, 2000.0));
}

// A digit of the loop is one action. The first case reads 1020, then 10020 again and again. In the
// second the record names no skill but Bolt, so 2 becomes 0. The third takes its second loop, the
// number 21, from the record. In the fourth, 2 stays because the record gives him Bolt as sk2. An
// empty loop yields 0 for ever.
TEST(BattleSkills, AHeroGoesThroughHisFirstLoopOnceAndHisSecondForEver) {
    const struct {
        const char *loops, *fields, *order;
    } cases[] = {
        {R"("loop_1": "1020", "loop_2": "10020")", "{}", "102010020100201"},
        {R"("loop_1": "1020", "loop_2": "10020")", R"({"skills": {"Bolt": 3}})", "100010000100001"},
        {R"("loop_1": "1020", "loop_2": "10020")", R"({"property": {"loop_2": 21}})", "102021212121212"},
        {R"("loop_1": "12")", R"({"property": {"sk2": "Bolt"}, "skills": {"Bolt": 1}})", "121212121212121"},
        {R"("loop_1": 132)", "{}", "102102102102102"},
        {R"("loop_1": "")", "{}", "000000000000000"},
    };
    for (const auto& [loops, fields, order] : cases) {
        TestBattle battle({.camp1 = {alone(1, "Mage", fields)},
                           .tables = std::string(R"({"hero": {"Mage": {)") + loops + "}}}"});
        BattleHero& hero = *battle.camp1(1).slots.hero();
        std::string actions;
        for (; actions.size() < 15; hero.refreshAttackInterval()) actions += char('0' + hero.getAtkOrder());
        EXPECT_EQ(actions, order) << loops;
    }
}

TEST(BattleSkills, ASilencedHeroStrikesInPlaceOfHisSkill) {
    TestBattle battle({{alone(1, "Mage")},
                       {alone(1, "Knight", R"({"property": {"hp": 90000, "ran_h": 30, "atk_p": 0}})")},
                       R"({"hero": {"Mage": {"loop_1": "110"}},
                           "skill": {"Bolt_1": {"skid": "Bolt", "effect_enemy": {"target": "team_all"}}},
                           "skill_buff": {"Hush_1": {"buff_id": "Hush", "d_time": 1, "stack_limit": 1,
                                                     "move": true, "attack": true}}})"});
    battle.put(battle.camp2(1), 40);
    battle.giveBuff(battle.camp1(1), "Hush");
    battle.runTo(140);
    // Actions fall due at frames 9, 72 and 135. The loop asks for skill, skill, strike; Hush turns
    // the first into a strike and is over by the second, whose skill flies after its lead-in of 11
    // frames.
    EXPECT_THAT(battle.framesOf<event::Struck>(&battle.camp1(1)), ElementsAre(9, 135));
    EXPECT_THAT(battle.framesOf<event::SkillFlies>(), ElementsAre(72 + 11));
}
