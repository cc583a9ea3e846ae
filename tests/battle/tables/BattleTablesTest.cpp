/*
 * Feeds small JSON texts to the table reader and checks the rows it builds: how companion rows are
 * merged, how ids and levels are looked up, how script times are summed, and what happens to
 * broken rows. The later tests read real folders instead, first to see which folder wins and then
 * to check that the shipped configuration holds together. Tests that expect messages create their
 * LoggedErrors before the tables, because rows are checked while they are read. The relative path
 * "assets/config" ties those tests to the working directory.
 */
#include "battle/tables/BattleTables.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "base/Text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace battle;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

BattleTables tablesOf(std::string_view json) {
    // A slip in a test's own JSON is reported here, so it can't pass for a row that the tables
    // refused.
    const JsonResult read = readJson(json);
    EXPECT_EQ(read.error, "");
    return BattleTables::of(read.data);
}

}  // namespace

TEST(BattleTables, FiguresAreMergedWithTheirCompanionRows) {
    const BattleTables tables = tablesOf(R"({
        "hero": {"H1": {"type": "DPS", "tra": "arrow", "int": 7, "range": 2, "loop_1": 1020, "sk3": "U"},
                 "H2": {}, "__sortTb": [["H1"]]},
        "hero2": {"H1": {"tra": "effect"}},
        "soldier": {"S2_1": {"grade": 2, "type": 2, "sort": 3, "range": 2, "lv": 4, "feature": {"dmgAdd_5": 0.4},
                             "property": {"hp": 400}},
                    "S2_4": {"property": {"hp": 700}}},
        "soldier2": {"S2": {"tra": "arrow"}},
        "skill_atk_params": {"h34": {"atk_params": 680}, "s2_7": {"atk_params": 90}}})");
    const HeroInfo& hero = *tables.findHero("H1");
    // The companion row wins: "hero" says arrow and "hero2" says effect.
    EXPECT_EQ(tables.getHumanAttriById("H1")->tra, Trajectory::Effect);
    // A loop written as the number 1020 arrives as text, and "sk3" lands at index 2 because the
    // list counts from 0.
    EXPECT_EQ(std::tuple(hero.id, hero.loop_1, hero.sk[2], hero.valueOf("int"), hero.valueOf("range")),
              std::tuple("H1", "1020", "U", 7, 2));
    EXPECT_FALSE(tables.findHero("H2")->hero2);
    // "__sortTb" sits among the heroes in the JSON but is no hero, so two remain.
    EXPECT_EQ(tables.heroes().size(), 2u);

    // An id without a level stands for the row of level 1, hence 400 hit points and not 700. The
    // companion table has no levels; its key is the bare id.
    const Attributes& bowman = *tables.getHumanAttriById("S2");
    EXPECT_EQ(std::tuple(bowman.hp, bowman.type, bowman.tra), std::tuple(400, 2, Trajectory::Arrow));
    EXPECT_EQ(std::tuple(bowman.range, bowman.lv), std::tuple(0, 1)) << "they stand outside the property";
    EXPECT_EQ(tables.findSoldier("S2")->feature.addAgainst(5), 0.4);
    EXPECT_EQ(tables.getHumanAttriById("S2_4")->hp, 700);
    // Unlike the lookups above, this one takes a full row key and doesn't add "_1".
    EXPECT_FALSE(tables.getSoldierInfo("S2"));
    EXPECT_EQ(tables.getSoldierGrade("S2"), 2);
    // A soldier without a row counts as grade 1, so callers get a usable grade for any id.
    EXPECT_EQ(tables.getSoldierGrade("S9"), 1);

    // The number makes the key: 34 becomes "h34", grade 2 at level 7 becomes "s2_7", and a key
    // without a row gives the default.
    EXPECT_EQ(tables.heroAtkParams(34), 680);
    EXPECT_EQ(tables.soldierAtkParams(2, 7), 90);
    EXPECT_EQ(tables.heroAtkParams(45), defaultAtkParams);
}

