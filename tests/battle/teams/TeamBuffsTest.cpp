/*
 * Tries the buffs of a team one rule at a time, among them repeated acts, stacking, cleansing,
 * immunity, shields and cancelled casts. Each test hands `Buffed` the JSON fields of its buffs,
 * which become rows of the skill_buff table before the battle is built. giveBuff then names a buff
 * by its id, run or runToEnd moves the battle on where time matters, and the test compares the
 * recorded events and the values of the team. A second of buff time takes 31 frames here, and the
 * frame counts below rest on that.
 */
#include "battle/TestBattle.h"
#include "battle/skills/Casting.h"
#include "battle/tables/Skills.h"
#include "battle/teams/Attack.h"
#include "battle/teams/Hurt.h"

using namespace battle;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

/// A wounded mage with twelve footmen before a knight. Buffs last one second and stack once, unless they say
/// otherwise; those without `free` forbid moving, attacking and skills.
struct Buffed : TestBattle {
    // Ends in a comma, so at least one more field has to follow it.
    static constexpr auto free = R"("move": true, "attack": true, "skill": true, )";

    // The base needs the finished tables, so the static tablesWith builds them before any member
    // of Buffed exists; `own` and `enemy` can be bound only after the base has made its teams.
    explicit Buffed(const std::map<std::string, std::string>& buffs)
        : TestBattle({.camp1 = {squad(1, "Mage", "Foot", 12, R"({"property": {"hp": 500, "hp_max": 1000}})")},
                      .camp2 = {alone(1, "Knight")},
                      .tables = tablesWith(buffs)}),
          own(camp1(1)),
          enemy(camp2(1)) {
        put(enemy, 49);
        standStill();
    }

    // Keys each row by the id and "_1": Ward with `"non_ph": 1` becomes `"Ward_1": {"buff_id":
    // "Ward", "non_ph": 1, "d_time": 1, "stack_limit": 1}`. A plain text search decides about the
    // two defaults, so a field name found anywhere in the fields keeps its default out.
    static std::string tablesWith(const std::map<std::string, std::string>& buffs) {
        std::string rows;
        for (const auto& [id, fields] : buffs) {
            rows += (rows.empty() ? "\"" : ", \"") + id + "_1\": {\"buff_id\": \"" + id + "\", " + fields;
            if (fields.find("d_time") == fields.npos) rows += R"(, "d_time": 1)";
            if (fields.find("stack_limit") == fields.npos) rows += R"(, "stack_limit": 1)";
            rows += "}";
        }
        return R"({"skill": {"Ultimate_1": {"skid": "Ultimate", "effect_enemy": {"target": "team_all"}}},
                   "skill_buff": {)" +
               rows + "}}";
    }

    BattleTeam &own, &enemy;
};

std::string harmless(std::string_view fields) { return Buffed::free + std::string(fields); }

}  // namespace

TEST(BattleBuffs, ABuffActsAtItsStartAndEveryTickButNotAtItsEnd) {
    Buffed battle({{"Mend", harmless(R"("d_time": 5, "interval": 1, "effect": {"hp": 0.05, "anger": 20})")}});
    battle.giveBuff(battle.own, "Mend", true);
    battle.run(200);
    // Five seconds at one act a second give acts at 0 to 4 times 31; the end at 5 * 31 = 155
    // brings no sixth.
    EXPECT_THAT(battle.framesOf<event::Healed>(), ElementsAre(0, 31, 62, 93, 124));
    EXPECT_THAT(battle.framesOf<event::BuffEnded>(), ElementsAre(155));
    // Each act heals 0.05 of hp_max, so 500 + 5 * 50 = 750, and the anger has grown by 5 * 20 =
    // 100.
    EXPECT_EQ(std::pair(battle.own.getHp(), battle.own.getAnger()), std::pair(750.0, 600.0));
}

