#include "Stage.h"
#include "Timing.h"

#include "engine/Engine.h"
#include "game/ScreenList.h"
#include "game/TestGame.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/Scenes.h"
#include "ui/screens/NotificationCenter.h"

#include <benchmark/benchmark.h>
#include <gtest/gtest.h>

#include <map>

namespace {

/// Milliseconds of the game's own work, with the first frame that shows the result.
double costOf(TestGame& game, const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    game.pass(std::chrono::duration<double>(Engine::frameInterval));
    return taken.count() + engine().frameTimes().step + engine().frameTimes().prepare;
}

/// Opens every screen twice, each in a game of its own. The figures are those of the five whose second
/// opening is the dearest: each has a frame of 33 ms.
void screens(benchmark::State& state) {
    std::multimap<double, std::string, std::greater<>> costs;
    for (auto _ : state) {
        for (const ListedScreen& screen : allScreens(Stage::isBrief() ? "March" : "")) {
            if (screen.isOfLogin() || screen.isScene()) continue;
            SCOPED_TRACE(screen.name);
            TestGame game;
            loginForScreens(game);
            if (className(gSceneMgr->getScene()) != screen.smallScene) enterScene(game, screen.smallScene);
            ListedScreen::Close close;
            const auto open = [&] { close = screen.open(); };
            costOf(game, open);
            game.pass(1s);
            if (close) close();
            game.pass(0.5s);
            costs.emplace(costOf(game, open), screen.name);
            game.pass(1s);
        }
    }
    for (auto dearest = costs.begin(); dearest != costs.end() && state.counters.size() < 5; ++dearest)
        state.counters[dearest->second] = dearest->first;
}

/// How many times more it costs to enter the city with its hidden mediator screens than without any: at most
/// 1.5.
void cityEntry(benchmark::State& state) {
    TestGame game;
    game.login();
    constexpr int runs = 25;
    double entry = 1e9;
    for (auto _ : state) {
        for (int run = 0; run < runs; ++run) {
            entry = std::min(entry,
                             costOf(game, [] { gSceneMgr->replaceScene((*Scenes::find("CityScene"))()); }));
            game.pass(0.5s);
        }
        const double screens = timeOf([&] { game.pass(0.1s); },
                                      [] {
                                          Node& root = gSceneMgr->getScene().make<Node>();
                                          gNotificationCenter->registerViewMediator(ScreenTable::City, root);
                                      });
        state.counters["entry ms"] = entry;
        state.counters["entry x"] = entry / (entry - screens);
    }
}

}  // namespace

BENCHMARK(screens)->Iterations(1);
BENCHMARK(cityEntry)->Iterations(1);
