/*
 * Condenses the state of a battle into one number, so that two runs can be compared frame by
 * frame. `hashOf` feeds the frame, field, teams, figures, timer lists and statistics to a
 * `Hasher`, whose overloads break each part down to plain values and mix these in one at a time.
 * The order of the parts counts: moving, adding or leaving out a value changes the hash, so both
 * sides of a comparison must run the same code.
 */
#include "battle/fight/StateHash.h"

#include "battle/fight/Fight.h"
#include "battle/tables/Buffs.h"
#include "battle/tables/Skills.h"
#include "battle/teams/BattleTeam.h"
#include "battle/teams/BattleWall.h"

#include <bit>
#include <cmath>
#include <ranges>

namespace battle {
namespace {

// Overloads call back into `operator()` for their members, so nested structures unfold until only
// integers, enums, characters and doubles are left. A new kind of member needs an `add` of its own
// unless one of these fits.
class Hasher {
public:
    explicit Hasher(std::uint64_t start) : value_(start) {}
    std::uint64_t value() const { return value_; }

    template <class... Parts>
    void operator()(const Parts&... parts) {
        (add(parts), ...);
    }

private:
    void mix(std::uint64_t bits) {
        // The 1 makes zeros count: without it, a zero mixed into a value of 0 would leave no
        // trace. Unsigned overflow simply wraps.
        value_ = (value_ + bits + 1) * 0x9E3779B97F4A7C15;
        // Multiplication carries changes only upwards, so this brings the high bits back into the
        // low ones.
        value_ ^= value_ >> 32;
    }

    // --- Plain values and containers

    template <class Whole>
    requires std::is_integral_v<Whole> || std::is_enum_v<Whole>
    void add(Whole value) { mix(static_cast<std::uint64_t>(value)); }
    /// Compilers and processors don't agree on the bits of a NaN.
    void add(double value) {
        mix(std::isnan(value) ? ~std::uint64_t{} : std::bit_cast<std::uint64_t>(value));
    }
    /// Whether `char` has a sign differs between phones and servers.
    void add(char letter) { mix(static_cast<unsigned char>(letter)); }
    template <class Value>
    void add(const std::optional<Value>& value) {
        // Tells an empty optional from one that holds 0: the first mixes in 0, the second 1 and
        // then 0.
        add(value.has_value());
        if (value) add(*value);
    }
    template <std::ranges::sized_range List>
    void add(const List& list) {
        // The length marks the border between lists, so that {1}, {2, 3} and {1, 2}, {3} come out
        // different.
        add(std::ranges::size(list));
        for (const auto& entry : list) add(entry);
    }
    // Goes by number, since addresses differ from run to run. Numbers start at 1, which leaves 0
    // for null.
    void add(const LogicBase* named) { add(named ? named->no : 0); }
    // Unlike the overload above, this one needs a skill to be there.
    void add(const SkillInfo* skill) { (*this)(skill->skid, skill->lv); }
    void add(Cell cell) { (*this)(cell.x, cell.y); }
    void add(const Bonuses& bonuses) {
        for (const Bonuses::Field& field : Bonuses::fields) add(bonuses.*field.second);
    }

    // --- Field, teams and figures

    void add(const AttackingPair& pair) { (*this)(pair.attacker, pair.target); }
    void add(const Field& field) {
        (*this)(field.grid.columns(), field.rows, field.selfArmy, field.enemyArmy, field.attacking_teams);
    }
    void add(const std::unique_ptr<TeamBase>& team) {
        const Shape& shape = team->getOldStruct();
        (*this)(team->invalid, team->removeTag, team->point, team->getDirection(), shape.occupied,
                shape.firstRow);
        // A wall has no formation, buffs or state to add, only its hit points. The cast relies on
        // `kind` matching the real type.
        if (team->kind == TeamKind::Wall) return add(static_cast<const BattleWall&>(*team).hp());
        add(*team->asTeam());
    }
    void add(const BattleTeam& team) {
        const TeamBuffs::Counters& counters = team.buffs.counters();
        (*this)(team.state(), team.structChange, team.moveLeftTime(), team.changeRow(), team.destination,
                team.isUsingSkill(), team.slots.getFormation(), team.heroBuff, team.soldierBuff,
                team.absorbHurtNum, counters.noMoving, counters.noAttacking, counters.noAction,
                counters.noskill, counters.inbuff, counters.nonPh, counters.nonMh, counters.buffState);
    }
    void add(const std::unique_ptr<BattleHuman>& figure) {
        (*this)(figure->invalid, figure->index, figure->covering, figure->getHp(), figure->getMaxHp(),
                figure->attackInterval());
        if (const BattleHero* hero = figure->asHero()) (*this)(hero->getAnger(), hero->atkIndex());
    }

    // --- The timer

    template <class Job>
    void add(const TimerList<Job>& list) {
        // Entries that are no longer live are skipped, so the hash doesn't depend on when the list
        // clears them out.
        for (const auto& entry : list.entries())
            if (entry.isLive()) (*this)(entry.owner, entry.time, entry.times, entry.job);
        // Closes the list in place of a length, which would have to leave out the dead entries.
        mix(0);
    }
    void add(const DelayedAction& action) {
        // Position in the variant tells the kinds of action apart, so reordering the alternatives
        // changes the hashes. Kinds without a line below add nothing more than this and the
        // entry's owner and times.
        add(action.index());
        if (const auto* hit = std::get_if<job::HitLands>(&action)) (*this)(hit->attacker, hit->hurt);
        if (const auto* walk = std::get_if<job::WalkEnds>(&action)) add(walk->slot);
    }
    void add(const AimedSkill& aimed) { (*this)(aimed.caster, aimed.skill, aimed.own, aimed.enemies); }
    void add(const RunningBuff& running) { (*this)(running.buff->buff_id, running.heroOnly); }

    // --- Statistics

    void add(const RecordedCast& cast) { (*this)(cast.teamId, cast.frameIndex, cast.automatic); }
    void add(const TeamStatistics& team) {
        (*this)(team.soldierDead, team.heroDead, team.output, team.soldier, team.residualHP,
                team.residualAnger);
    }

    std::uint64_t value_;
};

}  // namespace

std::uint64_t hashOf(const Fight& fight, std::uint64_t before) {
    // Starting from an earlier hash chains the frames: once two runs differ, their later hashes
    // carry the difference on.
    Hasher hash(before);
    hash(fight.frameIndex, fight.loopTime, fight.battleLeftTime, fight.field, fight.teams, fight.figures);
    hash(fight.timer.funcs, fight.timer.shakeSkillFuncs, fight.timer.buffFuncs, fight.timer.skillFuncs);
    const Statistics& statistics = fight.statistics;
    hash(statistics.winner, statistics.seed, statistics.replay, statistics.sides);
    return hash.value();
}

}  // namespace battle
