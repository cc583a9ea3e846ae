#include "Stage.h"

#include "base/Text.h"
#include "game/TestGame.h"
#include "game/world/map/views/WorldMap.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

constexpr int framesInSecond = 30;
constexpr auto oneFrame = 1s / double(framesInSecond);

/// A player on the world map.
class Traveller : public TestGame {
public:
    Traveller() {
        login("veteran");
        gSceneMgr->enterWorld();
        pass(5s);
        map_ = dynamic_cast<WorldMap*>(gNotificationCenter->findScreen("WorldMap"));
    }

    WorldMap& map() { return *map_; }
    std::size_t objects() { return map_->tiles().getTotalTileNumber(); }

    /// Flings the map from edge to edge, a little further down each time, and never rests.
    void travel() {
        map_->every(0, [this, toTheRight = true, frames = 0]() mutable {
            const int x = map_->getCenterMeshId().x;
            if (x < 20) toTheRight = true;
            if (x > 2 * G_MapWidth - 20) toTheRight = false;
            const float width = engine().screen().width / framesInSecond;
            // A fling lasts a second, and asks the server at its end.
            const bool isOver = ++frames % framesInSecond == 0;
            map_->moveMap({toTheRight ? -width : width, width / 20},
                          isOver ? WorldMap::Request::Allowed : WorldMap::Request::Later);
        });
    }

    /// Objects that wait for a cell.
    void park(std::size_t count) {
        TilesMgr& tiles = map_->tiles();
        std::vector<MeshId> cells;
        for (int row = 600; objects() < count; ++row)
            for (int column = 0; column < 100; ++column) {
                cells.push_back(meshIdOf({column, row}));
                tiles.addTilesMeshToView(cells.back());
            }
        for (const MeshId cell : cells) tiles.removeTilesMeshInView(cell);
    }

private:
    WorldMap* map_ = nullptr;
};

/// The number is that of parked objects. They should cost nothing.
void worldMap(benchmark::State& state) {
    Traveller game;
    game.park(std::size_t(state.range(0)));
    game.travel();
    Stage stage(state, [&] { game.pass(oneFrame); });
    for (auto _ : state) stage.frame();
}

/// Ten minutes of it, of which each second's last frame is drawn. "ageing x" compares the last minute's
/// frames with those of the first; "new" are the objects made in the second half, when there should be enough
/// of all kinds.
void worldMapForLong(benchmark::State& state) {
    Traveller game;
    game.travel();
    Stage stage(state, [&] { game.pass(1s); });
    std::vector<double> times;
    std::size_t objects = 0;
    for (auto _ : state) {
        stage.frame();
        times.push_back(engine().frameTimes().step + engine().frameTimes().prepare);
        if (times.size() <= std::size_t(state.max_iterations) / 2) objects = game.objects();
    }
    const auto minute = std::ptrdiff_t(times.size() / 10);
    const auto median = [minute](auto from) {
        std::nth_element(from, from + minute / 2, from + minute);
        return from[minute / 2];
    };
    state.counters["ageing x"] = median(times.end() - minute) / median(times.begin());
    state.counters["objects"] = double(objects);
    state.counters["new"] = double(game.objects() - objects);
}

/// A hundred marches from the middle of the screen, each so many cells long.
void worldMarches(benchmark::State& state) {
    Traveller game;
    const MeshId from = game.map().getCenterMeshId();
    Data marches = Data::list();
    const auto now = static_cast<std::int64_t>(game.clock.now());
    for (int march = 0; march < 100; ++march)
        marches.append(Data::map({{"id", text::of("b", march)},
                                  {"tp", 7},
                                  {"to", 1},
                                  {"uid", text::of("u", march)},
                                  {"startTime", now - 1},
                                  {"endTime", now + 3600},
                                  {"startPosX", from.x},
                                  {"startPosY", from.y},
                                  {"endPosX", from.x + 2 * state.range(0)},
                                  {"endPosY", from.y + 2 * (march - 50)}}));
    game.server.push("Ack_Map_March_Recv", Data::map({{"marchInfo", marches}}));
    game.pass(1s);
    Stage stage(state, [&] { game.pass(oneFrame); });
    for (auto _ : state) stage.frame();
}

}  // namespace

BENCHMARK(worldMap)->Arg(0)->Arg(5000)->Apply(Stage::seconds<30>);
BENCHMARK(worldMapForLong)->Apply(Stage::seconds<20>);
BENCHMARK(worldMarches)->Arg(4)->Arg(300)->Apply(Stage::seconds<5>);
