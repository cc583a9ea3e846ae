/*
 * Steps a battle frame by frame, feeds it casts and answers questions about it, while the state
 * itself lives in the `Fight` that it owns. Casts by hand, by the switch and from a recording all
 * go through `take`, which refuses those that don't belong to the current frame. Each frame first
 * makes the recorded casts that are due, then releases the waiting ones, then runs the rules and,
 * if wanted, updates the hash. The questions copy the present state into plain structs, looked up
 * by numbers that count from 1.
 */
#include "battle/BattleBase.h"

#include "battle/fight/Fight.h"
#include "battle/fight/Frame.h"
#include "battle/fight/SetUp.h"
#include "battle/fight/StateHash.h"
#include "battle/skills/Casting.h"
#include "battle/skills/Release.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleTeam.h"
#include "battle/teams/BattleWall.h"

#include <algorithm>
#include <stdexcept>

namespace battle {
namespace {

/// With what his passive skill adds a moment after he has come: else his bar would begin short, and jump.
double healthOf(const BattleHuman& human) { return human.hpWith(human.team.healthToCome); }

// Without a hero the health, anger and readiness keep their defaults of 0 and false, while the
// soldiers and the silence are still filled in. A team without a record entry gets camp 0.
void describeFigures(TeamInfo& info, const BattleTeam& team) {
    info.camp = team.record ? team.camp() : 0;
    info.record = team.record;
    info.teamId = team.teamId;
    info.heroId = team.heroId;
    info.soldierType = team.soldierType;
    for (const BattleSoldier* soldier : team.slots.soldiers()) info.soldiers.push_back(soldier->no);
    info.silenced = team.buffs.isSilenced();
    const BattleHero* hero = team.slots.hero();
    if (!hero) return;
    info.hero = hero->no;
    info.hp = healthOf(*hero);
    info.maxHp = hero->getMaxHp();
    info.anger = hero->getAnger();
    info.readyToCast = !team.enemy && !team.fight.hasEnded() && isReadyToCast(team);
}

/// The team that a debug operation acts on: the side's last with this hero, else its first. Null when debug
/// operations are off, or that is no team with figures.
BattleTeam* debugTeam(Fight& fight, bool enemy, std::optional<std::string_view> heroId = {}) {
    const Teams& army = fight.field.army(enemy);
    if (!fight.switches.open || fight.hasEnded() || army.empty()) return nullptr;
    // Stays null if the first member is no `BattleTeam`. Without a hero id the loop changes
    // nothing, because an empty optional equals no team's id.
    BattleTeam* chosen = army.front()->asTeam();
    for (TeamBase* member : army)
        if (BattleTeam* team = member->asTeam(); team && heroId == team->heroId) chosen = team;
    return chosen;
}

}  // namespace

// The fight is built from the members, as the parameters have been moved from by then; `tables_`
// and `record_` must therefore stay declared before `fight_`.
BattleBase::BattleBase(std::shared_ptr<const BattleTables> tables, BattleRecord record, BattleOptions options)
    : tables_(std::move(tables)),
      record_(std::move(record)),
      options_(options),
      fight_(std::make_unique<Fight>(*tables_, record_)) {
    enterBattle(*fight_);
    if (!isReplay()) return;
    for (const RecordedCast& cast : record_.replay) toReplay_.push_back(&cast);
    // Stable, so casts of one frame keep their recorded order. Frames 5a, 5b, 3 become 3, 5a, 5b
    // and, once reversed, 5b, 5a, 3: taking from the back then yields 3, 5a, 5b.
    std::ranges::stable_sort(toReplay_, {}, &RecordedCast::frameIndex);
    std::ranges::reverse(toReplay_);
}

BattleBase::~BattleBase() = default;

void BattleBase::setListener(BattleListener* listener) { fight_->listener = listener; }

// --- Frames

void BattleBase::mainLoop() {
    if (!checkEnd() && (!paused_ || pressFastPass_)) advance();
}

void BattleBase::runToEnd() {
    while (!checkEnd()) advance();
}

// Casts by hand that the caller hasn't fetched through `replayCast` are made here without being
// shown, so every due cast is in before the frame runs.
void BattleBase::advance() {
    while (replayCast()) continue;
    releaseWaitingCasts(*fight_);
    runFrame(*fight_);
    // The previous hash goes into the next one, which makes the result depend on the whole course
    // and not just on the present state.
    if (options_.keepsHash) hash_ = hashOf(*fight_, hash_);
    if (checkEnd()) replayCast();  // all that are left are refused now
}

// --- Inputs

Cast BattleBase::take(const RecordedCast& input) {
    // A cast carries the number of the last frame that has run: one made between frames 40 and 41
    // has 40. A recorded cast with an earlier number counts as due in `replayCast`, but is refused
    // here and ends up among the skipped.
    if (checkEnd() || input.frameIndex != frameIndex()) return {CastRefusal::OutsideBattle};
    if (input.automatic) return {castBySwitch(*fight_, input.teamId)};
    return castByHand(*fight_, input.teamId);
}

Cast BattleBase::cast(std::string_view teamId) {
    if (isReplay()) return {CastRefusal::InReplay};
    return take({std::string(teamId), frameIndex()});
}

void BattleBase::autoBattle() {
    if (isReplay()) return;
    // By position: a cast that looks for the weakest friend sorts the side meanwhile.
    const Teams& army = fight_->field.selfArmy;
    // The answers are ignored, so a refusal for one team doesn't keep the others from their turn.
    for (std::size_t position = 0; position < army.size(); ++position)
        if (const BattleTeam* team = army[position]->asTeam()) take({team->teamId, frameIndex(), true});
}

// Goes on past refused and automatic casts and stops at the first successful one by hand. With
// automatic A, refused B and then C and D by hand all due, the first call makes A, notes B as
// skipped and returns C; the second returns D. Once the battle is over everything left counts as
// due, whatever its frame, and one call empties the list.
std::optional<Cast> BattleBase::replayCast() {
    while (!toReplay_.empty() && (checkEnd() || toReplay_.back()->frameIndex <= frameIndex())) {
        // Refers to the entry in `record_`, not to the list's pointer, so it stays good after the
        // `pop_back`.
        const RecordedCast& recorded = *toReplay_.back();
        toReplay_.pop_back();
        Cast cast = take(recorded);
        if (!cast)
            skipped_.push_back({recorded, cast.refusal});
        else if (!recorded.automatic)
            return cast;
    }
    return std::nullopt;
}

// --- Questions

bool BattleBase::isArena() const { return isArenaType(record_.pk_type); }
int BattleBase::frameIndex() const { return fight_->frameIndex; }
bool BattleBase::checkEnd() const { return fight_->hasEnded(); }
const Statistics& BattleBase::statistics() const { return fight_->statistics; }
UIInfo BattleBase::getUIInfo() const { return uiInfoOf(*fight_); }

std::vector<TeamInfo> BattleBase::teams() const {
    std::vector<TeamInfo> all;
    for (const auto& member : fight_->teams) all.push_back(team(member->no));
    return all;
}

TeamInfo BattleBase::team(TeamNo no) const {
    // Team 1 sits at place 0. Number 0 wraps around to the largest `size_t`, so `at` throws for it
    // as it does for a number too high.
    const TeamBase& member = *fight_->teams.at(std::size_t(no) - 1);
    TeamInfo info{.no = no,
                  .kind = member.kind,
                  .enemy = member.camp() != record_.self_pos,
                  .cell = member.point,
                  .direction = member.getDirection(),
                  .state = member.state(),
                  .removed = member.invalid};
    if (const BattleTeam* team = member.asTeam()) {
        describeFigures(info, *team);
    } else {
        // Unchecked: whatever is no `BattleTeam` is taken for a wall, so another class derived
        // from `TeamBase` would need a branch of its own.
        const auto& wall = static_cast<const BattleWall&>(member);
        info.hp = wall.hp();
        info.maxHp = wall.maxHp();
    }
    return info;
}

FigureInfo BattleBase::figure(FigureNo no) const {
    const BattleHuman& human = *fight_->figures.at(std::size_t(no) - 1);
    return {.no = no,
            .team = human.team.no,
            .id = human.id,
            .isHero = human.isHero(),
            .slot = human.index,
            .hp = healthOf(human),
            .maxHp = human.getMaxHp(),
            .tra = human.attributes().tra,
            .soldierType = human.isHero() ? 0 : static_cast<const BattleSoldier&>(human).getType(),
            .removed = human.invalid};
}

std::uint64_t BattleBase::stateHash() const {
    if (!options_.keepsHash) throw std::logic_error("this battle keeps no hash");
    return hash_;
}

// --- What is not recorded

void BattleBase::setSwitches(const Switches& switches) { fight_->switches = switches; }
TeamNo BattleBase::addWall(const WallOrder& order) { return placeWall(*fight_, order); }
TeamNo BattleBase::addMonster(const MonsterOrder& order) { return placeMonster(*fight_, order); }

void BattleBase::debugActiveSkill(bool enemy, std::string_view heroId, int skillNumber) {
    BattleTeam* team = debugTeam(*fight_, enemy, heroId);
    // Skill numbers count from 1, and a team whose hero is gone has nobody to use the skill.
    if (!team || !team->slots.hero() || skillNumber < 1 || skillNumber > HeroInfo::skillSlots) return;
    useActiveSkill(*team, team->slots.hero()->skill(skillNumber));
}

void BattleBase::debugEnemyUltimate() {
    if (BattleTeam* team = debugTeam(*fight_, true); team && team->slots.hero()) enemyUseSkill(*team);
}

void BattleBase::debugBuff(std::string_view buffId) {
    BattleTeam* team = debugTeam(*fight_, false);
    if (!team) return;
    if (const BuffInfo* buff = tables_->getBuffInfoById(buffId))
        team->buffs.addBuff(*buff, false);
    else
        logUnknownBuff(buffId);
}

void BattleBase::removeReferenceView() {
    // Sets marks and erases nothing, so the numbers still lead to their teams and figures, and
    // `teams` reports them as removed.
    for (const auto& member : fight_->teams) member->invalid = true;
    for (const auto& human : fight_->figures) human->invalid = true;
}

}  // namespace battle
