/*
 * Works out damage by hand and compares it with strikes, skills and changes of hit points. The
 * attack functions are called directly with a frame number, so no battle has to run: the frame
 * settles the roll and the spread, and the result can be written down as a product. Figures are
 * taken from slot 8, where a hero stands by default, because the spread of a strike also depends
 * on the slot.
 */
#include "battle/TestBattle.h"
#include "battle/tables/BattleTables.h"

using namespace battle;

namespace {

/// In this frame a skill's spread is 1.054, and 1.098 in the next.
constexpr int skillFrame = 100;
/// In this frame the roll is 0.54, and the spread of a figure in slot 8 is 1.054.
constexpr int strikeFrame = 92;
constexpr double spread = 1.054;

/// The team's hero, or one of its fifteen soldiers.
BattleHuman& inSlot8(BattleTeam& team) { return *team.slots.at(8); }

// Fifteen soldiers fill all the slots, so slot 8 is held by one of them.
std::string soldiers(std::string_view kind, std::string_view fields = "{}") {
    return squad(1, "", kind, 15, fields);
}

}  // namespace

TEST(BattleDamage, OneRollOfTheFrameDecidesBetweenCritAegisAndDodge) {
    TestBattle battle({
        .camp1 = {alone(1, "Knight", R"({"property": {"lv": 10, "crit": 150, "aegis_r": 100, "hit": 80}})")},
        .camp2 = {alone(1, "Knight", R"({"property": {"crit_r": 100, "aegis": 150, "hit_r": 100}})")},
        .tables = R"({"skill_atk_params": {"h10": {"atk_params": 200}}})",
    });
    // The chances are 0.15625, 0.15625 and 0.0625.
    const struct {
        // The frame picks the roll, and the chances are stacked in the order crit, aegis, dodge. A
        // roll up to 0.15625 is a crit, up to 0.3125 an aegis and up to 0.375 a dodge, so 0.33
        // dodges and 0.39 is a plain hit. The 200 in the damage is the attack of 100 plus ten
        // times the level of 10.
        int frame;
        Outcome outcome;
        double damage;
    } cases[] = {
        {7, Outcome::Crit, 200 * 1.096 * 1.5},   // roll 0.03
        {2, Outcome::Aegis, 200 * 1.016 * 0.5},  // 0.29
        {79, Outcome::Dodge, 0},                 // 0.33
        {4, Outcome::Plain, 200 * 0.91},         // 0.39
    };
    for (const auto& [frame, outcome, damage] : cases) {
        const Damage dealt = normalAttack(inSlot8(battle.camp1(1)), inSlot8(battle.camp2(1)), frame);
        EXPECT_EQ(dealt.outcome, outcome) << frame;
        EXPECT_NEAR(dealt.amount, damage, 1e-9) << frame;
    }
}

