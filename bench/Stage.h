#pragma once

#include "base/TemporaryFolder.h"
#include "engine/TestEngine.h"
#include "engine/drawing/Picture.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <functional>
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
    /// On an engine that the scene has made itself, the whole game's for instance, and runs by `runFrame`.
    Stage(benchmark::State& state, std::function<void()> runFrame)
        : state_(state), runFrame_(std::move(runFrame)) {}
    ~Stage();

    Node& scene() { return *engine().scene(); }
    void frame();
    /// Reports a count, and fails the run when it is above its limit. Times depend on the machine and have
    /// none.
    void demand(const char* name, double count, double limit);

    /// Writes sheets of generated pictures and returns their names. The frames are "NAME_1.png" and so on.
    std::vector<std::string> makeSheets(const std::string& kind, int sheets, int frames, int width,
                                        int height);

    template <int count>
    static void seconds(benchmark::internal::Benchmark* scene) {
        scene->Iterations(isBrief() ? 30 : count * 30)->UseManualTime()->Unit(benchmark::kMillisecond);
    }

    /// True under `bench/run --brief`.
    static bool isBrief() { return std::getenv("LORWICK_BENCH_BRIEF") != nullptr; }

private:
    benchmark::State& state_;
    TemporaryFolder folder_;
    std::optional<TestEngine> own_;
    std::function<void()> runFrame_;
    std::vector<FrameTimes> times_;
    double calls_ = 0;
    std::size_t textureBytes_ = 0;
};

/// The frames of a loaded sheet.
std::vector<Picture> framesOf(const std::string& sheet, int frames);
