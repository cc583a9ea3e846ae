/*
 * Drives windows with events pushed into SDL's queue and with frames whose pixels are read back.
 * The told() overloads turn input into one line of text, so order and content are compared
 * together. The drawing tests go from beginFrame() over the canvas to present(), and take from the
 * painter's running figures whether and how much was drawn. The shared window outlives a test, so
 * its state may come from an earlier one.
 */
#include "engine/device/Window.h"

#include "base/Random.h"
#include "engine/Pixels.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Shader.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

namespace {

std::string told(const FingerEvent& finger) {
    static constexpr const char* phases[]{"began", "moved", "ended", "cancelled"};
    return std::string(phases[int(finger.phase)]) + " " + std::to_string(finger.id) + " " +
           std::to_string(int(finger.share.x * 100)) + " " + std::to_string(int(finger.share.y * 100));
}
std::string told(const KeyEvent& key) { return key.key + (key.down ? " down" : " up"); }
std::string told(const TextEvent& text) { return "text " + text.text; }
std::string told(WindowChange change) {
    static constexpr const char* changes[]{"background", "foreground", "closed"};
    return changes[int(change)];
}

/// As if another window had lain over it.
void loseFrame(Window& window) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_EXPOSED;
    SDL_PushEvent(&event);
    window.takeEvents();
}

TEST(Window, TellsWhatThePlayerDoes) {
    Window& window = TestEngine::window();
    // Empties the queue of what earlier tests left, or it would open the story.
    window.takeEvents();

    const auto mouse = [](Uint32 type, int button, int x, int y) {
        SDL_Event event{};
        event.type = type;
        // Both kinds share one union: motion holds a mask of the held buttons, a press or release
        // the number of one button.
        if (type == SDL_MOUSEMOTION)
            event.motion.state = Uint32(button), event.motion.x = x, event.motion.y = y;
        else
            event.button.button = Uint8(button), event.button.x = x, event.button.y = y;
        SDL_PushEvent(&event);
    };
    mouse(SDL_MOUSEMOTION, 0, 10, 10);
    mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 10, 10);
    mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 0, 0);
    // A quarter across and half way up: 284 / 1136 = 0.25 and 320 / 640 = 0.5. Heights are told
    // from the bottom, so the press at y 0 reads 100 and the release at 640 reads 0.
    mouse(SDL_MOUSEMOTION, SDL_BUTTON_LMASK, 284, 320);
    mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 1136, 640);

    SDL_Event event{};
    event.type = SDL_FINGERDOWN;
    event.tfinger.fingerId = 1;
    event.tfinger.x = 0.25f;
    event.tfinger.y = 0.25f;
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_ESCAPE;
    SDL_PushEvent(&event);
    event = {};
    event.type = SDL_TEXTINPUT;
    // Two bytes of UTF-8 and the closing zero.
    std::copy_n("é", 3, event.text.text);
    SDL_PushEvent(&event);
    SDL_SetClipboardText("战斗");
    // With text input on, Ctrl+V brings the clipboard as a text event, and no key event for v.
    window.startText({});
    event = {};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_v;
    event.key.keysym.mod = KMOD_LCTRL;
    SDL_PushEvent(&event);
    for (const int change : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
        event = {};
        event.type = SDL_WINDOWEVENT;
        event.window.event = Uint8(change);
        SDL_PushEvent(&event);
    }

    std::string story;
    for (const WindowEvent& each : window.takeEvents())
        std::visit([&](const auto& what) { story += told(what) + ", "; }, each);
    window.stopText();
    EXPECT_EQ(story,
              "began 0 0 100, moved 0 25 50, ended 0 100 0, began 2 25 75, Escape down, text é, text 战斗, "
              "background, foreground, ");
}

