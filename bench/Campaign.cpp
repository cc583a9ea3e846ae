#include "Timing.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/PackedTable.h"
#include "base/TemporaryFolder.h"
#include "core/TestCore.h"
#include "game/campaign/ChapterBadges.h"
#include "game/campaign/DungeonProgress.h"
#include "game/campaign/UnitTables.h"

#include <benchmark/benchmark.h>

namespace {

/// Writes chapters of which the first five of each difficulty have 4 stages and the others 8, and answers a
/// record in which all are cleared and no box is claimed.
DungeonRecord writeChapters(const TemporaryFolder& folder, int chaptersOfADifficulty) {
    DungeonRecord record;
    Data chapters = Data::map();
    for (const auto& [type, letter, table] :
         {std::tuple(1, "", "barrier.json"), {2, "E", "barrier_elite.json"}}) {
        Data stages = Data::map(), last;
        for (int index = 1; index <= chaptersOfADifficulty; ++index) {
            const std::string chapter = text::of("CP", letter, index);
            const int sections = index <= 5 ? 4 : 8;
            chapters.set(chapter, Data::map({{"id", chapter},
                                             {"type", type},
                                             {"index", index},
                                             {"open", 1},
                                             {"BR1", last},
                                             {"reward", Data::map({{"12", Data::map({{"D", 10}})}})}}));
            for (int section = 1; section <= sections; ++section) {
                const std::string stage = text::of("BR", letter, index, "_", section);
                stages.set(stage, Data::map({{"chapter", chapter},
                                             {"section", section},
                                             {"need_barrier1", last},
                                             {"boss_mode", section % 4 == 0 ? 1 : 0}}));
                record.dungeon[stage] = 3;
                last = stage;
            }
        }
        files::write(folder / table, writeJson(stages));
    }
    files::write(folder / "barrier_hero.json", "{}");
    files::write(folder / "barrier_chapter.json", writeJson(chapters));
    return record;
}

/// Milliseconds for each stage.
double costOfBoxes(int chaptersOfADifficulty) {
    const TemporaryFolder folder;
    const DungeonRecord record = writeChapters(folder, chaptersOfADifficulty);
    const Tables tables({folder.path(), "assets/config"});
    const DungeonProgress progress{.record = record};
    const auto check = [&] {
        benchmark::DoNotOptimize(checkAllStarReward(progress) + checkAllBossReward(progress));
    };
    return timeOf([] {}, check) / double(record.dungeon.size());
}

std::string unitKey(int number) { return text::of("BR", number, "_1_1H"); }

/// So many copies of a real unit.
void writeUnits(const TemporaryFolder& folder, int count) {
    Data file = Data::map(), keys = Data::map();
    for (int number = 1; number <= count; ++number) keys.set(unitKey(number), number);
    for (const auto& [column, values] : readJson(*files::read("assets/config/barrier_h.json")).data.entries())
        file.set(column, column == "__data_keys" ? keys : Data::list(std::vector<Data>(count, values[1])));
    files::write(folder / "barrier_h.json", writeJson(file));
}

/// Milliseconds for one look-up that builds its row: a hundred keys in turn outrun the cache.
double costOfLookUp(int units) {
    constexpr int asked = 100;
    const TemporaryFolder folder;
    writeUnits(folder, units);
    const Tables tables({folder.path()});
    const auto lookUp = [=] {
        for (int i = 1; i <= asked; ++i)
            benchmark::DoNotOptimize(barrier_h::getConfigById(unitKey(i * units / asked)));
    };
    return timeOf([] {}, lookUp) / asked;
}

struct CountedRow {
    static inline int built = 0;
};
bool readValue(CountedRow&, const Data&, Reading&) { return ++CountedRow::built; }

int rowsBuiltByReading(int units) {
    const TemporaryFolder folder;
    writeUnits(folder, units);
    const Tables tables({folder.path()});
    const PackedTable<CountedRow> table("barrier_h");
    benchmark::DoNotOptimize(table.field(unitKey(1), "hero"));
    return CountedRow::built;
}

/// Tables of the shipped size: 90 chapters, 680 stages and 10,000 units. "boxes x" is what checking all boxes
/// costs for each stage, against 10 chapters: about 1 at most. "look-up x" is against 100 units: at most 2.
void campaign(benchmark::State& state) {
    constexpr int chapters = 45, stages = 680, units = 10'000;
    const TestCore core;
    for (auto _ : state) {
        const double boxes = costOfBoxes(chapters), lookUp = costOfLookUp(units);
        state.counters["boxes ms"] = boxes * stages;
        state.counters["boxes x"] = boxes / costOfBoxes(5);
        state.counters["look-up ms"] = lookUp;
        state.counters["look-up x"] = lookUp / costOfLookUp(100);
        state.counters["rows built"] = rowsBuiltByReading(units);
    }
}

}  // namespace

BENCHMARK(campaign)->Iterations(1)->Unit(benchmark::kMillisecond);
