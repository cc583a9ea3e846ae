#pragma once

#include "battle/BattleEnums.h"
#include "battle/tables/Animations.h"
#include "engine/nodes/Sprite.h"

/// A skill on its way from its caster to one of its targets.
struct SkillFlight {
    Vec2 selfPos, targetPos;
    battle::TEAM_DIRECTION dir{};  ///< of the caster
    std::string heroId;
    int type = 0;  ///< 1 and 2 are the loop skills, 3 is the ultimate

    /// The hero's sound for a part of this skill: "MH4_3_hit.mp3".
    std::string voice(std::string_view part) const;
};

/// Plays one step of a skill's script, in place or in flight, and removes itself at its end.
class AnimationBase : public Sprite {
public:
    /// The step must have an `id`. Only the steps of the main track speak with the hero's voice.
    AnimationBase(const battle::ScriptStep& step, const SkillFlight& flight, bool isMainTrack);

    /// Seconds until the next step may start.
    float getDuration() const { return duration_; }

private:
    /// Answers where the flight ends.
    Vec2 fly(const battle::ScriptStep& step, const battle::StepPose& pose, Vec2 from, Vec2 to, bool isTurned);

    float duration_ = 0;
};