// What the attack keeps after defence is multiplied by the bonuses, then a flat part is added, and
// the spread covers the whole. On a strike, defence is the value times its bonus: 60 * 0 takes
// nothing off, 60 * -0.1 adds 6, and 600 * 1 would go below zero but is held there.
TEST(BattleDamage, AStrikeFollowsTheFormula) {
    // A hero without a given level is at level 1, which explains the 10 added in most cases.
    const std::string knight = alone(1, "Knight"), lords = R"({"lord": {
        "1": {"lord_property": {"atk_p": 7, "atk_m": 1}}, "2": {"lord_property": {"def_p": 20, "def_m": 2}}}})";
    // The nines are bonuses that must not count; if one did, the result would be far off. For the
    // Mage, 0.1 for `dmg`, 0.2 for `mh` and 0.4 for `dist_dmg` add up to the factor 1.7, while the
    // physical and melee values stay out.
    const struct {
        const char* why;
        Setting setting;
        // The crit bonus of 0.54 just meets the roll of this frame, and its damage is 1.5 + 0.5 =
        // 2. Soldiers add their `dmgelse` of 30 against soldiers; against a hero they deal a tenth
        // and add nothing.
        double beforeSpread;
    } cases[] = {
        {"a hero's level counts ten times on a hero",
         {{alone(1, "Knight", R"({"property": {"lv": 20}})")}, {knight}},
         100 + 200},
        {"and three times on a soldier",
         {{alone(1, "Knight", R"({"property": {"lv": 20}})")}, {soldiers("Foot")}},
         100 + 60},
        {"defence counts for nothing without a bonus",
         {{knight}, {alone(1, "Knight", R"({"property": {"def_p": 60}})")}},
         100 + 10},
        {"broken armour makes it negative",
         {{knight}, {alone(1, "Knight", R"({"property": {"def_p": 60}, "buff": {"def_p": -0.1}})")}},
         106 + 10},
        {"it never turns a hit into a heal",
         {{knight}, {alone(1, "Knight", R"({"property": {"def_p": 600}, "buff": {"def_p": 1}})")}},
         0 + 10},
        {"the lords add to their heroes",
         {.camp1 = {alone(1, "Knight", R"({"buff": {"atk_p": 0.5}})")}, .camp2 = {knight}, .record = lords},
         (150 + 7 - 20) + 10},
        {"magic has values of its own",
         {.camp1 = {alone(1, "Mage", R"({"buff": {"atk_p": 9, "dmg": 0.1}})")},
          .camp2 = {alone(1, "Knight", R"({"buff": {"ph": 9, "mh": 0.2, "melee_dmg": 9, "dist_dmg": 0.4}})")},
          .record = lords},
         (100 + 1 - 2) * 1.7 + 10},
        {"a crit bonus",
         {{alone(1, "Knight", R"({"buff": {"crit": 0.54, "crit_dmg": 0.5}})")}, {knight}},
         110 * 2},
        {"a soldier ignores a hero's defence and deals his share",
         {.camp1 = {soldiers("Foot")}, .camp2 = {knight}, .record = lords},
         50 * 0.1},
        {"a soldier has no range of his own",
         {{soldiers("Foot")}, {soldiers("Bow", R"({"soldier_buff": {"melee_dmg": 9, "ph": 0.5}})")}},
         50 * 1.5 + 30},
        {"features count by the other's type, and in camp 1 only",
         {{soldiers("Foot", R"({"soldier_feature": {"dmgAdd_1": 9, "dmgAdd_2": 0.6}})")},
          {soldiers("Bow", R"({"soldier_feature": {"dmgRdu_1": 0.2}})")}},
         50 * 1.6 + 30},
    };
    for (const auto& [why, setting, beforeSpread] : cases) {
        TestBattle battle(setting);
        const Damage dealt = normalAttack(inSlot8(battle.camp1(1)), inSlot8(battle.camp2(1)), strikeFrame);
        EXPECT_NEAR(dealt.amount, beforeSpread * spread, 1e-9) << why;
    }

    // The reverse of the last case: now the team of camp 1 is struck, so its reduction against
    // type 2 counts and leaves 1 - 0.2 of the 50.
    TestBattle battle({{soldiers("Foot", R"({"soldier_feature": {"dmgRdu_2": 0.2}})")}, {soldiers("Bow")}});
    EXPECT_NEAR(normalAttack(inSlot8(battle.camp2(1)), inSlot8(battle.camp1(1)), strikeFrame).amount,
                (50 * 0.8 + 30) * spread, 1e-9);
}

