/*
 * Builds a hero from his table row and the record, then keeps his anger and his place in the
 * attack order. The constructor sets base values, setProperty lays the record's over them, and
 * setCoff scales the result; it must come after setProperty, which assigns `atk_params` anew.
 * During the fight refreshAttackInterval moves `atkIndex_` on for getAtkOrder to read, and
 * addAnger works through setAnger, which reports changes.
 */
#include "battle/figures/BattleHero.h"

#include "base/Text.h"
#include "battle/fight/Fight.h"
#include "battle/figures/Conversions.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleTeam.h"

#include <algorithm>

namespace battle {
namespace {

constexpr double creepHp = 1000;
constexpr double hpWithoutProperty = 2000;

/// The tutorial shows an ultimate with this hero, who therefore starts all but ready for it.
constexpr std::string_view guideHero = "H16";
constexpr double guideAngerFactor = 1.95;

}  // namespace

BattleHero::BattleHero(BattleTeam& team, const HeroInfo& row)
    : BattleHuman(team, row.id, row.attributes, true), row_(row) {
    // A `con` of 80 gives an ownable hero 20 * 80 = 1600 hit points.
    maxHp_ = attributes_.hp = row.sort == HeroInfo::ownable ? h_con_to_hp(row.con) : creepHp;
}

SoldierBonus BattleHero::getBuffAttribute() const {
    if (row_.sort != HeroInfo::ownable) return {};
    // Reads the row alone, so neither setProperty nor setCoff alters it. With `str` 100 and `cmd`
    // 80 the physical attack is 20 + 80 = 100 and the physical defence 5 + 20 = 25.
    return {.physicalAttack = s_str_to_p_atk(row_.str) + s_cmd_to_p_atk(row_.cmd),
            .physicalDefence = s_str_to_p_def(row_.str) + s_cmd_to_p_def(row_.cmd),
            .magicAttack = s_inte_to_m_atk(row_.inte) + s_cmd_to_m_atk(row_.cmd),
            .magicDefence = s_inte_to_m_def(row_.inte) + s_cmd_to_m_def(row_.cmd),
            .hp = s_con_to_hp(row_.con) + s_cmd_to_hp(row_.cmd)};
}

void BattleHero::setProperty(const Property& property) {
    if (!property.isGiven()) attributes_.hp = hpWithoutProperty;
    property.applyTo(attributes_);
    if (row_.hero2) attributes_.tra = row_.hero2->tra;
    // Looked up last, since the property may have changed `lv`.
    attributes_.atk_params = team.fight.tables.heroAtkParams(attributes_.lv);
}

void BattleHero::setCoff(const MonsterOrder& factors) {
    Attributes& own = attributes_;
    own.atk_p *= factors.atk_p_coff;
    own.def_p *= factors.def_p_coff;
    own.def_m *= factors.def_m_coff;
    own.hp *= factors.hp_coff;
    maxHp_ *= factors.hp_coff;
    for (double* chance : {&own.crit, &own.crit_r, &own.aegis, &own.aegis_r, &own.hit})
        *chance *= factors.atkjudge_coff;
    own.atk_params *= factors.atk_params_coff;
}

void BattleHero::setHeroSkills(const TeamRecord& entry) {
    const BattleTables& tables = team.fight.tables;
    const auto idOf = [&](int number) -> const std::string& {
        return entry.property.textOr(text::of("sk", number), row_.sk[number - 1]);
    };
    // No value means that he lacks the skill: its id is empty, or the record's levels leave it
    // out.
    const auto levelOf = [&](const std::string& skillId) -> std::optional<int> {
        if (skillId.empty()) return std::nullopt;
        if (!entry.skills) return 1;
        const auto found = entry.skills->find(skillId);
        return found == entry.skills->end() ? std::nullopt : std::optional(found->second);
    };

    for (int number = 1; number <= HeroInfo::skillSlots; ++number) {
        if (idOf(number).empty()) continue;
        // A cast takes the ultimate from the table, whichever the record names.
        const std::string& skillId = number == ultimate ? row_.sk[ultimate - 1] : idOf(number);
        // A skill that he lacks still gets its row, at level 1. The attack order and `hasPassive_`
        // do their own check of the level.
        skills_[number - 1] = {.exists = true,
                               .row = tables.getSkillInfoById(skillId, levelOf(skillId).value_or(1)),
                               .leadIn = tables.getDuration_1_to_2(skillId)};
    }
    ultimateForAiming_ = tables.getSkillInfoById(row_.sk[ultimate - 1]);
    hasPassive_ = levelOf(idOf(passive)).value_or(0) > 0;

    const std::string& once = entry.property.textOr("loop_1", row_.loop_1);
    const std::string& repeated = entry.property.textOr("loop_2", row_.loop_2);
    for (const char digit : once + repeated) {
        const int number = digit - '0';
        // The number is tested first, because idOf would index outside `sk` for a digit such as 0.
        // A skill that he lacks turns into a normal attack and keeps its place.
        atkOrder_.push_back((number == 1 || number == 2) && levelOf(idOf(number)) ? number : normalAttack);
    }
    // With "12" once and "01" repeated, and both skills learnt, the order is 1, 2, 0, 1 and goes
    // on from index 2. The order is appended to, so this method may run only once for a hero.
    loopStart_ = repeated.empty() ? 0 : once.size();
}

void BattleHero::addInitialAnger() {
    const double initial = team.fight.tables.fightConstants().hero_initial_anger;
    // setAnger replaces the anger and passes by the cap that addAnger applies.
    if (team.fight.record.guide && !team.enemy && id == guideHero)
        setAnger(initial * guideAngerFactor);
    else
        addAnger(initial);
}

void BattleHero::refreshAttackInterval() {
    BattleHuman::refreshAttackInterval();
    if (++atkIndex_ >= atkOrder_.size()) atkIndex_ = loopStart_;
}

void BattleHero::addAnger(double amount) {
    if (amount != 0) setAnger(std::min(fullAnger, getAnger() + amount));
}

void BattleHero::setAnger(double anger) {
    if (std::exchange(attributes_.anger, anger) != anger) tell(event::AngerChanged{anger});
}

}  // namespace battle
