#include "Stage.h"

#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"

#include <chrono>
#include <thread>

namespace {

/// Two scenes in turn with 50 large sheets each. As in the game the old scene goes first, then its pictures,
/// and an empty scene stands in while the new ones load.
void sceneChange(benchmark::State& state) {
    Stage stage(state);
    // The clock goes on within a frame, as the machine's does: it decides how many pictures the frame takes
    // in.
    const std::jthread time(
        [&clock = dynamic_cast<ManualClock&>(engine().clock())](const std::stop_token& end) {
            for (; !end.stop_requested(); clock.pass(0.001))
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
        });
    const std::vector<std::string> scenes[] = {stage.makeSheets("city", 50, 16, 250, 250),
                                               stage.makeSheets("world", 50, 16, 250, 250)};
    Scope loading;
    for (int turn = 0; auto _ : state) {
        engine().show(std::make_unique<Node>());
        stage.frame();
        engine().pictures().freeUnused();

        const auto& sheets = scenes[turn++ % 2];
        bool isShown = false;
        engine().pictures().load(loading, sheets, [&](int done, int all) {
            if (done < all) return;
            auto scene = std::make_unique<Node>();
            for (const std::string& sheet : sheets)
                for (const Picture& picture : framesOf(sheet, 16)) scene->make<Sprite>(picture);
            scene->after(0.5f, [&] { isShown = true; });
            engine().show(std::move(scene));
        });
        while (!isShown) stage.frame();
    }
}

}  // namespace

BENCHMARK(sceneChange)->Iterations(6)->UseManualTime();
