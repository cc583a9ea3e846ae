/*
 * Turns a number into a node with one sprite per decimal digit, where a placing function gives
 * each sprite its position.
 */
#include "game/city/views/map/DigitImages.h"

#include "base/Text.h"
#include "engine/nodes/Sprite.h"

namespace {

/// The place of a digit, which is counted from the last one.
using Places = Vec2 (*)(int digit, int digits);

std::unique_ptr<Node> createDigits(const std::string& set, int number, Places place) {
    auto node = std::make_unique<Node>();
    node->setCascade(true, true);
    const std::string digits = std::to_string(number);
    const int count = static_cast<int>(digits.size());
    // Digit 0 is the last one, so 15 makes the picture of 5 first and then that of 1.
    for (int i = 0; i < count; ++i)
        node->make<Sprite>(text::of(set, '_', digits[static_cast<std::size_t>(count - 1 - i)], ".png"))
            .setPosition(place(i, count));
    return node;
}

}  // namespace

std::unique_ptr<Node> createNumWithPlist(const std::string& set, int number) {
    return createDigits(set, number, [](int digit, int digits) -> Vec2 {
        if (digits == 1) return {};
        // In 15 the 5 stands at x = 5 and the 1 at x = -7.
        return {5 - 12 * float(digit), 0};
    });
}

std::unique_ptr<Node> createBuildingNumWithPlist(const std::string& set, int number) {
    return createDigits(set, number, [](int digit, int digits) -> Vec2 {
        const float i = float(digit);
        if (digits == 1) return {67, 34};
        // In 15 the 5 stands at (72, 35) and the 1 at (62, 31), which gives the slant.
        if (digits == 2) return {72 - 10 * i, 35 - 4 * i};
        return {73 - 7 * i, 35 - 3.5f * i};
    });
}