TEST(BattleTables, ASkillOfAnyLevelGivesTheFirstLevelOfItsBuff) {
    const BattleTables tables = tablesOf(R"({
        "skill": {"A_3": {"skid": "A", "type": 4, "effect_self": {"target": "team_self", "buff_id": "BF9"},
                          "effect_enemy": {"target": "hero_weak2", "buff_id": "BF1", "buff_lv": 3}}},
        "skill_buff": {"BF1_1": {"buff_id": "BF1", "d_time": 6, "positive": 0, "type": "state", "state": "ice",
                                 "effect": {"hp": -0.1, "luck": 1, "atk_p": 0.2, "ab": 2}},
                       "BF2_1": {"buff_id": "BF2", "d_time": 6, "state": "ice"},
                       "BF1_3": {"buff_id": "BF1", "d_time": 8}},
        "skill_buff2": {"BF1_1": {"pos": "head", "other": {"pos": "feet"}}}})");
    const SkillInfo* skill = tables.getSkillInfoById("A", 3);
    ASSERT_TRUE(skill);
    // A level inside the id beats the argument, so "A_3" with 9 is still the row of level 3. With
    // neither, level 1 is sought, and this skill has none.
    EXPECT_EQ(tables.getSkillInfoById("A_3", 9), skill);
    EXPECT_FALSE(tables.getSkillInfoById("A"));
    EXPECT_THAT(skill->effect_enemy->target, testing::FieldsAre(TargetKind::Hero, TargetRule::Weak, 2));
    // A buff id without a row leaves a null pointer in the effect, so users of `buff` have to test
    // it first.
    EXPECT_FALSE(skill->effect_self->buff);

    // The effect asks for buff_lv 3, yet the pointer leads to BF1_1: d_time is 6, where the row of
    // level 3 has 8.
    const BuffInfo& buff = *skill->effect_enemy->buff;
    EXPECT_EQ(std::tuple(buff.d_time, buff.isHarmful, buff.state, buff.move),
              std::tuple(6, true, BuffState::Ice, false));
    using enum BuffEffect::Kind;
    const auto is = [](BuffEffect::Kind kind) { return testing::Field(&BuffEffect::kind, kind); };
    // Effects come sorted by their names, not as written: ab, atk_p, hp, luck. An unknown name
    // such as luck is kept as Unread and doesn't spoil the row.
    EXPECT_THAT(buff.effect, ElementsAre(is(Shield), is(Bonus), is(Hp), is(Unread)));
    EXPECT_EQ(buff.looks.at(1).pos, BuffLook::Pos::Feet);

    const BuffInfo &higher = *tables.getBuffInfoById("BF1_3"), &other = *tables.getBuffInfoById("BF2");
    // The looks belong to one level, so BF1_3 gets none from the companion of BF1_1. The kind is
    // shared by the levels of a buff and differs between buffs.
    EXPECT_TRUE(higher.looks.empty());
    EXPECT_EQ(higher.kind, buff.kind);
    EXPECT_NE(other.kind, buff.kind);
    // A state counts only beside the type "state", and a missing "positive" doesn't make a buff
    // harmful.
    EXPECT_EQ(std::tuple(other.isHarmful, other.state), std::tuple(false, BuffState::None));
}

// The step {"next": 16} stands first in each script and gives the lead-in; the cases append what
// follows it. In the second case 0 + 6 frames lead to the hit_trigger, and the delay behind it no
// longer counts. Repeating 3 frames twice makes 6. A flight lasts distance over speed: (0, 0) to
// (300, 400) is 500, so 5 seconds at 100, and its "next" is ignored. From (300, 1000) the way is
// 600. A move without an id takes no time. In the last case step 10 counts and step 11 doesn't.
TEST(BattleTables, TheHitDelaySumsTheStepsUpToTheFirstHit) {
    constexpr double frame = G_ANIMATION_FRAME;
    const std::pair<const char*, double> cases[] = {
        {"", 0},
        {R"(, {"id": "a", "next": 0}, {"hit_trigger": 6, "next": 9}, {"delay": 1})", 6 * frame},
        {R"(, {"id": "a", "delay": 1}, {}, {"delay": 0.5})", 0.5},
        {R"(, {"id": "a", "next": 3, "repeatTimes": 2})", 6 * frame},
        {R"(, {"id": "a", "action": "move_bezier", "speed": 100, "next": 9})", 5},
        {R"(, {"id": "a", "action": "move", "speed": 100, "startPos": {"x": 300, "y": 1000}})", 6},
        {R"(, {"action": "move", "speed": 100})", 0},
        {R"(, {}, {}, {}, {}, {}, {}, {}, {}, {"next": 1}, {"next": 5})", frame},
    };
    for (const auto& [steps, seconds] : cases) {
        // The side script under "2" carries a "next" of 7, which must turn up in none of the sums.
        const BattleTables tables =
            tablesOf(text::of(R"({"SkillAnimationConfig": {"S": {"steps": [{"next": 16})", steps,
                              R"(], "2": {"steps": [{}, {"next": 7}]}}}})"));
        EXPECT_EQ(tables.getDuration_1_to_2("S"), 16 * frame);
        EXPECT_DOUBLE_EQ(tables.getPlayingTimeBySkillId(2, "S", {0, 0}, {300, 400}), seconds) << steps;
    }
}

