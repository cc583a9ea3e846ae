#pragma once

#include "base/TemporaryFolder.h"
#include "engine/TestEngine.h"
#include "engine/drawing/Picture.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <optional>
#include <string>
#include <vector>

/// Where the scenes of the benchmark play. Counts every frame and reports when the scene is over.
///
///     void city(benchmark::State& state) {
///         Stage stage(state);
///         stage.scene().make<Sprite>("castle.png");
///         for (auto _ : state) stage.frame();
///     }
///     BENCHMARK(city)->Apply(Stage::seconds<10>);
///
/// What the game does in a frame belongs into timers of nodes, so that it counts as the step.
class Stage {
public:
    explicit Stage(benchmark::State& state);
    /// On an engine that the scene has made itself, with the game's services for instance.
    Stage(benchmark::State& state, TestEngine& engine) : state_(state), test_(engine) {}
    ~Stage();

    Node& scene() { return test_.scene(); }
    void frame();

    /// Writes sheets of generated pictures and returns their names. The frames are "NAME_1.png" and so on.
    std::vector<std::string> makeSheets(const std::string& kind, int sheets, int frames, int width,
                                        int height);

    template <int count>
    static void seconds(benchmark::internal::Benchmark* scene) {
        scene->Iterations(isBrief() ? 30 : count * 30)->UseManualTime()->Unit(benchmark::kMillisecond);
    }

private:
    /// True under `bench/run --brief`.
    static bool isBrief() { return std::getenv("LORWICK_BENCH_BRIEF") != nullptr; }

    benchmark::State& state_;
    TemporaryFolder folder_;
    std::optional<TestEngine> own_;
    TestEngine& test_;
    std::vector<FrameTimes> times_;
    double calls_ = 0;
    std::size_t textureBytes_ = 0;
};

/// The frames of a loaded sheet.
std::vector<Picture> framesOf(const std::string& sheet, int frames);
