#pragma once

// What happens in a battle, told in order while it happens. An event holds the values of its moment and
// points only into the tables, so a stage may keep the events of a frame and show them afterwards.

#include "battle/BattleEnums.h"

#include <variant>

namespace battle {

struct BuffInfo;
struct SkillInfo;

/// What the bar above a battle shows.
struct UIInfo {
    double ownHp = 0, enemyHp = 0;  ///< of the heroes on the field
    int time = 0;                   ///< seconds left
};

namespace event {

// --- Of the whole battle: `team` and `figure` are 0

/// In the first frame and in every 33rd.
struct ClockTicked {
    UIInfo info;
};
/// In every state step: how many teams are attacking.
struct AttackersCounted {
    int teams = 0;
};
struct BattleEnded {
    int winner = 0;  ///< a camp
};

// --- Of a team: `figure` is 0

/// A wall or a monster has been placed. The camps' teams are there before anybody listens.
struct TeamEntered {
    double lifetime = 0;  ///< seconds
};
/// The team stands on the next cell from now on, and moves again after `pace` state steps.
struct TeamMoved {
    Cell to;
    double pace = 0;
};
/// With all its figures.
struct TeamTurned {
    TEAM_DIRECTION direction{};
};
/// The team sets out for another row with all its figures, or has arrived (`None`).
struct RowChanged {
    RowChange change{};
};
/// The team has begun to fight another; a wall doesn't count.
struct TeamMet {
    TeamNo target = 0;
};
struct TeamRemoved {};
struct WallHurt {
    double amount = 0, hp = 0, maxHp = 0;  ///< `hp` is what is left: 0 or less when the wall falls
};
/// A hit did nothing.
struct Immune {};
struct Absorbed {
    bool shieldIsGone = false;
};
struct BuffAdded {
    const BuffInfo* buff = nullptr;
    bool heroOnly = false;
};
struct BuffEnded {
    const BuffInfo* buff = nullptr;
    bool heroOnly = false;
    bool wasLast = false;  ///< no other stack of it is left
};
/// At the start, every tick and the end of a buff that forbids skills.
struct SilenceChanged {
    bool unable = false;
    double duration = 0;  ///< of that buff, in seconds
};
/// The lead-in of an ultimate that the team casts by itself. For one cast by hand see `Cast`.
struct UltimateBegun {
    const SkillInfo* skill = nullptr;
    double playingTime = 0;  ///< seconds until it hits
};
/// After the `SkillFlies` of its targets.
struct UltimateReleased {
    const SkillInfo* skill = nullptr;
    bool byHand = false;
};
/// The team begins or stops counting as busy with its ultimate.
struct UsingSkill {
    bool isUsing = false;
};
/// A skill has been released: once for each target, those of the caster's side first. Not for passive ones.
struct SkillFlies {
    const SkillInfo* skill = nullptr;
    TeamNo target = 0;  ///< may have left the field
};
/// A skill has reached one of its opposing targets.
struct SkillHit {
    const SkillInfo* skill = nullptr;
    TeamNo target = 0;  ///< may have left the field
    bool targetFalls = false;
    bool shakesScreen = false;
};

// --- Of a figure

/// `STAND` and `RUN` replace whatever pose is playing. It also comes when the state stays the same.
struct StateGiven {
    TEAM_STATES state{};
};
/// The figure stands in this slot at once.
struct SlotTaken {
    int slot = 0;
};
/// A soldier sets out to fill a gap.
struct WalkBegun {
    int slot = 0;
    double seconds = 0;
};
/// After his `SlotTaken`.
struct WalkEnded {};
/// By stone or ice.
struct Frozen {
    bool isFrozen = false;
};
/// A normal strike starts. Its damage lands later, as `Hurt`; a wall takes it at once.
struct Struck {
    TeamNo targetTeam = 0;
    FigureNo target = 0;  ///< 0 for a wall
    int slot = 0, targetSlot = 0;
    double damage = 0;
    Outcome outcome{};
};
/// Half a second into a strike, if the figure still lives: its arrow or effect leaves.
struct ShotLoosed {
    TeamNo targetTeam = 0;
    FigureNo target = 0;  ///< 0 for a wall; may have died meanwhile
};
struct Hurt {
    double amount = 0, hp = 0, maxHp = 0;  ///< `hp` is what is left
    Outcome outcome{};
};
struct Healed {
    double amount = 0, hp = 0, maxHp = 0;
};
struct AngerChanged {
    double anger = 0;
};
struct Died {};

}  // namespace event

struct BattleEvent {
    using What =
        std::variant<event::ClockTicked, event::AttackersCounted, event::BattleEnded, event::TeamEntered,
                     event::TeamMoved, event::TeamTurned, event::RowChanged, event::TeamMet,
                     event::TeamRemoved, event::WallHurt, event::Immune, event::Absorbed, event::BuffAdded,
                     event::BuffEnded, event::SilenceChanged, event::UltimateBegun, event::UltimateReleased,
                     event::UsingSkill, event::SkillFlies, event::SkillHit, event::StateGiven,
                     event::SlotTaken, event::WalkBegun, event::WalkEnded, event::Frozen, event::Struck,
                     event::ShotLoosed, event::Hurt, event::Healed, event::AngerChanged, event::Died>;

    int frame = 0;  ///< for what an input sets off between frames, the last that has run
    TeamNo team = 0;
    FigureNo figure = 0;
    What what;

    /// Null for an event of another kind.
    template <class Kind>
    const Kind* as() const {
        return std::get_if<Kind>(&what);
    }
};

/// It may ask the battle's questions while it hears, and must give the battle no input.
class BattleListener {
public:
    virtual void hear(const BattleEvent& event) = 0;

protected:
    ~BattleListener() = default;
};

}  // namespace battle
