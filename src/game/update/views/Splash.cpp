/*
 * Puts a backdrop and a centred logo under one node of their own, so that a single removal after
 * the delay clears both before `done` runs.
 */
#include "game/update/views/Splash.h"

#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/scenes/TransitionSkeletonBg.h"

#include <utility>

void showSplash(Node& scene, std::function<void()> done) {
    constexpr float seconds = 1;
    Node& splash = scene.make<Node>();
    coverScreen(splash.make<Sprite>("LogoBg.png"));
    splash.make<Sprite>("Logo.png").setPosition(engine().screen().at(anchor::centre));
    scene.after(seconds, [&splash, done = std::move(done)] {
        splash.remove();
        done();
    });
}
