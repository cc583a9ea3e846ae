/*
 * Loads the campaign's stages, chapters and map positions and answers lookups on them. The three
 * stage tables are merged into one index, by id and by chapter; the chapters get a list sorted by
 * difficulty and place. Most lookups go through these indexes and hand out pointers, references or
 * spans into them instead of copies. Unknown ids lead to null, an empty row or an empty span,
 * depending on the function. Positions come straight from their tables, and those of stages are
 * scaled on the way out.
 */
#include "game/campaign/StageTables.h"

#include "base/ByName.h"
#include "base/Log.h"
#include "core/tables/ItemTable.h"
#include "core/tables/TableIndex.h"

#include <algorithm>

namespace {

// Serves both position tables: one point for each chapter tile, and a list of points for each
// stage layout, where `model` matters too.
struct MapPoint {
    int model = 1;
    float x = 0, y = 0;
};

}  // namespace

// `id` and `type` are not columns here. `indexStages` fills them from the row's key and from the
// table that holds it.
template <>
Fields<StageRow> fieldsOf() {
    using Row = StageRow;
    return {{"chapter", &Row::chapter, required},
            {"chapter_index", &Row::chapter_index},
            {"section", &Row::section},
            {"lord_lv", &Row::lord_lv},
            {"need_barrier1", &Row::need_barrier1},
            {"need_barrier2", &Row::need_barrier2},
            {"power", &Row::power},
            {"formation", &Row::formation},
            {"boss_id", &Row::boss_id},
            {"boss_mode", &Row::boss_mode},
            {"scene", &Row::scene},
            {"map_scene", &Row::map_scene},
            {"iconName", &Row::iconName}};
}

template <>
Fields<ChapterRow> fieldsOf() {
    using Row = ChapterRow;
    return {{"id", &Row::id, required},   {"type", &Row::type},         {"index", &Row::index},
            {"open", &Row::open},         {"lord_lv", &Row::lord_lv},   {"BR1", &Row::BR1},
            {"BR2", &Row::BR2},           {"max_star", &Row::max_star}, {"reward", &Row::reward},
            {"iconName", &Row::iconName}, {"scene", &Row::scene},       {"map_scene", &Row::map_scene}};
}

template <>
Fields<MapPoint> fieldsOf() {
    return {{"model", &MapPoint::model}, {"x", &MapPoint::x}, {"y", &MapPoint::y}};
}

namespace {

const ConfigTable<StageRow> normalStages{"barrier"}, eliteStages{"barrier_elite"}, heroStages{"barrier_hero"};
const ConfigTable<ChapterRow> chapterRows{"barrier_chapter"};
const ConfigTable<MapPoint> tilePoints{"barrier_chapter_pos"};
const ConfigTable<std::vector<MapPoint>> stagePoints{"barrier_stage_pos"};

// `byChapter` points at the rows inside `byId`, so those must keep their addresses for as long as
// the index lives.
struct StageIndex {
    ByName<StageRow> byId;
    ByName<std::vector<const StageRow*>> byChapter;
};

// Goes through the tables in the order normal, elite, hero. An id that occurs twice keeps its
// first row; the later one is left out of both maps, so it cannot appear in a chapter under the
// wrong difficulty.
StageIndex indexStages() {
    using enum DUNGEON_TYPE;
    StageIndex index;
    for (const auto& [type, table] :
         {std::pair(NOR, &normalStages), {ELITE, &eliteStages}, {HERO, &heroStages}}) {
        for (const auto& [id, row] : *table) {
            // The row is copied into the index, which is what allows its id and type to be written
            // below. The chapter's list must point at this copy, not at the table's row, which
            // lacks them.
            const auto [entry, isNew] = index.byId.try_emplace(id, row);
            if (!isNew) continue;
            entry->second.id = id;
            entry->second.type = type;
            index.byChapter[row.chapter].push_back(&entry->second);
        }
    }
    // Rows arrive in the order of their tables, so each chapter is put in order of section once
    // all are in.
    for (auto& [chapter, stages] : index.byChapter) std::ranges::sort(stages, {}, &StageRow::section);
    return index;
}
const TableIndex<StageIndex> stageIndex{"barrier", indexStages};

struct ChapterIndex {
    std::vector<const ChapterRow*> all;  ///< by difficulty, then by `index`
};

ChapterIndex indexChapters() {
    ChapterIndex index;
    for (const auto& [id, row] : chapterRows) index.all.push_back(&row);
    // Sorting by type first keeps each difficulty in one block, which the binary search in
    // `getDungeonDataByType` relies on.
    std::ranges::sort(index.all, {}, [](const ChapterRow* row) { return std::pair(row->type, row->index); });
    return index;
}
const TableIndex<ChapterIndex> chapterIndex{"barrier_chapter", indexChapters};

}  // namespace