TEST(BattleBuffs, BonusesStackUpToTheLimitAndGoWithTheirBuffs) {
    Buffed battle({{"Might", harmless(R"("stack_limit": 2, "effect": {"atk_p": 0.25})")}});
    battle.giveBuff(battle.own, "Might");
    battle.run(10);
    // With `true` the buff reaches the hero alone, so he has 2 * 0.25 and the soldiers 0.25. The
    // third one exceeds the limit of 2 and adds neither a bonus nor an event.
    battle.giveBuff(battle.own, "Might", true);
    battle.giveBuff(battle.own, "Might");
    EXPECT_EQ(std::pair(battle.own.heroBuff.atk_p, battle.own.soldierBuff.atk_p), std::pair(0.5, 0.25));
    EXPECT_EQ(battle.heard<event::BuffAdded>().size(), 2u);

    // The second buff came at frame 10 and ends at 41, which is 10 + 31, so both are over by now.
    battle.run(31);
    EXPECT_EQ(std::pair(battle.own.heroBuff.atk_p, battle.own.soldierBuff.atk_p), std::pair(0.0, 0.0));
    EXPECT_THAT(battle.heard<event::BuffEnded>(),
                ElementsAre(FieldsAre(testing::_, false, false), FieldsAre(testing::_, true, true)));
}

TEST(BattleBuffs, ACleansingBuffEndsHarmfulOnesAndKeepsThemOff) {
    Buffed battle({{"Curse", harmless(R"("positive": 0, "d_time": 9, "effect": {"dmg": -0.5})")},
                   {"Mark", harmless(R"("d_time": 9, "effect": {"ph": 0.5})")},
                   {"Cleanse", harmless(R"("inbuff": true)")},
                   {"Doom", R"("type": "state", "state": "sleep", "pp_lv": 10)"}});
    // The order matters: Cleanse has to find the first Curse in place and be there to refuse the
    // second. Mark isn't marked as harmful and stays.
    for (const char* buff : {"Curse", "Mark", "Doom", "Cleanse", "Curse"}) battle.giveBuff(battle.own, buff);
    EXPECT_EQ(std::pair(battle.own.heroBuff.dmg, battle.own.heroBuff.ph), std::pair(0.0, 0.5));
    EXPECT_TRUE(battle.own.checkMove()) << "a state of level 10 is refused";

    // Cleanse lasts one second; once it is gone, a new Curse takes hold.
    battle.run(31);
    battle.giveBuff(battle.own, "Curse");
    EXPECT_EQ(battle.own.heroBuff.dmg, -0.5);

    // Curse and Mark would last nine seconds, so it is the end of the battle that takes their
    // bonuses away.
    slay(*battle.enemy.slots.hero());
    battle.runToEnd();
    EXPECT_EQ(std::pair(battle.own.heroBuff.dmg, battle.own.heroBuff.ph), std::pair(0.0, 0.0)) << "the end";
}

TEST(BattleBuffs, StoneHoldsATeamAndItsGapsUntilItEnds) {
    Buffed battle({{"Stone", R"("type": "state", "state": "stone", "pp_lv": 9)"}});
    battle.own.change(TEAM_STATES::ATTACK);
    battle.own.slots.hero()->setAnger(fullAnger);
    battle.giveBuff(battle.own, "Stone");
    // Drops what was recorded up to the start of the stone, so that the expectations below see
    // only what happens during and after it.
    battle.events.clear();

    attack(battle.own, battle.enemy);
    slay(*battle.own.slots.at(1));
    EXPECT_EQ(battle.cast("Mage").refusal, CastRefusal::NotReady);
    battle.run(30);
    EXPECT_THAT(battle.heard<event::Struck>(), IsEmpty());
    EXPECT_THAT(battle.heard<event::WalkBegun>(), IsEmpty());

    // Frame 31 ends the stone, and only now does somebody walk to slot 1, which has been empty
    // since the soldier was slain.
    battle.run(1);
    EXPECT_TRUE(battle.own.checkMove());
    EXPECT_EQ(battle.heard<event::WalkBegun>().at(0).slot, 1);
    EXPECT_THAT(battle.heard<event::SilenceChanged>(), ElementsAre(FieldsAre(false, 1)));
    EXPECT_TRUE(battle.cast("Mage"));
}

