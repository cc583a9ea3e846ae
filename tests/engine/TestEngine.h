#pragma once

#include "base/Background.h"
#include "base/Clock.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/device/RecordingPhone.h"
#include "engine/device/RecordingSound.h"
#include "engine/device/Window.h"
#include "engine/drawing/Pictures.h"
#include "engine/network/Network.h"
#include "engine/standins/DrawnPictures.h"

#include <cmath>
#include <memory>

/// An engine to try nodes on: an empty scene of 1136 x 640 points runs, and time moves only by `pass`.
///
///     TestEngine test;
///     Node& node = test.scene().make<Node>();
///     test.pass(0.5);
class TestEngine {
public:
    TestEngine() {
        engine.show(std::make_unique<Node>());
        frame();
    }

    Node& scene() { return *engine.scene(); }

    /// What other threads do for the engine is ready before it.
    void frame(float seconds = Engine::frameInterval) {
        engine.pictures().finishDecoding();
        engine.background().finish();
        clock.pass(seconds);
        engine.frame(seconds);
    }
    /// In frames of the usual length. Only the last one is drawn.
    void pass(double seconds) {
        for (long frames = std::lround(seconds / Engine::frameInterval); frames > 0; --frames) {
            window().setSeen(frames == 1);
            frame();
        }
    }

    /// Opening one takes longer than most tests do. It stays until the program has ended, and the graphics
    /// driver with it: only then can the search for leaks tell the driver's own from ours.
    static Window& window() {
        static Window& window = *new Window("test", 1136, 640);
        return window;
    }

    /// What one test has drawn, the next one need not.
    static DrawnPictures& drawn() {
        static DrawnPictures drawn;
        return drawn;
    }

    RecordingSound sound;
    RecordingPhone phone;
    LocalStore store{""};
    ManualClock clock;
    Network network{clock};

private:
    Machine machine_{window(), sound, phone, store, clock, network, &drawn()};

public:
    Engine engine{machine_, {.resourceRoots = {"assets"}}};
};