// --- Stages

std::vector<std::string> StageRow::getNeedBars() const {
    std::vector<std::string> needed;
    if (!need_barrier1.empty()) needed.push_back(need_barrier1);
    // A second condition on a normal stage is ignored, even if the table has one.
    if (!need_barrier2.empty() && type != DUNGEON_TYPE::NOR) needed.push_back(need_barrier2);
    return needed;
}

const StageRow* barrier::getDTypeAndCIdBySId(std::string_view stage) {
    const auto found = stageIndex->byId.find(stage);
    return found == stageIndex->byId.end() ? nullptr : &found->second;
}

// The empty row is static, so the reference stays valid after the return. Its type is `NOR` like
// that of a real stage; only the empty id tells that the stage is unknown.
const StageRow& barrier::getConfigById(std::string_view stage) {
    static const StageRow none;
    const StageRow* row = getDTypeAndCIdBySId(stage);
    return row ? *row : none;
}

std::span<const StageRow* const> barrier::getDataByChapterId(std::string_view chapter) {
    const auto found = stageIndex->byChapter.find(chapter);
    if (found == stageIndex->byChapter.end()) return {};
    return found->second;
}

// For an unknown stage the formation is made from the empty row's keys and a power of 0.
EnemyFormation barrier::getEnemyFormationBySId(std::string_view stage) {
    const StageRow& row = getConfigById(stage);
    return makeEnemyFormation(row.formation, row.power);
}

// --- Chapters

std::vector<std::string> ChapterRow::getNeedBars() const {
    if (BR1.empty()) return {};
    if (BR2.empty()) return {BR1};
    return {BR1, BR2};
}

const ChapterRow& barrier_chapter::getConfigById(std::string_view chapter) { return chapterRows[chapter]; }

std::span<const ChapterRow* const> barrier_chapter::getData() { return chapterIndex->all; }

std::span<const ChapterRow* const> barrier_chapter::getDungeonDataByType(DUNGEON_TYPE type) {
    // A binary search by type alone; it is right only while `all` is sorted by type first. The
    // result is a view into the index, not a copy.
    const auto rows = std::ranges::equal_range(chapterIndex->all, type, {}, &ChapterRow::type);
    return {rows.begin(), rows.end()};
}

std::map<int, Amounts<double>> barrier_chapter::getRewardsById(std::string_view chapter,
                                                               double diamondFactor) {
    // `auto` makes a copy here, so the factor never reaches the table and repeated calls do not
    // multiply it again. With a factor of 2, a box with 50 diamonds and 10 of another item gives
    // 100 and 10.
    auto boxes = chapterRows[chapter].reward;
    for (auto& [stars, rewards] : boxes)
        for (auto& [code, count] : rewards)
            if (items[code].type == ITEM_TYPE::D) count *= diamondFactor;
    return boxes;
}

// --- Positions

Vec2 barrier_chapter_pos::getPosById(std::string_view tile) {
    return {tilePoints[tile].x, tilePoints[tile].y};
}

// For the tile "CP12_12" and the scene "CP12" the layer is "CP12_", and what remains is "12", so
// 12. If the rest is no whole number, the result is 0.
int barrier_chapter_pos::getZorderByScene(std::string_view tile, std::string_view scene) {
    const std::string layer = text::of(scene, "_");
    std::string rest(tile);
    // Each pass removes at least the "_", so the loop ends even for an empty scene.
    for (auto at = rest.find(layer); at != std::string::npos; at = rest.find(layer, at))
        rest.erase(at, layer.size());
    return static_cast<int>(text::toWhole(rest).value_or(0));
}

std::optional<barrier_stage_pos::Point> barrier_stage_pos::getPosAndModel(std::string_view mapId, int n) {
    std::string layout(mapId);
    // A map without points of its own loses all its digits and gets "15" at the end: "BR7" becomes
    // "BR15".
    if (stagePoints[layout].empty()) {
        std::erase_if(layout, [](char letter) { return letter >= '0' && letter <= '9'; });
        layout += "15";
    }
    const auto& points = stagePoints[layout];
    // Tested after the fallback, so it also catches a map for which neither layout exists. `n`
    // counts from 1, and 0 would otherwise read before the first point.
    if (n < 1 || n > std::ssize(points)) {
        log::error("the layout of the map ", mapId, " lacks the point ", n);
        return {};
    }
    const MapPoint& point = points[n - 1];
    // Scaled here, so callers must not apply `pos_rate` again: an x of 100 in the table comes out
    // as about 109.3.
    return Point{point.model, {point.x * pos_rate, point.y * pos_rate}};
}