TEST(BattleTables, ASkillWithoutAScriptIsLoggedOnceAndTakesNoTime) {
    LoggedErrors warnings(log::Level::Warning);
    const BattleTables tables = tablesOf(R"({"skill": {"A_1": {"skid": "A"}, "A_2": {"skid": "A"}}})");
    EXPECT_THAT(warnings.take(), ElementsAre(HasSubstr("skill A has no script")));
    // The pointer is set even without a script: such a skill gets an empty one, so callers can ask
    // for times without a test.
    EXPECT_EQ(tables.getSkillInfoById("A")->script->leadIn(), 0);
    EXPECT_EQ(tables.getSkillInfoById("A")->script->playingTime(2, {}, {9, 9}), 0);
}

// Puts one bad row named A into one table at a time. The message has to name the table, the row
// and the field, and no lookup may find the row afterwards. The faults range from wrong types and
// values out of range to fields that are needed just because of another one, such as "state" for
// the type "state".
TEST(BattleTables, ABrokenRowIsLeftOutAndNamed) {
    const struct {
        const char *table, *row, *field;
    } cases[] = {
        {"hero", R"({"hp": "much"})", "hp"},
        {"soldier", R"({"property": {"atk_p": 1e13}})", "atk_p"},
        {"skill", R"({"skid": "A", "type": 4, "effect_enemy": {"dmg_base": 1}})", "target"},
        {"skill_buff", R"({"buff_id": "A", "d_time": 0})", "d_time"},
        {"skill_buff", R"({"buff_id": "A", "d_time": 1, "interval": -1})", "interval"},
        {"skill_buff", R"({"buff_id": "A", "d_time": 1, "type": "state"})", "state"},
        {"skill_buff2", R"({"func": "remove"})", "func"},
        {"SkillAnimationConfig", R"({"steps": [{"id": "a"}]})", "next"},
        {"SkillAnimationConfig", R"({"steps": [{"next": 1}, {"action": "move", "speed": 0}]})", "speed"},
        {"HeroAnimationConfig", R"({"num": 0})", "num"},
        {"fight_constant", "{}", "shuzhi"},
    };
    for (const auto& [table, row, field] : cases) {
        LoggedErrors errors;
        const BattleTables tables = tablesOf(text::of(R"({")", table, R"(": {"A": )", row, "}}"));
        // Exactly one message is allowed, so the tables absent from this JSON must pass in
        // silence. Reading from folders is stricter: there a missing table is logged.
        EXPECT_THAT(errors.take(),
                    ElementsAre(AllOf(HasSubstr(text::of(table, ", row A")), HasSubstr(field))));
        EXPECT_FALSE(tables.getHumanAttriById("A") || tables.getSkillInfoById("A") ||
                     tables.getBuffInfoById("A") || tables.findScript("A") || tables.getFrameNumById("A") ||
                     tables.getFightConstantById("A"))
            << row;
    }
}

TEST(BattleTables, EarlierFoldersAndEarlierFrameTablesWin) {
    TemporaryFolder update;
    files::write(update / "fight_constant.json", R"({"kill_hero_anger": {"shuzhi": 7}})");
    files::write(update / "SoldierAnimationConfig.json", R"({"Fire_hit": {"num": 3}})");
    // The update folder holds two tables and comes first, so its values win, while the other
    // tables are found in the second folder.
    const BattleTables tables({update.path(), "assets/config"});
    EXPECT_TRUE(tables.isComplete());
    EXPECT_EQ(tables.fightConstants().kill_hero_anger, 7);
    EXPECT_EQ(tables.getFrameNumById("Fire_hit")->num, 3);

    LoggedErrors errors;
    // With the update folder alone most tables are missing, and the result says so through
    // isComplete() instead of failing to be built.
    EXPECT_FALSE(BattleTables({update.path()}).isComplete());
    EXPECT_THAT(errors.take(), testing::Contains("hero: no readable table"));
}

