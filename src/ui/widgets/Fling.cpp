/*
 * Turns a quick swipe into a glide: `after` starts or refuses it, and `step` is called frame by
 * frame until the speed is used up.
 */
#include "ui/widgets/Fling.h"

#include <algorithm>

std::optional<Fling> Fling::after(const Swipe& swipe, float screenWidth, std::string_view system) {
    constexpr float fastest = 2500;
    const double longestRest = system == "ios" ? 0.028 : system == "android" ? 0.06 : 0.04;

    float way = length(swipe.way);
    if (way == 0 || swipe.duration >= time || swipe.rested >= longestRest) return {};
    const Vec2 direction = swipe.way * (1 / way);
    if (way > screenWidth * 0.67f)
        way = screenWidth;
    else if (way > 60)
        way *= 1.5f;
    // On a screen 960 wide, 300 points become 450 and thus 2250 a second, too slow; 400 become 600
    // and thus 3000, which glides.
    const float speed = way / time;
    if (speed <= fastest) return {};
    return Fling(direction, std::min(speed, screenWidth));
}

Vec2 Fling::step(float seconds) {
    const Vec2 way = direction_ * (speed_ * seconds);
    // Full speed lasts for the first 0.05 s, then it falls evenly to zero within 0.15 s.
    if (passed_ > time - slowingTime) speed_ -= slowing_ * seconds;
    passed_ += seconds;
    return way;
}
