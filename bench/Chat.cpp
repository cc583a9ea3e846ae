#include "Stage.h"

#include "base/Text.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"

namespace {

/// All 200 lines of a chat are made anew in one frame, once a second; the worst frame is the figure to look
/// at.
void chat(benchmark::State& state) {
    Stage stage(state);
    auto& list = stage.scene().make<ListView>(ListViewOptions{.size = {700, 600}, .gap = 6});
    stage.scene().every(1, [&, said = 0]() mutable {
        list.removeRows();
        for (int line = 0; line < 200; ++line) {
            auto row = std::make_unique<RichText>(RichTextOptions{.size = 20, .width = 680});
            row->setMarkup(text::of("<font color='#f6c06b'>[Lord ", line, "]</font> The caravan of hour ",
                                    ++said,
                                    " waits at the <font color='#66ff66'>northern gate</font>; whoever has ",
                                    "soldiers left should march before the walls close for the night."));
            list.addRow(std::move(row));
        }
    });
    for (auto _ : state) stage.frame();
}

}  // namespace

BENCHMARK(chat)->Apply(Stage::seconds<5>);