TEST(BattleBuffs, SilenceAndBreakingBuffsCancelACastInItsLeadIn) {
    // The last case leaves out "skill": a buff that forbids skills cancels the cast even without
    // break_act.
    const std::pair<std::string, bool> cases[] = {{harmless(R"("break_act": false)"), true},
                                                  {harmless(R"("break_act": true)"), false},
                                                  {R"("move": true, "attack": true)", false}};
    for (const auto& [fields, isReleased] : cases) {
        Buffed battle({{"Hit", fields}});
        teamUseSkill(battle.own);
        // After 15 frames the cast is still in its lead-in; the 30 frames after the buff are
        // enough for the release if nothing cancels it.
        battle.run(15);
        battle.giveBuff(battle.own, "Hit");
        battle.run(30);
        EXPECT_EQ(battle.heard<event::UltimateReleased>().size(), isReleased ? 1u : 0u) << fields;
    }
}

TEST(BattleBuffs, StrikesMeetPhysicalImmunityAndSkillsMagicImmunity) {
    for (const bool physical : {true, false}) {
        Buffed battle({{"Ward", harmless(physical ? R"("non_ph": 1)" : R"("non_mh": 1)")}});
        battle.giveBuff(battle.own, "Ward");
        // The strike of 1 and the skill hurt of 20 differ so that the remaining hp tells which one
        // got through: 500 - 20 = 480 behind physical immunity, 500 - 1 = 499 behind magic
        // immunity.
        hurtByStrike(*battle.own.slots.hero(), {1}, 0.1, battle.enemy);
        battle.own.teamHurt({20}, TargetKind::Hero);
        battle.run(4);
        EXPECT_EQ(battle.own.getHp(), physical ? 480 : 499);
        const BattleHero& hero = *battle.own.slots.hero();
        EXPECT_EQ(std::pair(hero.checkNonPh(), hero.checkNonMh()), std::pair(physical, !physical));
        EXPECT_EQ(battle.heard<event::Immune>().size(), 1u);
    }
}

TEST(BattleBuffs, AShieldGrowsAtItsBuffsEndTooAndAHitTakesWhatItLeaves) {
    Buffed battle({{"Shield", harmless(R"("effect": {"ab": 0.5})")}});
    battle.giveBuff(battle.own, "Shield");
    battle.own.teamHurt({30}, TargetKind::Hero);
    // The shield began with 50, and the hit of 30 leaves 20 of it.
    EXPECT_EQ(std::pair(battle.own.absorbHurtNum, battle.own.getHp()), std::pair(20.0, 500.0));

    // The end of the buff at frame 31 adds another 50. The hit of 100 then meets 20 + 50 = 70,
    // uses it up and takes the other 30 from the hero.
    battle.run(40);
    battle.own.teamHurt({100}, TargetKind::Hero);
    EXPECT_EQ(battle.own.getHp(), 470);
    EXPECT_THAT(battle.heard<event::Absorbed>(), ElementsAre(FieldsAre(false), FieldsAre(true)));
}

TEST(BattleBuffs, AnInvincibleTeamGainsNoAngerFromBeingHit) {
    Buffed battle({{"Gold", harmless(R"("type": "state", "state": "invincible")")}});
    battle.giveBuff(battle.own, "Gold");
    // This gain is dropped without an event because of its `true`. The same flag doesn't hold back
    // the loss of 10 below, and the 900 without it stop at the cap of 1000.
    battle.own.addAnger(50, true);
    battle.own.addAnger(900, false);
    battle.own.addAnger(-10, true);
    EXPECT_THAT(battle.heard<event::AngerChanged>(), ElementsAre(FieldsAre(1000), FieldsAre(990)));
}

TEST(BattleBuffs, PoisonKillsPastShieldAndImmunity) {
    Buffed battle({{"Poison", harmless(R"("d_time": 3, "interval": 1, "non_mh": 1, "non_ph": 1,
                                          "effect": {"ab": 99, "hp": -0.4})")}});
    battle.giveBuff(battle.own, "Poison");
    // Each act takes 0.4 of the full hp. The hero falls from 500 to 100 and dies at the second
    // act, on frame 31; the unhurt soldiers last until the third, on frame 62, and the team is
    // removed one frame later.
    battle.runToEnd();
    EXPECT_EQ(battle.framesOf<event::Died>().front(), 31) << "the hero, who had half";
    EXPECT_THAT(battle.framesOf<event::TeamRemoved>(), ElementsAre(63));
    EXPECT_EQ(battle.statistics().team(1, 1)->soldierDead, 12);
}
