#pragma once

#include "battle/Point.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class Data;
class Reading;

namespace battle {

/// Seconds that one picture of any animation is shown.
inline constexpr double G_ANIMATION_FRAME = 1.0 / 24;
inline constexpr double G_HUMAN_ANIMATION_FRAME = G_ANIMATION_FRAME;
inline constexpr double G_HUMAN_SKILL_ANIMATION_FRAME = G_ANIMATION_FRAME;

/// An animation consists of the pictures "ID_1.png" to "ID_num.png".
struct FrameRow {
    int num = 0;
    Point ap{0.5, 0.5};  ///< the anchor of its sprite in a skill script
};
bool readValue(FrameRow& row, const Data& data, Reading& reading);

/// The flying effect of a hero's normal attack: a row of `AttackAnimationConfig`.
struct AttackAnimation {
    std::string flying;
    double speed = 0;  ///< pixels a second
    std::string hit;   ///< played once at the target; may be empty
};
bool readValue(AttackAnimation& attack, const Data& data, Reading& reading);

/// One way to fall: an animation and the order of its pictures.
struct SplitState {
    std::string name;
    std::vector<int> order;
};
struct SplitStates {
    std::vector<SplitState> fall;
};
bool readValue(SplitStates& states, const Data& data, Reading& reading);

/// The fields of a step that its `turn` can replace.
struct StepPose {
    std::optional<std::string> id;  ///< the animation; a step without one shows nothing
    std::optional<double> rotation, deltax, deltay, bezierY, scaleX;
    std::optional<Point> startPos;  ///< where a flight starts, from the target's point
};
bool readValue(StepPose& pose, const Data& data, Reading& reading);

struct ScriptStep : StepPose {
    enum class Action : std::uint8_t { None, Move, MoveBezier };
    enum class Pos : std::uint8_t { Self, Target };
    static constexpr double usualBezierY = 400;

    std::optional<double> next;         ///< frames until the next step starts
    std::optional<double> hit_trigger;  ///< frames until the skill hits
    std::optional<double> delay;        ///< seconds that a step without `id` waits
    Pos pos = Pos::Self;
    Action action = Action::None;
    std::optional<double> speed;  ///< pixels a second, above 0
    bool straight = false;        ///< a rotated flight keeps to the line of its rotation
    int repeatTimes = 1;
    int layer = 0;  ///< 0 is under the figures
    double scale = 1;
    std::string sound;
    bool disableSound = false;
    std::optional<StepPose> turn;  ///< for a caster who faces front
};
bool readValue(ScriptStep& step, const Data& data, Reading& reading);

/// Steps that play beside the main ones, for the eye only.
struct SubScript {
    std::optional<double> delay;    ///< seconds after the release
    std::vector<ScriptStep> steps;  ///< the first is a placeholder
};

/// The effects of a skill, and by the same numbers its timing: a row of `SkillAnimationConfig`.
struct SkillScript {
    std::vector<ScriptStep> steps;  ///< the first is the lead-in and is never played
    std::vector<SubScript> subScripts;
    bool targetsFall = false;  ///< `physics` is "fall"

    /// Seconds from the start of the skill to its release.
    double leadIn() const;
    /// Seconds from the start of a step, counted from 1, until the hit. From step 2 it is the hit delay.
    double playingTime(int startStep, Point from, Point to) const;
};
bool readValue(SkillScript& script, const Data& data, Reading& reading);

}  // namespace battle
