#pragma once

#include "battle/BattleEvents.h"
#include "battle/BattleInfo.h"
#include "battle/BattleInputs.h"
#include "battle/Statistics.h"

#include <memory>

namespace battle {

class BattleTables;
struct Fight;

struct BattleOptions {
    bool isReplay = false;   ///< it makes the record's casts and takes none by hand
    bool keepsHash = false;  ///< for `stateHash`; makes frames several times slower
};

/// One battle. The same record, tables and inputs give the same course on every machine, whoever listens.
/// Battles share nothing but their constant tables, so any number can run side by side.
///
///     BattleBase rerun(tables, record, {.isReplay = true});
///     rerun.runToEnd();
///     if (rerun.skippedCasts().empty()) pay(*rerun.statistics().winner);
///
/// A stage builds its views from `teams()`, sets itself as the listener and, every `frameTime` seconds:
///
///     if (const auto cast = battle.replayCast()) return showLeadIn(*cast);
///     battle.mainLoop();
class BattleBase {
public:
    /// The teams stand at their start cells, before frame 1. Throws for a record that no reader would pass.
    BattleBase(std::shared_ptr<const BattleTables> tables, BattleRecord record, BattleOptions options = {});
    ~BattleBase();

    /// Null for none. The listener must be taken out before it goes.
    void setListener(BattleListener* listener);

    // --- Frames

    /// Runs one frame, unless the battle is paused or over. Before it, a replay makes the casts that are due,
    /// and all waiting casts are released in the order of their taps.
    void mainLoop();
    /// Runs all remaining frames, paused or not.
    void runToEnd();
    void setPause(bool paused) { paused_ = paused; }
    bool isPaused() const { return paused_; }
    /// The player wants to skip the rest: frames run in spite of a pause.
    void setPressFastPass(bool pressed) { pressFastPass_ = pressed; }
    bool isFastPass() const { return pressFastPass_; }

    // --- The player's inputs, between frames only. Both are recorded in the statistics.

    /// Casts the ultimate of the player's team with this `TeamInfo::teamId`.
    Cast cast(std::string_view teamId);
    /// The switch of automatic battle: every ready team of the player's casts its ultimate by itself, once.
    void autoBattle();

    // --- Replays

    /// Makes the recorded casts that are due before the next frame, up to and including the next one by hand,
    /// which it answers. Nothing when no more of those are due, and outside a replay.
    std::optional<Cast> replayCast();
    /// In the order in which they were met. The list is complete at the end.
    const std::vector<SkippedCast>& skippedCasts() const { return skipped_; }

    // --- Questions. None changes anything.

    const BattleRecord& record() const { return record_; }
    const BattleTables& tables() const { return *tables_; }
    bool isReplay() const { return options_.isReplay; }
    /// In arena and boss battles the player's teams cast their ultimates by themselves.
    bool isArena() const;
    /// The last frame that has run.
    int frameIndex() const;
    /// True from the state step that finds a side gone or the time over.
    bool checkEnd() const;
    const Statistics& statistics() const;
    /// The casts so far: as a record's `replay` they give this battle again.
    const std::vector<RecordedCast>& getReplayData() const { return statistics().replay; }
    UIInfo getUIInfo() const;
    /// All that were ever made, removed ones too, by their numbers: camp 1, camp 2, then walls and monsters.
    std::vector<TeamInfo> teams() const;
    /// Both throw for a number that this battle has not given out.
    TeamInfo team(TeamNo no) const;
    FigureInfo figure(FigureNo no) const;
    /// Covers all that decides the course, as it stood after each frame so far. Throws without `keepsHash`.
    std::uint64_t stateHash() const;

    // --- Between frames, and not recorded: a battle that has had any of these doesn't rerun from its record.

    void setSwitches(const Switches& switches);
    /// 0 when the row doesn't exist, the cells are taken, the side is full or the hero has no row.
    TeamNo addWall(const WallOrder& order);
    TeamNo addMonster(const MonsterOrder& order);
    /// The last team of that side with this hero, else its first, uses the skill "sk1" to "sk4".
    void debugActiveSkill(bool enemy, std::string_view heroId, int skillNumber);
    /// The first enemy team casts its ultimate, whatever its anger.
    void debugEnemyUltimate();
    /// The player's first team gets this buff.
    void debugBuff(std::string_view buffId);
    /// Marks all teams and figures as gone, so that the timer drops what waits for them.
    void removeReferenceView();

protected:
    Fight& fight() { return *fight_; }

private:
    Cast take(const RecordedCast& input);
    void advance();

    std::shared_ptr<const BattleTables> tables_;
    const BattleRecord record_;
    const BattleOptions options_;
    std::unique_ptr<Fight> fight_;
    bool paused_ = false, pressFastPass_ = false;
    /// The record's casts that a replay has yet to make, the next one last.
    std::vector<const RecordedCast*> toReplay_;
    std::vector<SkippedCast> skipped_;
    std::uint64_t hash_ = 0;
};

}  // namespace battle
