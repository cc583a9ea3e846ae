/*
 * Builds a team out of its record and carries its state through the fight. Construction runs in a
 * fixed order: soldiers, hero, pace, then the record's values and bonuses, because the later steps
 * go through the figures that the earlier ones put into `slots`. Anger gathers on the hero and may
 * start his ultimate, whose end is a timer job that comes back to setUseSkill().
 */
#include "battle/teams/BattleTeam.h"

#include "battle/fight/Fight.h"
#include "battle/skills/Casting.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/Hurt.h"
#include "battle/teams/Refill.h"

#include <algorithm>
#include <stdexcept>

namespace battle {
namespace {

constexpr int slotsOfHero = 3;
constexpr double passiveDelay = 0.2;  // seconds after the set-up

template <class Figure, class... Arguments>
Figure& makeFigure(BattleTeam& team, const Arguments&... arguments) {
    // The fight owns the figure through a pointer of its own, so the reference returned here stays
    // good when the list grows.
    team.fight.figures.push_back(std::make_unique<Figure>(team, arguments...));
    return static_cast<Figure&>(*team.fight.figures.back());
}

}  // namespace

BattleTeam::BattleTeam(Fight& fight, TeamKind kind, bool enemy, const TeamRecord& entry, int heroSlot)
    : TeamBase(fight, kind, enemy),
      heroId(entry.heroid),
      teamId(entry.heroidu.empty() ? entry.heroid : entry.heroidu),
      teamPos(entry.team_pos),
      buffs(*this) {
    if (!entry.soldier.id.empty()) makeSoldiers(entry.soldier, heroSlot);
    if (!heroId.empty()) makeHero(heroSlot);
    // The slowest sets the pace, by the tables' values: the record's come too late for it.
    for (const BattleHuman* figure : slots.getAllAlive())
        spd_m_ = std::max(spd_m_, figure->attributes().spd_m);
    setProperty(entry);
}

void BattleTeam::makeSoldiers(const SoldierRecord& soldiers, int heroSlot) {
    const SoldierInfo* row = fight.tables.findSoldier(soldiers.id);
    if (!row) throw std::invalid_argument("no soldier " + soldiers.id);
    if (soldiers.num > (heroSlot ? BATTLE_SOLDIER_NUM : teamSlots))
        throw std::invalid_argument("too many soldiers");
    // The hero's slot and the one on each side of it stay free. With `heroSlot` 8 the soldiers
    // take 1 to 6, then slot 7 becomes 10. With 0 the test is never true and they fill up without
    // a gap.
    for (int made = 0, slot = 1; made < soldiers.num; ++made, ++slot) {
        if (slot == heroSlot - 1) slot += slotsOfHero;
        slots.add(makeFigure<BattleSoldier>(*this, soldiers.id, *row), slot);
    }
    if (const BattleSoldier* first = slots.firstSoldier()) soldierType = first->getType();
}

void BattleTeam::makeHero(int heroSlot) {
    const HeroInfo* row = fight.tables.findHero(heroId);
    if (!row) throw std::invalid_argument("no hero " + heroId);
    if (heroSlot == 0) throw std::invalid_argument("a hero without hero_pos");
    BattleHero& hero = makeFigure<BattleHero>(*this, *row);
    slots.add(hero, heroSlot);
    // Reaches only soldiers who are in their slots already, so makeSoldiers() has to run first.
    for (BattleSoldier* soldier : slots.soldiers()) soldier->addAttribute(hero.getBuffAttribute());
    // By the hero's id, whereas the rows of figures go by their models: most ultimates take no time.
    if (const FrameRow* frames = fight.tables.getFrameNumById(heroId + "_skill_back"))
        skillDuration_ = frames->num * G_HUMAN_SKILL_ANIMATION_FRAME;
}

void BattleTeam::setProperty(const TeamRecord& entry) {
    BattleHero* hero = slots.hero();
    if (hero) hero->setProperty(entry.property);
    for (BattleSoldier* soldier : slots.soldiers()) soldier->setProperty(entry.soldier.property);
    // With `buff.hp` 100 and `soldier_buff.hp` 50, a soldier gets addHpLimit() for 100 here and
    // for 50 below, though `soldierBuff.hp` ends at 50.
    addPlusBuff(entry.buff, false);
    for (BattleSoldier* soldier : slots.soldiers()) soldier->addHpLimit(entry.soldier_buff.hp);
    soldierBuff = entry.soldier_buff;  // in place of the soldiers' share of `buff`
    if (!hero) return;

    hero->addInitialAnger();
    hero->setHeroSkills(entry);
    if (const SkillInfo* passive = hero->passiveSkill()) {
        fight.timer.addFunction(*this, passiveDelay, job::PassiveFires{this, passive});
        // Has to follow the addPlusBuff() above, which would clear it. The next addPlusBuff() does
        // clear it.
        if (passive->effect_self) healthToCome = passive->effect_self->bonuses.hp;
    }
}

double BattleTeam::getAtkDis() const {
    const BattleSoldier* first = slots.firstSoldier();
    return first ? first->getAtkDis() : getHeroAtkDis();
}

int BattleTeam::getAttackDisToFirstByHuman(const BattleHuman* figure) const {
    if (!figure || shape_.teamWidth == 1) return 0;
    return std::abs(shape_.firstRow - rankOf(figure->index)) * SOLDIER_WIDTH;
}

// A hero with 500 of his 1000 left, beside soldiers with 1000 between them, gives 500 / 2000 =
// 0.25. The rate rises when soldiers die, without any healing.
double BattleTeam::getHpRate() const {
    double most = 0;
    for (const BattleHuman* figure : slots.getAllAlive()) most += figure->getMaxHp();
    return most == 0 ? 0 : getHp() / most;
}

std::pair<double, double> BattleTeam::getBasicProperty() const {
    if (!slots.hero()) return {};
    return {slots.hero()->attributes().atk_p, slots.hero()->attributes().atk_m};
}

TeamStatistics* BattleTeam::statistics() { return fight.statistics.team(camp(), teamPos); }

// Soldiers' damage goes into both figures, so `soldier` is a part of `output`. Each stays empty
// until there is something to count.
void BattleTeam::countOutput(double damage, bool bySoldier) {
    TeamStatistics* counted = statistics();
    if (!counted) return;
    counted->output = counted->output.value_or(0) + damage;
    if (bySoldier) counted->soldier = counted->soldier.value_or(0) + damage;
}

void BattleTeam::change(TEAM_STATES state) {
    // This tests the state being left: the figures hear of it when an attack begins, but not when
    // it ends.
    if (!isAttacking())
        for (const BattleHuman* figure : slots.getAllAlive()) figure->change(state);
    state_ = state;
}

// The team holds the new cell at once; only the time to get there runs on. With `spd_m_` 2.5,
// checkMoving() turns false at the third update(), which takes off 1 per call whatever `seconds`
// is.
void BattleTeam::setPosition(Cell pos) {
    point = pos;
    moveLeftTime_ = spd_m_;
    tell(event::TeamMoved{pos, spd_m_});
}

void BattleTeam::update(double seconds) {
    if (isAttacking())
        for (BattleHuman* figure : slots.getAllAlive()) figure->update(seconds);
    if (moveLeftTime_ > 0) moveLeftTime_ -= 1;
}

void BattleTeam::setChangeRow(RowChange change) {
    changeRow_ = change;
    tell(event::RowChanged{change});
}

void BattleTeam::face(int step) {
    if (step * facingStep() < 0) turn(facesBack() ? TEAM_DIRECTION::FRONT : TEAM_DIRECTION::BACK);
}

void BattleTeam::turn(TEAM_DIRECTION direction) {
    if (direction != direction_) {
        direction_ = direction;
        tell(event::TeamTurned{direction});
        structChange = true;
        const Shape& shape = getStruct();
        // The shape is worked out first because it follows the new direction, and checkAbleCover()
        // reads its first row. The outermost occupied ranks change places: 1 and 3 if both are
        // filled, 1 and 2 if the third is empty. The same ranks are occupied afterwards, so the
        // shape still holds.
        if (shape.teamWidth > 1) slots.swapRanks(shape.has(1) ? 1 : 2, shape.has(3) ? 3 : 2);
        checkAbleCover(*this);
    }
    change(TEAM_STATES::STAND);
}

const Shape& BattleTeam::getStruct() {
    if (structChange && !removeTag) {
        shape_ = Shape::of(slots.occupiedRanks(), direction_);
        structChange = false;
    }
    return shape_;
}

void BattleTeam::addPlusBuff(const Bonuses& bonuses, bool heroOnly) {
    for (BattleHuman* figure : slots.getAlive(heroOnly)) figure->addHpLimit(bonuses.hp);
    healthToCome = 0;
    heroBuff += bonuses;
    if (!heroOnly) soldierBuff += bonuses;
}

void BattleTeam::teamHurt(Damage damage, TargetKind kind) { hurtBySkill(*this, damage, kind); }

void BattleTeam::addAnger(double amount, bool received) {
    const bool isShrugged = received && amount > 0 && buffs.isIn(BuffState::Invincible);
    if (slots.hero() && !isShrugged) slots.hero()->addAnger(amount);
    // Asked on each call, even when nothing was added. A team whose anger was full while it was
    // silenced can therefore cast at the first call after the silence.
    if ((enemy || autoSkill || fight.switches.g_debug_test) && checkUseSkill()) teamUseSkill(*this);
}

bool BattleTeam::mayUseSkill() const {
    return slots.hero() && slots.hero()->skill(BattleHero::ultimate).exists && !buffs.isSilenced();
}

void BattleTeam::beginUsingSkill(double secondsPassed) {
    setUseSkill(true);
    fight.timer.addFunction(*this, skillDuration_ - secondsPassed, job::UltimateEnds{this});
}

void job::UltimateEnds::run() const { team->setUseSkill(false); }

// Runs at both ends of the ultimate. The second zeroing is what discards the anger gained in
// between.
void BattleTeam::setUseSkill(bool isUsing) {
    isUsingSkill_ = isUsing;
    if (slots.hero()) slots.hero()->setAnger(0);
    tell(event::UsingSkill{isUsing});
}

}  // namespace battle