TEST(Window, DrawsNoFrameThatThePlayerSeesAlready) {
    Window& window = TestEngine::window();
    const auto texture = std::make_shared<Texture>(1, 1);
    const Picture picture{.texture = texture, .part = {0, 0, 1, 1}, .size = {1, 1}};
    // Presents a frame and tells whether the painter's count of drawn lists rose. The shader is
    // made anew in each call, so frames of equal hue must count as the same although their shaders
    // were made apart.
    const auto isDrawn = [&](float width, float hue) {
        const auto shader = Shader::hue(hue);
        const int before = window.painter().figures().lists;
        Canvas& canvas = window.beginFrame({1, 1});
        canvas.setShader(shader.get());
        canvas.picture(picture, {0, 0, width, 1});
        window.present();
        return window.painter().figures().lists > before;
    };
    // Sets the starting point. What the window showed before is unknown, so the answer is dropped.
    isDrawn(1, 0);
    EXPECT_FALSE(isDrawn(1, 0));
    EXPECT_TRUE(isDrawn(0.5f, 0));
    EXPECT_TRUE(isDrawn(0.5f, 90));
    EXPECT_FALSE(isDrawn(0.5f, 90));

    texture->update(0, 0, Image(1, 1));
    EXPECT_TRUE(isDrawn(0.5f, 90)) << "the picture has changed";
    loseFrame(window);
    EXPECT_TRUE(isDrawn(0.5f, 90)) << "another window lay over it";
}

// Changes a few of 40 things per frame, then compares the window's pixels with a full redraw of
// the same frame. The fixed seed makes a failing frame number repeatable.
TEST(Window, AFrameDrawnInPartsEqualsOneDrawnWhole) {
    Window& window = TestEngine::window();
    Random random{1};
    struct Thing {
        Rect box;
        Color color;
        bool isHole;
    };
    std::vector<Thing> things(40);
    for (int frame = 0; frame < 60; ++frame) {
        for (int changed = random.upTo(3); changed > 0; --changed) {
            const float side = random.upTo(8) == 1 ? 1000 : 60;
            things[std::size_t(random.upTo(40) - 1)] = {
                {float(random.between(-50, 1136)), float(random.between(-50, 640)),
                 float(random.share()) * side, float(random.share()) * side},
                {std::uint8_t(random.upTo(255)), 90, 200, std::uint8_t(random.upTo(255))},
                random.upTo(4) == 1};
        }
        Canvas& canvas = window.beginFrame({1136, 640});
        for (const Thing& thing : things) {
            // The box is the mask's shape, and useMask(false) lets the fixed rectangle through
            // outside it. The clip is set after the shape, so it cuts the coloured fill alone.
            if (thing.isHole) {
                canvas.beginMask(0);
                canvas.fill(thing.box, white);
                canvas.useMask(false);
            }
            canvas.pushClip({100, 0, 900, 640});
            canvas.fill(thing.isHole ? Rect{300, 200, 400, 200} : thing.box, thing.color);
            canvas.popClip();
            if (thing.isHole) canvas.endMask();
        }
        window.present();
        const Image inParts = window.read();
        const double before = window.painter().figures().pixels;
        // present() repeats the current frame without a new beginFrame(), and as the old picture
        // counts as lost it must paint the full 1136 * 640 pixels. `inParts` has to be read before
        // this.
        loseFrame(window);
        window.present();
        ASSERT_EQ(window.painter().figures().pixels - before, 1136 * 640);
        ASSERT_EQ(inParts.pixels, window.read().pixels) << frame;
    }
}

TEST(Window, GivesTheDrawingBackToTheOneBefore) {
    const auto drawn = [](Window& window, Color color) {
        window.beginFrame({1, 1}).fill({0, 0, 1, 1}, color);
        window.present();
        return pixel(window.read(), 0, 0);
    };
    // The shared window has to exist before the small one, which takes over the drawing until its
    // block ends.
    TestEngine::window();
    {
        Window small("small", 64, 48);
        EXPECT_EQ(small.width(), 64);
        EXPECT_EQ(drawn(small, red), red);
    }
    EXPECT_EQ(drawn(TestEngine::window(), blue), blue);
}

}  // namespace
