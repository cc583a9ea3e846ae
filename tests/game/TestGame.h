#pragma once

#include "base/Clock.h"
#include "engine/device/LocalStore.h"
#include "engine/device/RecordingPhone.h"
#include "engine/device/RecordingSound.h"
#include "engine/device/Window.h"
#include "engine/drawing/Image.h"
#include "engine/network/Network.h"
#include "game/Game.h"
#include "localserver/TestServer.h"

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

using namespace std::chrono_literals;

/// What a game was made for, and where it runs.
struct TestDevice {
    std::string edition = "local";
    std::string system = "windows";
    bool developerTools = true;  ///< as with `./play --developer`
};

/// The whole client, played against the local game server. Time moves only by `pass`.
///
///     TestGame game;
///     game.tap("btnServer");
///     game.pass(1s);
///     EXPECT_EQ(game.text("labelServer"), "The server is ready.");
///
/// Parts of the screen go by their names; "panel.btnOk" is the one inside the panel. What the log calls an
/// error fails the test, unless the test has announced it.
class TestGame {
public:
    enum class Begin { AfterBoot, AtBoot };
    explicit TestGame(Begin begin = Begin::AfterBoot, TestDevice device = {});
    explicit TestGame(TestDevice device) : TestGame(Begin::AfterBoot, std::move(device)) {}
    ~TestGame();

    /// In frames of 1/30 s. Before each and at the end, everything under way between client and server
    /// arrives.
    void pass(std::chrono::duration<double> time);
    void restart();
    /// Signs in as a guest, who gets a lord and a city the first time, and waits until the city is there.
    void login(const std::string& guest = "guest");
    void expectError(std::string piece) { expectedErrors_.push_back(std::move(piece)); }

    // --- What the player does. The test fails when something else lies over the part.
    void tap(const std::string& name);
    void drag(const std::string& name, Vec2 way, std::chrono::duration<double> time = 0.2s);
    /// Two fingers on the part, whose distance changes by this factor.
    void pinch(const std::string& name, float factor, std::chrono::duration<double> time = 0.2s);
    void key(const std::string& name);
    void type(const std::string& text);

    // --- What the player sees
    bool has(const std::string& name);
    Node& part(const std::string& name);
    std::string text(const std::string& name);
    Rect box(const std::string& name);  ///< on the screen
    Image picture() { return window().read(); }
    /// To be looked at by whoever writes the test.
    void savePicture(const std::string& file);
    /// Every shown node with its name and box.
    std::string tree();

    static Window& window();

    RecordingSound sound;
    RecordingPhone phone;
    LocalStore store{""};
    ManualClock clock;
    Network network{clock};
    TestServer server;

private:
    void start();
    void settle();
    void waitFor(const char* what, const std::function<bool()>& isThere);
    Vec2 touchPoint(const std::string& name);

    const Begin begin_;
    const std::string edition_;
    const bool developerTools_;
    std::string folder_;
    std::vector<std::string> expectedErrors_;
    std::vector<std::string> errors_;
    Machine machine_;
    std::unique_ptr<Game> game_;
    Scope scope_;
};
