#include "Stage.h"
#include "Timing.h"

#include "base/Files.h"
#include "base/Text.h"
#include "core/TestCore.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/bag/BagEntry.h"
#include "game/items/bag/views/BagView.h"

namespace {

constexpr int few = 60, many = 600;

std::string idOf(int kind) { return text::of("KIND", kind); }

/// An item table of so many kinds, spread evenly over the tabs and in no order.
std::string itemTable() {
    std::string rows;
    for (int kind = 0; kind < many; ++kind)
        rows += text::of(
            kind ? "," : "", '"', idOf(kind), R"(":{"id":")", idOf(kind), R"(","type":16,"quality":)",
            1 + kind % 6, R"(,"sort":)", kind * 37 % many, R"(,"pack":)", 1 + kind % lastBagTab,
            R"(,"name":"item_name_SPD1","describe":"item_desc_SPD1","iconName":"SPD)", 1 + kind % 13, "\"}");
    return "{" + rows + "}";
}

BagView& openBag() { return static_cast<BagView&>(*gItemMgr->openView(Bag{})); }

struct Costs {
    double open, tab, count;
};

/// Leaves the bag open.
Costs measure(TestCore& core, int kinds) {
    const auto close = [&] {
        if (gItemMgr->getView<Bag>()) gItemMgr->removeView<Bag>();
        core.frame();
    };
    close();
    for (int kind = 0; kind < kinds; ++kind) gItemMgr->setItem(idOf(kind), 1 + kind);
    const double open = timeOf(close, openBag);
    BagView& bag = openBag();
    const double tab =
        timeOf([&] { core.frame(); }, [&, next = 0]() mutable { bag.showTab(1 + ++next % lastBagTab); });
    bag.showTab(1);
    constexpr int changes = 200;  // one alone is too short for the clock
    const double count = timeOf([] {},
                                [] {
                                    for (int change = 0; change < changes; ++change)
                                        gItemMgr->setItem(idOf(0), 100 + change);
                                });
    return {open, tab, count / changes};
}

/// The real bag with 600 kinds, whose tab changes twice a second. The further figures tell how many times
/// more opening, a tab change and a changed count cost than with 60 kinds: at most 12, 12 and 1.2.
void bag(benchmark::State& state) {
    const TemporaryFolder folder;
    files::write(folder / "item.json", itemTable());
    TestCore core;
    const Tables tables({folder.path(), "assets/config"});
    core.enter(SceneId::CityScene);

    const Costs small = measure(core, few), large = measure(core, many);
    state.counters["open x"] = large.open / small.open;
    state.counters["tab x"] = large.tab / small.tab;
    state.counters["count x"] = large.count / small.count;
    state.counters["open ms"] = large.open;

    BagView& view = openBag();
    view.every(0.5f, [&view, next = 0]() mutable { view.showTab(1 + ++next % lastBagTab); });
    Stage stage(state, [&] { core.frame(); });
    for (auto _ : state) stage.frame();
    gItemMgr->removeView<Bag>();
}

}  // namespace

BENCHMARK(bag)->Apply(Stage::seconds<5>);
