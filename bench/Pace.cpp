/*
 * Plays the real game against a local server at real-time pace and reports how long scene changes
 * take and how much drawing an idle city costs. One object owns the whole setup and runs frames
 * until a time or a condition is reached. The benchmark drives it through login, city, world and
 * back, reading the shared window's painter figures before and after the idle stretch.
 */
#include "Stage.h"

#include "core/LorwickConfig.h"
#include "engine/device/Window.h"
#include "engine/drawing/Painter.h"
#include "game/Game.h"
#include "game/login/Login.h"
#include "localserver/LocalServer.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <stdexcept>
#include <thread>

namespace {

/// The game as a player has it: by the machine's clock, thirty frames a second, no stand-in drawn beforehand.
class Player {
public:
    /// Returns the number of frames.
    int play(double seconds) {
        const double end = clock_.steady() + seconds;
        int frames = 0;
        for (; clock_.steady() < end; ++frames) frame();
        return frames;
    }

    /// The seconds until it is so.
    double wait(const std::function<bool()>& isSo) {
        // The condition is tested between frames, so the result is rounded up to whole frames and
        // includes the extra one below, even if the condition already holds at the start.
        const double start = clock_.steady();
        while (!isSo()) {
            if (clock_.steady() > start + 120) throw std::runtime_error("waited in vain");
            frame();
        }
        frame();  // shows it
        return clock_.steady() - start;
    }

    double waitFor(SceneId scene) {
        return wait([&] { return gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == scene; });
    }

private:
    void frame() {
        const double start = clock_.steady();
        game_.frame(Engine::frameInterval);
        // Sleeps only for what is left of the interval. After an overlong frame the duration is
        // negative and the sleep returns at once; the lost time is not caught up, so play() then
        // counts fewer frames.
        std::this_thread::sleep_for(
            std::chrono::duration<double>(start + Engine::frameInterval - clock_.steady()));
    }

    // Order matters: later members are built from earlier ones, and game_, declared last, is
    // destroyed first.
    SystemClock clock_;
    RecordingSound sound_;
    RecordingPhone phone_;
    LocalStore store_{""};
    Network network_{clock_};
    localserver::LocalServer server_{clock_, "assets"};
    TemporaryFolder folder_;
    Machine machine_{TestEngine::window(), sound_, phone_, store_, clock_, network_};
    Game game_{machine_,
               {.writableFolder = folder_.path(),
                .server = server_.address(),
                .sideServer = "127.0.0.1:" + std::to_string(server_.ports().side)}};
};

/// What a player waits for, in seconds, and how much of an untouched city is drawn.
void pace(benchmark::State& state) {
    for (auto _ : state) {
        Player player;
        player.wait([] { return bool(gLogin); });
        player.play(1);
        gLogin->login({.uid = "guest", .name = "guest", .pw = "x", .reg = 1});
        state.counters["login to city"] = player.waitFor(SceneId::CityScene);

        player.play(5);
        const Window& window = TestEngine::window();
        const Painter::Figures before = window.painter().figures();
        const int frames = player.play(Stage::isBrief() ? 1 : 10);
        const Painter::Figures after = window.painter().figures();
        // The figures are running totals, so only differences count: 30 new lists in 300 frames
        // give 90.
        state.counters["% of idle frames skipped"] = 100 - 100.0 * (after.lists - before.lists) / frames;
        state.counters["% of an idle city drawn"] =
            100 * (after.pixels - before.pixels) / (double(window.width()) * window.height() * frames);

        gSceneMgr->enterWorld();
        player.waitFor(SceneId::WorldScene);
        player.play(2);
        gSceneMgr->enterMainCity();
        state.counters["world to city"] = player.waitFor(SceneId::CityScene);
    }
}

}  // namespace

BENCHMARK(pace)->Iterations(1);
