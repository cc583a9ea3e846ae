/*
 * Maps a kind of box to its picture, name and colour, and builds the rays behind it.
 */
#include "game/gifts/boxes/views/BoxLook.h"

#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"

#include <iterator>

BoxLook boxLookOf(int box_id) {
    constexpr Color colors[] = {QVColor::green, QVColor::blue, QVColor::violet};
    // Kinds 1 to 3 have a colour; 0 or 4 falls back to 1.
    const int kind = box_id >= 1 && box_id <= std::ssize(colors) ? box_id : 1;
    return {text::of("MisteryBox_", kind, ".png"), _T(text::of("mysterious_box_", kind)), colors[kind - 1]};
}

std::unique_ptr<Node> createBoxRays() {
    constexpr float degreesPerSecond = 30, apart = 60;
    auto rays = std::make_unique<Node>();
    for (const float way : {1, -1}) {
        auto& ray = rays->make<Sprite>("MisteryBoxEffect.png");
        ray.align(anchor::centre, {});
        ray.setRotation(way > 0 ? apart : 0);
        // Thirty degrees a second, so a full turn takes twelve, one sprite against the other.
        ray.run(act::forever(act::rotateBy(1, way * degreesPerSecond)));
    }
    return rays;
}
