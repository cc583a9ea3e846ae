/*
 * Dresses the figure in two steps: wear turns piece numbers into ordered layers and requests their
 * sheets, and show replaces the old sprites once the last sheet is there. Each sprite plays its
 * gesture once, then repeats its motion or, without one, removes itself.
 */
#include "game/lord/fashion/views/FashionFigure.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/fashion/FashionTables.h"
#include "ui/effects/AnimationManager.h"

void FashionFigure::wear(int sword, int clothes, int wing) {
    enum { Back, BehindBody, Body, BeforeBody };
    const auto layer = [](int piece, int order) {
        return Layer{text::of("lord_activity_", piece), text::of("lord_fashion_", piece), order};
    };
    // For race 1 the sword lies behind the body, and a second sprite in front of it is added for
    // the length of the gesture.
    const bool holdsItBehind = fashion::raceOf(sword) == 1;
    std::vector<Layer> layers{layer(clothes, Body), layer(sword, holdsItBehind ? BehindBody : BeforeBody)};
    if (wing != 0) layers.push_back(layer(wing, Back));
    if (holdsItBehind) layers.push_back({text::of("lord_activity_up_", sword), {}, BeforeBody});

    std::vector<std::string> sheets;
    for (const Layer& each : layers)
        for (const std::string& name : {each.gesture, each.motion})
            if (!name.empty()) sheets.push_back(name);
    // The callback keeps the number of its own call. If wear runs again meanwhile, outfit_ is one
    // higher and the older outfit is dropped.
    engine().pictures().load(scope(), sheets, [this, layers, outfit = ++outfit_](int done, int all) {
        if (done == all && outfit == outfit_) show(layers);
    });
}

void FashionFigure::show(const std::vector<Layer>& layers) {
    constexpr float frameTime = 0.12f;
    removeChildren();
    for (const auto& [gesture, motion, order] : layers) {
        auto& sprite = add(std::make_unique<Sprite>(Picture()), order);
        sprite.run(act::sequence(
            {act::play(gAnimation->getAnimation(gesture, frameTime)), act::call([&sprite, motion = motion] {
                 if (motion.empty()) return sprite.remove();
                 sprite.run(act::forever(act::play(gAnimation->getAnimation(motion, frameTime))));
             })}));
    }
}
