/*
 * Reads the animation tables and works out the timing of skills from their scripts. The `fieldsOf`
 * lists tie names in the data to members, and the `readValue` functions use them and add the
 * checks that a list can't express. `leadIn` and `playingTime` then turn frames, delays and
 * distances into seconds, and rely on those checks, above all on a speed above 0.
 */
#include "battle/tables/Animations.h"

#include "base/OwnFields.h"
#include "base/Text.h"

#include <algorithm>

using battle::FrameRow;
using battle::Point;
using battle::ScriptStep;
using battle::SplitState;
using battle::SplitStates;
using battle::StepPose;
using battle::SubScript;

namespace {

// Holds the named fields of a script while it is read. They can't go straight into `SkillScript`,
// which keeps `physics` as a flag and takes its sub-scripts from numbered keys.
struct ScriptFields {
    std::vector<ScriptStep> steps;
    std::string physics;
};

}  // namespace

template <>
Fields<Point> fieldsOf() {
    return {{"x", &Point::x, required}, {"y", &Point::y, required}};
}

template <>
Fields<FrameRow> fieldsOf() {
    // Without `ap` the anchor stays at the middle, 0.5 by 0.5.
    return {{"num", &FrameRow::num, required}, {"ap", &FrameRow::ap}};
}

template <>
Fields<SplitState> fieldsOf() {
    return {{"name", &SplitState::name, required}, {"order", &SplitState::order, required}};
}

template <>
Fields<SplitStates> fieldsOf() {
    return {{"fall", &SplitStates::fall}};
}

template <>
Choices<ScriptStep::Action> choicesOf() {
    // `None` has no text: it is what a step without an `action` keeps.
    return {{"move", ScriptStep::Action::Move}, {"move_bezier", ScriptStep::Action::MoveBezier}};
}

template <>
Fields<StepPose> fieldsOf() {
    return {
        {"id", &StepPose::id},
        {"rotation", &StepPose::rotation},
        {"deltax", &StepPose::deltax},
        {"deltay", &StepPose::deltay},
        {"bezierY", &StepPose::bezierY},
        {"scaleX", &StepPose::scaleX},
        {"startPos", &StepPose::startPos},
    };
}

template <>
Fields<ScriptStep> fieldsOf() {
    // The inherited fields are in the list of `StepPose`, and `pos` is read by hand in
    // `readValue`, so a new field belongs in just one of these places.
    return {
        {"next", &ScriptStep::next},
        {"hit_trigger", &ScriptStep::hit_trigger},
        {"delay", &ScriptStep::delay},
        {"action", &ScriptStep::action},
        {"speed", &ScriptStep::speed},
        {"straight", &ScriptStep::straight},
        {"repeatTimes", &ScriptStep::repeatTimes},
        {"layer", &ScriptStep::layer},
        {"scale", &ScriptStep::scale},
        {"sound", &ScriptStep::sound},
        {"disableSound", &ScriptStep::disableSound},
        {"turn", &ScriptStep::turn},
    };
}

namespace battle {

// A script may hold fields that have no effect, such as `force`: the readers pass over them.
bool readValue(StepPose& pose, const Data& data, Reading& reading) {
    return readOwnFields(pose, data, reading);
}

bool readValue(ScriptStep& step, const Data& data, Reading& reading) {
    // Both halves come from the same map: first the fields shared with `turn`, then those of the
    // step itself.
    if (!readOwnFields<StepPose>(step, data, reading) || !readOwnFields(step, data, reading)) return false;
    // Any other text, or none, leaves `Self`.
    if (data["pos"].text() == "target") step.pos = ScriptStep::Pos::Target;
    const Reading::Step place(reading, "speed");
    // An absent speed passes as 1 but stays absent. A speed of 0 must be refused, since
    // `playingTime` divides by it.
    return step.speed.value_or(1) > 0 || reading.problem("not above 0");
}

}  // namespace battle

template <>
Fields<SubScript> fieldsOf() {
    return {{"delay", &SubScript::delay}, {"steps", &SubScript::steps, required}};
}

template <>
Fields<ScriptFields> fieldsOf() {
    return {{"steps", &ScriptFields::steps, required}, {"physics", &ScriptFields::physics}};
}

namespace battle {

bool readValue(FrameRow& row, const Data& data, Reading& reading) {
    if (!readFields(data, reading, row)) return false;
    const Reading::Step step(reading, "num");
    return row.num > 0 || reading.problem("not above 0");
}

bool readValue(SplitStates& states, const Data& data, Reading& reading) {
    return readFields(data, reading, states);
}

bool readValue(AttackAnimation& attack, const Data& data, Reading& reading) {
    std::vector<ScriptStep> steps;
    if (!readValue(steps, data, reading)) return false;
    // Step 1 gives the flying picture and its speed, step 2 the one at the target. With a single
    // step `hit` stays empty, and later steps are ignored.
    if (steps.empty() || !steps[0].id || !steps[0].speed)
        return reading.problem("the first step lacks its id or speed");
    attack = {*steps[0].id, *steps[0].speed, steps.size() > 1 ? steps[1].id.value_or("") : ""};
    return true;
}

bool readValue(SkillScript& script, const Data& data, Reading& reading) {
    constexpr int lastSubScript = 50;
    ScriptFields fields;
    if (!readOwnFields(fields, data, reading)) return false;
    if (fields.steps.empty() || !fields.steps[0].next)
        return reading.problem("the first step lacks its next");
    // Assigns a whole new script, so sub-scripts from an earlier reading don't survive.
    script = {.steps = std::move(fields.steps), .targetsFall = fields.physics == "fall"};
    for (int number = 2; number <= lastSubScript; ++number) {
        const std::string key = text::of(number);
        // The keys must follow each other from "2": with "2", "3" and "5" the last is not read.
        if (!data.has(key)) break;
        const Reading::Step step(reading, key);
        if (!readValue(script.subScripts.emplace_back(), data[key], reading)) return false;
    }
    return true;
}

double SkillScript::leadIn() const {
    // A `next` of 12 frames gives 12 / 24 = 0.5 seconds.
    return steps.empty() ? 0 : steps[0].next.value_or(0) * G_HUMAN_SKILL_ANIMATION_FRAME;
}

// Adds up the steps until one has a `hit_trigger`. From step 2, a flight of 300 pixels at speed
// 600 takes 0.5 seconds, and a `hit_trigger` of 6 in step 3 adds 6 / 24 = 0.25, so the hit comes
// after 0.75. Only the first ten steps count; if none of them has a trigger, the result is their
// plain sum.
double SkillScript::playingTime(int startStep, Point from, Point to) const {
    constexpr int lastTimedStep = 10;
    double total = 0;
    for (int number = std::max(startStep, 1); number <= std::min(int(steps.size()), lastTimedStep);
         ++number) {
        const ScriptStep& step = steps[number - 1];
        // Leaves before the step's own `next` or flight is added, as the trigger counts from the
        // start of its step.
        if (step.hit_trigger) return total + *step.hit_trigger * G_ANIMATION_FRAME;
        // The order of these cases matters. A flight with both a speed and a `next` is timed by
        // its distance, not its frames, and `delay` is already in seconds while `next` is in
        // frames.
        if (!step.id && !step.next)
            total += step.delay.value_or(0);
        else if (step.action != ScriptStep::Action::None && step.speed)
            // The game server, too, takes `startPos` for a point of the map here, though it is an offset.
            total += getDistanceByPoints(step.startPos.value_or(from), to) / *step.speed;
        else if (step.next)
            total += *step.next * G_ANIMATION_FRAME * step.repeatTimes;
    }
    return total;
}

}  // namespace battle