TEST(BattleTables, OursHoldEverythingThatTheyName) {
    LoggedErrors warnings(log::Level::Warning);
    const BattleTables tables({"assets/config"});
    EXPECT_THAT(warnings.take(), testing::IsEmpty()) << "a skill without a script is one";
    const auto hasFrames = [&](const std::string& id) { EXPECT_TRUE(tables.getFrameNumById(id)) << id; };
    // Frame ids have the form model_action_facing. `own` is the sixth action: "skill" for heroes,
    // "float" for soldiers.
    const auto hasActions = [&](const std::string& model, const char* own) {
        for (const char* action : {"stand", "run", "attack", "hurt", "dead", own})
            for (const char* facing : {"front", "back"}) hasFrames(text::of(model, "_", action, "_", facing));
    };
    const auto hasEffects = [&](const std::vector<ScriptStep>& steps) {
        for (const ScriptStep& step : steps) {
            if (step.id) hasFrames(*step.id);
            // A step may name a second animation for its turn, so both ids need frames.
            if (step.turn && step.turn->id) hasFrames(*step.turn->id);
        }
    };

    for (const auto& [id, hero] : tables.heroes()) {
        SCOPED_TRACE(id);
        hasActions(hero.model, "skill");
        // The lines above demand the same name with the model in place of the id, so a hero's
        // model must never be called like his id.
        EXPECT_FALSE(tables.getFrameNumById(id + "_skill_back"))
            << "it would hold his team after an ultimate";
        for (const std::string& skill : hero.sk) EXPECT_TRUE(skill.empty() || tables.getSkillInfoById(skill));
        const bool shoots = hero.attributes.tra == Trajectory::Effect;
        // Three facts have to agree for a hero: a reach above 4, the effect trajectory and an
        // attack animation. Changing one in the tables means changing the others.
        EXPECT_EQ(hero.attributes.ran_h > 4, shoots);
        EXPECT_EQ(tables.findAttackAnimation(hero.model) != nullptr, shoots);
    }
    for (const auto& [key, soldier] : tables.soldiers()) {
        if (soldier.model.empty()) continue;  // a trap
        // Soldiers who wear colours have a separate set of frames for each side, and both sets are
        // checked.
        hasActions(soldier.wearsColour ? "red_" + soldier.model : soldier.model, "float");
        if (soldier.wearsColour) hasActions("blue_" + soldier.model, "float");
        // The level is read from the row key, "S2_4" giving 4. A key that doesn't end in a whole
        // number breaks the test here, as the result is used unchecked.
        const auto lv = text::toWhole(key.substr(key.find('_') + 1));
        EXPECT_NE(tables.soldierAtkParams(soldier.grade, double(*lv)), defaultAtkParams) << key;
    }
    for (const auto& [key, skill] : tables.skills())
        for (const auto& effect : {skill.effect_self, skill.effect_enemy})
            EXPECT_TRUE(!effect || effect->buff_id.empty() || effect->buff) << key;
    for (const auto& [key, buff] : tables.buffs())
        for (const BuffLook& look : buff.looks)
            if (look.animationId.starts_with("Buff_") && look.animationId != "Buff_brokenArmor")
                hasFrames(look.animationId);
    for (const auto& [id, script] : tables.scripts()) {
        hasEffects(script.steps);
        for (const SubScript& beside : script.subScripts) hasEffects(beside.steps);
    }
    for (const auto& [model, attack] : tables.attackAnimations())
        hasFrames(attack.flying), hasFrames(attack.hit);
}

// The game server times its reruns by these scripts.
TEST(BattleTables, OurFirstHerosSkillsLandWhenTheServersDo) {
    const BattleTables tables({"assets/config"});
    const Point caster{284, 308}, target{1264, 798};
    // The points lie 980 and 490 apart, about 1095.7 in a straight line. The expected time is
    // rounded to six places, hence the tolerance.
    EXPECT_NEAR(tables.getPlayingTimeBySkillId(2, "SK501_H1", caster, target), 0.954728, 1e-6);
    EXPECT_EQ(tables.getPlayingTimeBySkillId(2, "SK502_H1", caster, target), 0.25);
    EXPECT_EQ(tables.getShakeSkillTime("H1"), 0.5);
}
