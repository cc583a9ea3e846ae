#pragma once

#include "core/LorwickConfig.h"
#include "core/tables/Cost.h"
#include "engine/Geometry.h"
#include "game/campaign/UnitTables.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// The chapters and stages of the campaign, and where they stand on their maps. What the player has reached
// is in `DungeonProgress`. `tools/tables/campaign.py` writes these tables.

/// A row of "barrier", "barrier_elite" or "barrier_hero".
struct StageRow {
    std::string id;                         ///< its key; empty when there is no such stage
    DUNGEON_TYPE type = DUNGEON_TYPE::NOR;  ///< by the table that holds it
    std::string chapter;
    int chapter_index = 0;
    int section = 0;  ///< its place in the chapter, from 1
    int lord_lv = 0;  ///< the chapter's; no rule reads it
    std::string need_barrier1, need_barrier2;
    std::int64_t power = 0;
    UnitKeys formation;
    std::string boss_id;  ///< a hero
    int boss_mode = 0;
    std::string scene = "BR1";  ///< the battle's map
    std::string map_scene;      ///< the chapter's map, a key of `barrier_stage_pos`
    std::string iconName;

    /// Such a stage shows its boss on the map and has a box.
    bool isBoss() const { return boss_mode == 1; }
    /// The stages to clear first. Only the harder difficulties have a second one.
    std::vector<std::string> getNeedBars() const;
};

struct ChapterRow {
    std::string id;  ///< empty when there is no such chapter
    DUNGEON_TYPE type = DUNGEON_TYPE::NOR;
    int index = 0;  ///< within its difficulty, from 1
    int open = 0;   ///< closed unless it is 1
    int lord_lv = 0;
    std::string BR1, BR2;  ///< the stages to clear first
    int max_star = 0;
    std::map<int, Amounts<double>> reward;  ///< its star boxes, by the stars that each needs
    std::string iconName;                   ///< its tile, a key of `barrier_chapter_pos`
    std::string scene;
    std::string map_scene = "BR1";

    /// `BR1` and `BR2`, up to the first that is absent.
    std::vector<std::string> getNeedBars() const;
};

/// The stages of all three difficulties.
namespace barrier {

/// The stage with its difficulty and chapter; null when no table knows it.
const StageRow* getDTypeAndCIdBySId(std::string_view stage);
/// An empty row when no table knows it.
const StageRow& getConfigById(std::string_view stage);
/// In the order of their sections.
std::span<const StageRow* const> getDataByChapterId(std::string_view chapter);
EnemyFormation getEnemyFormationBySId(std::string_view stage);

}  // namespace barrier

namespace barrier_chapter {

/// An empty row, which is closed, for an unknown chapter.
const ChapterRow& getConfigById(std::string_view chapter);
std::span<const ChapterRow* const> getData();
/// In the order of their `index`.
std::span<const ChapterRow* const> getDungeonDataByType(DUNGEON_TYPE type);
/// The star boxes, with their diamonds multiplied by the factor of `new_sever_coefficient`.
std::map<int, Amounts<double>> getRewardsById(std::string_view chapter, double diamondFactor = 1);

}  // namespace barrier_chapter

namespace barrier_chapter_pos {

/// The top left corner of a tile on the large map, with y counted from the top; (0, 0) for an unknown one.
Vec2 getPosById(std::string_view tile);
/// 12 for the tile "CP12_12" of the scene "CP12".
int getZorderByScene(std::string_view tile, std::string_view scene);

}  // namespace barrier_chapter_pos

namespace barrier_stage_pos {

inline constexpr float pos_rate = 1.093f;

struct Point {
    int model = 1;  ///< 1 a stage, 2 a boss box
    Vec2 pos;       ///< on the chapter's map, with y counted from the top
};
/// Point `n`, from 1, scaled by `pos_rate`. A map without a layout takes that of its letters and "15".
/// Nothing, and an error in the log, for a point that the layout lacks.
std::optional<Point> getPosAndModel(std::string_view mapId, int n);
/// The point of a section's marker. The box of a boss stage stands on the next one.
constexpr int pointOfSection(int section) { return (section + 3) / 4 - 1 + section; }

}  // namespace barrier_stage_pos
