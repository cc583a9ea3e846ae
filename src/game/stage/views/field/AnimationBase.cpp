/*
 * Turns one step of a skill script into a sprite that plays its frames, sounds and movement and
 * then removes itself. The constructor settles the pose first, since place, rotation, scale and
 * flight all follow from it. A step with an action and a speed goes through `fly`, which may shift
 * the end point; the others play where they stand. The time until the next step is worked out
 * last, because it may need that shifted end.
 */
#include "game/stage/views/field/AnimationBase.h"

#include "base/Log.h"
#include "base/Text.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/views/field/Arc.h"
#include "game/stage/views/field/FieldKit.h"
#include "ui/effects/AnimationManager.h"

#include <numbers>

using battle::ScriptStep;
using battle::StepPose;

namespace {

/// The step's pose with what its `turn` replaces.
StepPose turned(StepPose pose, const StepPose& turn) {
    // Only fields that the turn sets replace those of the pose; the rest keep the step's values.
    if (turn.id) pose.id = turn.id;
    if (turn.startPos) pose.startPos = turn.startPos;
    for (const auto field :
         {&StepPose::rotation, &StepPose::deltax, &StepPose::deltay, &StepPose::bezierY, &StepPose::scaleX})
        if (turn.*field) pose.*field = turn.*field;
    return pose;
}

// On the main track the id of the step picks the hero's voice: one that contains "tra" plays the
// "tra" sound. The `break` keeps it to one voice, with "hit" tried first. A sound named by the
// step itself comes on top, on either track.
void playSounds(const ScriptStep& step, const SkillFlight& flight, bool isMainTrack) {
    if (step.disableSound) return;
    for (const char* part : {"hit", "tra", "atk"}) {
        if (!isMainTrack || step.id->find(part) == std::string::npos) continue;
        gBattleMusicMgr->playEffectLimited(BattleSound::ultimate, flight.voice(part), {.type = flight.type});
        break;
    }
    if (!step.sound.empty())
        gBattleMusicMgr->playEffectLimited(BattleSound::ultimate2, step.sound, {.type = flight.type});
}

float secondsInPlace(const ScriptStep& step) {
    if (const auto row = gConfig->getFrameNumById(*step.id))
        return float(row->num * battle::G_ANIMATION_FRAME * step.repeatTimes);
    // With a duration of 0 the track goes on to its next step without waiting.
    log::warn("con not find animation ", *step.id);
    return 0;
}

}  // namespace

std::string SkillFlight::voice(std::string_view part) const {
    return text::of('M', heroId, '_', type, '_', part, ".mp3");
}

AnimationBase::AnimationBase(const ScriptStep& step, const SkillFlight& flight, bool isMainTrack)
    : Sprite(Picture()) {
    const bool turns = flight.dir == battle::TEAM_DIRECTION::FRONT && step.turn;
    const StepPose pose = turns ? turned(step, *step.turn) : StepPose(step);
    playSounds(step, flight, isMainTrack);

    // The shift goes to both ends, so it moves the flight sideways without changing its direction
    // or length.
    const Vec2 shift = toVec2({pose.deltax.value_or(0), pose.deltay.value_or(0)});
    const Vec2 from = flight.selfPos + shift;
    Vec2 to = flight.targetPos + shift;
    setName(*pose.id);
    setAnchor(toVec2(gConfig->getFrameNumById(*pose.id).value_or(battle::FrameRow()).ap));
    // `startPos` is an offset from the target, not from the caster, and outranks the step's own
    // choice of place.
    setPosition(pose.startPos                         ? to + toVec2(*pose.startPos)
                : step.pos == ScriptStep::Pos::Target ? to
                                                      : from);
    setRotation(float(pose.rotation.value_or(0)));
    // `scaleX` works on the width alone, on top of the common scale: -1 with a scale of 2 gives
    // (-2, 2), a mirrored picture of double size.
    setScale(toVec2({pose.scaleX.value_or(1) * step.scale, step.scale}));

    const auto animation = gAnimation->getAnimation(*pose.id);
    const bool flies = step.action != ScriptStep::Action::None && step.speed;
    if (flies) {
        to = fly(step, pose, from, to, turns && step.turn->rotation);
        // This loop has no end of its own; the sprite goes when the flight started in `fly`
        // removes it.
        if (!animation->frames.empty()) run(act::forever(act::play(animation)));
    } else {
        run(act::sequence({act::repeat(step.repeatTimes, act::play(animation)), act::remove()}));
    }

    // A `next` in the script, counted in frames, outranks the real running time, so the following
    // step may start while this sprite is still on its way.
    if (step.next)
        duration_ = float(*step.next * battle::G_ANIMATION_FRAME);
    else if (flies)
        duration_ = length(step.startPos ? toVec2(*step.startPos) : to - from) / float(*step.speed);
    else
        duration_ = secondsInPlace(step);
}

Vec2 AnimationBase::fly(const ScriptStep& step, const StepPose& pose, Vec2 from, Vec2 to, bool isTurned) {
    const auto speed = float(*step.speed);
    if (step.action == ScriptStep::Action::MoveBezier) {
        // The curve peaks halfway between the ends, at a height measured from the start: from (0,
        // 0) to (200, 40) with a `bezierY` of 150 it is (100, 150).
        const Vec2 peak{(from.x + to.x) / 2, from.y + float(pose.bezierY.value_or(ScriptStep::usualBezierY))};
        const float seconds = length(to - from) / speed;
        // A picture that the script neither turns nor mirrors would fly tail first to the left.
        const bool followsCurve = !pose.rotation && !pose.scaleX;
        setFlipped(followsCurve && to.x < from.x, false);
        run(act::sequence({followsCurve ? flyArc(seconds, position(), from, peak, to)
                                        : act::bezierTo(seconds, from, peak, to),
                           act::remove()}));
        return to;
    }
    // The sprite was placed at the target plus `startPos`, so the length of that offset is the way
    // it has to go.
    const float distance = length(pose.startPos ? toVec2(*pose.startPos) : to - from);
    if (step.straight && pose.rotation) {
        // The slant of the lanes, in degrees, for a caster who faces back and for one who faces front
        constexpr double lane = -30, turnedLane = 150;
        // Bends the end point by as much as the picture is turned off its lane. With a rotation of
        // -40 this is -30 + 40 = 10 degrees, so over a distance of 500 the end rises by 500 *
        // tan(10°), about 88.
        const double offLane = isTurned ? *pose.rotation - turnedLane : lane - *pose.rotation;
        to.y += distance * float(std::tan(offLane * std::numbers::pi / 180));
    }
    run(act::sequence({act::moveTo(distance / speed, to), act::remove()}));
    return to;
}
