#include "Fling.h"
#include "Stage.h"
#include "Timing.h"

#include "base/Text.h"
#include "game/TestGame.h"
#include "game/chat/HBlackListCommand.h"
#include "game/chat/SChatCommand.h"
#include "net/ProxyManager.h"
#include "ui/lists/LongList.h"
#include "ui/screens/NotificationCenter.h"

namespace {

constexpr int few = 100, many = 10'000, blocked = 100;

std::vector<ChatDataStruct> messages(int count) {
    std::vector<ChatDataStruct> lines;
    for (int i = 0; i < count; ++i) {
        ChatDataStruct line{.msgId = text::of("b", i), .uid = text::of("u", i % 500), .name = "Aldous"};
        line.content = "The caravan waits at K:1 X:128 Y:256.";
        for (int more = 0; more < i % 4; ++more)
            line.content += " Whoever has soldiers left should march before the walls close for the night.";
        lines.push_back(std::move(line));
    }
    return lines;
}

SChatCommand& chat() { return *_GPSC<SChatCommand>(); }
LongList& list(TestGame& game) { return dynamic_cast<LongList&>(*game.part("list").children().front()); }

struct Costs {
    double open, line, frame, block;
};

/// Leaves the window open.
Costs measure(TestGame& game, int lines) {
    const auto close = [] { _GSN(REMOVE_CHATBOX_VIEW{}); };
    const auto settle = [&] { game.pass(0.1s); };
    chat().resetData();
    chat().onReceive(messages(lines));
    const auto open = [] { _GSN(SHOW_CHATBOX_VIEW{.page = SChatCommand::World}); };
    Costs costs{};
    costs.open = timeOf([&] { close(), settle(); }, open);
    costs.line = timeOf(settle, [] { chat().onReceive(messages(1)); });
    costs.frame = flingFrame(list(game), FlingFrom::Bottom, [&] { game.pass(1s / 30.0); });
    costs.block = timeOf([] {},
                         [] {
                             chat().shieldData("u1");
                             chat().unShieldData("u1");
                         });
    return costs;
}

/// The real window and strip with 10,000 lines, to which one is added every second. The further figures tell
/// how many times more it costs than with 100 to open the window, to take in a line and to draw a frame of a
/// fling, and a line with 100 blocked lords than with none: at most 1.5 each. Blocking may grow with the
/// lines.
void chatWindow(benchmark::State& state) {
    TestGame game;
    game.login();
    const Costs small = measure(game, few), large = measure(game, many);
    state.counters["open x"] = large.open / small.open;
    state.counters["line x"] = large.line / small.line;
    state.counters["fling x"] = large.frame / small.frame;
    state.counters["block ms"] = large.block;
    for (int i = 0; i < blocked; ++i)
        _GPHC<HBlackListCommand>()->insertBlackList({.uidk = text::of("blocked", i)});
    state.counters["blocked x"] =
        timeOf([&] { game.pass(0.1s); }, [] { chat().onReceive(messages(1)); }) / large.line;

    engine().scene()->every(1, [] { chat().onReceive(messages(1)); });
    Stage stage(state, [&] { game.pass(1s / 30.0); });
    for (auto _ : state) stage.frame();
    stage.demand("nodes", double(list(game).content().children().size()), 10);
}

}  // namespace

BENCHMARK(chatWindow)->Apply(Stage::seconds<5>);
