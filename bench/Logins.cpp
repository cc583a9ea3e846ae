#include "Stage.h"

#include "core/MyApp.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Texture.h"
#include "game/TestGame.h"
#include "ui/scenes/SceneMgr.h"

#include <malloc.h>

namespace {

const int firstTurns = Stage::isBrief() ? 1 : 500, turns = Stage::isBrief() ? 1 : 200;

struct Holdings {
    int nodes;
    std::size_t pictures, textureBytes, heapBytes;
};

int nodesOf(const Node& node) {
    int nodes = 1;
    for (const auto& child : node.children()) nodes += nodesOf(*child);
    return nodes;
}

Holdings holdings() {
    const auto heap = mallinfo2();
    return {nodesOf(*engine().scene()), engine().pictures().describe().size(), Texture::allBytes(),
            heap.uordblks + heap.hblkhd};
}

/// Compares what is held after as many turns with what was held when they began. The first turns fill what
/// remembers only the latest, above all the local server's notes of 2,000 requests.
void compare(benchmark::State& state, TestGame& game, const std::function<void()>& turn) {
    for (int done = 0; done < firstTurns; ++done) turn();
    const Holdings before = holdings();
    for (int done = 0; done < turns; ++done) turn();
    const Holdings after = holdings();

    Stage stage(state, [&] { game.pass(1s / 30.0); });
    for (auto _ : state) stage.frame();
    if (Stage::isBrief()) return;
    stage.demand("more nodes", after.nodes - before.nodes, 0);
    stage.demand("more pictures", double(after.pictures) - double(before.pictures), 0);
    stage.demand("more texture bytes", double(after.textureBytes) - double(before.textureBytes), 0);
    stage.demand("heap KB a turn", (double(after.heapBytes) - double(before.heapBytes)) / turns / 1024, 2);
}

/// The way back to the login screen, 200 times.
void logins(benchmark::State& state) {
    TestGame game;
    compare(state, game, [&] {
        game.login();
        game.pass(1s);
        gApp->returnToLogin();
        game.pass(1s);
    });
}

/// From the city to the world map and back, 200 times.
void sceneChanges(benchmark::State& state) {
    TestGame game;
    game.login();
    game.clock.pass(24 * 3600);  // the city's works end, which would change its nodes meanwhile
    compare(state, game, [&] {
        gSceneMgr->enterWorld();
        game.pass(4s);
        gSceneMgr->enterMainCity();
        game.pass(4s);
    });
}

}  // namespace

BENCHMARK(logins)->Apply(Stage::seconds<1>);
BENCHMARK(sceneChanges)->Apply(Stage::seconds<1>);
