#include "engine/widgets/ScrollMotion.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float slowing = 0.325f;     // seconds in which a glide loses two thirds of its speed
constexpr float restingSpeed = 15;    // slower than this nobody sees a glide
constexpr float swingSeconds = 0.3f;  // the way back from beyond an end
constexpr float stiffness = 28;       // brings 200 points back to less than half a point in that time

float glided(float speed, float seconds) { return speed * slowing * (1 - std::exp(-seconds / slowing)); }

}  // namespace

ScrollMotion::ScrollMotion(float from, float speed, float lowEnd, float highEnd)
    : from_(from), speed_(speed), end_(std::clamp(from, lowEnd, highEnd)) {
    if (from != end_) {
        swing_ = swingSeconds;
        entry_ = from - end_;
        return;
    }
    if (std::abs(speed) <= restingSpeed) return;

    const float wayToEnd = (speed > 0 ? highEnd : lowEnd) - from;
    const float wholeWay = speed * slowing;
    glide_ = slowing * std::log(std::abs(speed) / restingSpeed);
    const float way = glided(speed, glide_);
    if (std::abs(way) <= std::abs(wayToEnd)) {
        end_ = from + way;
        return;
    }
    end_ = from + wayToEnd;
    glide_ = -slowing * std::log(1 - wayToEnd / wholeWay);
    entrySpeed_ = speed * std::exp(-glide_ / slowing);
    swing_ = swingSeconds;
}

float ScrollMotion::at(float seconds) const {
    if (seconds >= this->seconds()) return end_;
    if (seconds < glide_) return from_ + glided(speed_, seconds);
    // A critically damped spring: as fast as it can be without swinging to the other side.
    const float t = seconds - glide_;
    return end_ + (entry_ + (entrySpeed_ + stiffness * entry_) * t) * std::exp(-stiffness * t);
}
