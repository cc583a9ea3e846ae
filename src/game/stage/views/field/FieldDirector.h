/*
 * Declares the step between a battle's events and the views that show them. `show` takes any
 * event, and the private `on` overloads take one event type each. They fall into three groups by
 * their first parameter: a bare team number, a `Team` with its view, or a `Figure` with his view
 * and his team. An event that needs a view therefore cannot reach its overload until that view has
 * been found.
 */
#pragma once

#include "battle/BattleEvents.h"
#include "engine/Geometry.h"

class BattleEffectView;
class BattleHumanView;
class BattleTeamView;
class FieldRoster;
struct DropBlood;
namespace battle {
class BattleBase;
}

/// Turns a battle's events into what its views do and what is heard, as far as the player's switches allow.
class FieldDirector {
public:
    FieldDirector(const battle::BattleBase& battle, FieldRoster& roster, BattleEffectView& effects)
        : battle_(battle), roster_(roster), effects_(effects) {}

    void show(const battle::BattleEvent& event);
    /// The caster's pose and cry.
    void showUltimate(battle::TeamNo team, double playingTime);

private:
    // The view is a reference, so this can only be built once the view is known to exist.
    // `FieldRoster::team` gives null for a team that is gone or of another kind.
    struct Team {
        battle::TeamNo no;
        BattleTeamView& view;
    };
    // Carries the whole `Team`, so a figure's handler reaches both views without a second lookup.
    struct Figure {
        battle::FigureNo no;
        BattleHumanView& view;
        Team team;
    };

    // --- These need no view of their team
    void on(battle::TeamNo, const battle::event::AttackersCounted& count);
    void on(battle::TeamNo team, const battle::event::TeamEntered& entry);
    void on(battle::TeamNo team, const battle::event::TeamRemoved&);
    void on(battle::TeamNo team, const battle::event::WallHurt& hurt);
    void on(battle::TeamNo team, const battle::event::UltimateBegun& ultimate);
    void on(battle::TeamNo team, const battle::event::SkillFlies& skill);
    void on(battle::TeamNo, const battle::event::SkillHit& hit);

    void on(const Team& team, const battle::event::TeamMoved& move);
    void on(const Team& team, const battle::event::TeamTurned& turn);
    void on(const Team& team, const battle::event::RowChanged& row);
    void on(const Team& team, const battle::event::Immune&);
    void on(const Team& team, const battle::event::Absorbed& absorbed);
    void on(const Team& team, const battle::event::BuffAdded& buff);
    void on(const Team& team, const battle::event::BuffEnded& buff);
    void on(const Team& team, const battle::event::UsingSkill&);

    void on(const Figure& figure, const battle::event::StateGiven& given);
    void on(const Figure& figure, const battle::event::SlotTaken& taken);
    void on(const Figure& figure, const battle::event::WalkBegun& walk);
    void on(const Figure& figure, const battle::event::WalkEnded&);
    void on(const Figure& figure, const battle::event::Frozen& frozen);
    void on(const Figure& figure, const battle::event::Struck& strike);
    void on(const Figure& figure, const battle::event::ShotLoosed& shot);
    void on(const Figure& figure, const battle::event::Hurt& hurt);
    void on(const Figure& figure, const battle::event::Healed& heal);
    void on(const Figure& figure, const battle::event::Died&);

    void showDropBlood(const DropBlood& drop);
    Vec2 chestOf(const Figure& figure) const;

    // None of the three is owned, so each must outlive the director. The battle is const, so
    // handlers can read it but not steer it through this reference.
    const battle::BattleBase& battle_;
    FieldRoster& roster_;
    BattleEffectView& effects_;
};