TEST(BattleDamage, ASkillFollowsItsOwnFormula) {
    // Against a skill the hero defends with the value and its bonus together, 40 * 1.5 = 60,
    // unlike against a strike. His soldiers keep their own 10, and their `mh` of -0.5 halves what
    // is dealt to the team.
    const std::string defenders = squad(1, "Knight", "Foot", 12, R"({
        "property": {"def_m": 40}, "buff": {"def_m": 0.5}, "soldier": {"property": {"def_m": 10}},
        "soldier_buff": {"mh": -0.5}})");
    const struct {
        const char* why;
        std::string effect, target;
        // The attack is 100 * 1.2 + 5 = 125 throughout. The base of 8 stays outside the spread and
        // the multiple. A double hit needs a rate that reaches the frame's 1.054: 1.1 does and
        // triples 125 - 60 = 65, while 1 doesn't.
        double damage;
    } cases[] = {
        {"on the hero", R"("target": "hero_all", "dmg_r": 0.5)", defenders, 8 + (125 - 60) * 0.5 * spread},
        {"on the team", R"("target": "team_all")", defenders, 8 + (125 - 10) * spread * 0.5},
        {"a team without soldiers defends with 1", R"("target": "team_all")", alone(1, "Knight"),
         8 + 124 * spread},
        {"a double hit spares the base", R"("target": "hero_all", "doulble_rate": 1.1, "dmg_multiple": 3)",
         defenders, 8 + 65 * spread * 3},
        {"the rate is compared with a spread",
         R"("target": "hero_all", "doulble_rate": 1, "dmg_multiple": 3)", defenders, 8 + 65 * spread},
    };
    for (const auto& [why, effect, target, damage] : cases) {
        // The effect is spliced in behind a comma, so it has to hold at least one field and no
        // comma at its end.
        TestBattle battle({
            .camp1 = {alone(1, "Mage", R"({"buff": {"atk_m": 0.2}})")},
            .camp2 = {target},
            .tables =
                R"({"skill": {"Bolt_1": {"skid": "Bolt", "effect_enemy": {"atk_type": "m", "dmg_base": 8, )" +
                effect + "}}}}",
            .record = R"({"lord": {"1": {"lord_property": {"atk_m": 5}}}})",
        });
        const SkillEffect& bolt = *battle.tables().getSkillInfoById("Bolt")->effect_enemy;
        EXPECT_NEAR(skillAttack(*battle.camp1(1).slots.hero(), bolt, battle.camp2(1), skillFrame).amount,
                    damage, 1e-9)
            << why;
    }
}

TEST(BattleDamage, HitPointsChangeBySharesAndAmounts) {
    const struct {
        const char* why;
        // `updateHp` takes values up to and including 10 as shares of the maximum, negative ones
        // too: -50 is not fifty points but fifty times 1000, and the result stops at zero.
        // `addHpLimit` already counts 10 as an amount, and its shares refer to the present hit
        // points: 500 + 2 * 500 = 1500, beyond the maximum.
        void (*change)(BattleHuman&);
        double hp;
    } cases[] = {
        {"a share of the maximum", [](BattleHuman& hero) { hero.updateHp(-0.2); }, 300},
        {"fifty times the maximum", [](BattleHuman& hero) { hero.updateHp(-50); }, 0},
        {"ten is still a share", [](BattleHuman& hero) { hero.updateHp(10); }, 1000},
        {"an amount", [](BattleHuman& hero) { hero.updateHp(10.5); }, 510.5},
        {"a share of what he has", [](BattleHuman& hero) { hero.addHpLimit(2); }, 1500},
        {"here ten is an amount", [](BattleHuman& hero) { hero.addHpLimit(10); }, 510},
        {"a negative hit", [](BattleHuman& hero) { hero.dropBlood(-5); }, 500},
        {"a negative heal", [](BattleHuman& hero) { hero.addBlood(-5); }, 500},
    };
    for (const auto& [why, change, hp] : cases) {
        // The rate of 0.5 makes 500 hit points half of a maximum of 1000, so that shares of the
        // two can be told apart.
        TestBattle battle({.camp1 = {alone(1, "Knight", R"({"property": {"hp": 500, "hp_rate": 0.5}})")}});
        BattleHuman& hero = inSlot8(battle.camp1(1));
        change(hero);
        // The maximum is checked along with the hit points, since none of these calls may move it.
        EXPECT_EQ(std::pair(hero.getHp(), hero.getMaxHp()), std::pair(hp, 1000.0)) << why;
    }
}
