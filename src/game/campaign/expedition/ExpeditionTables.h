#pragma once

#include "core/tables/Cost.h"
#include "engine/Geometry.h"
#include "game/campaign/StoreGoodsTable.h"

#include <vector>

// `tools/tables/expedition.py` writes these tables.

namespace expedition {
inline constexpr int STAGE_NUM_PER_PAGE = 5;
inline constexpr int PAGE_MAX_NUM = 3;
}  // namespace expedition

namespace expedition_general {
/// Expedition coins for each of the day's refreshes of the store.
std::vector<int> getStoreRefreshPrice();
/// In diamonds.
int getBuySoldierPrice(int soldiers);
}  // namespace expedition_general

extern const ConfigTable<StoreGoodsRow> expedition_store_item;

struct AncientEpStageRow {
    int id = 0;
    std::string boss_id;          ///< the hero whose figure stands for it
    Amounts<double> must_reward;  ///< what its box holds
    std::int64_t power = 0;
    Data formation;  ///< for the local server; the client asks for the enemy
};

namespace themeactivity_expedition_formation {
/// An empty row for an unknown stage.
const AncientEpStageRow& getConfigById(int stage);
/// Those of the page's five stages that exist.
std::vector<AncientEpStageRow> getDataByPage(int page);
}  // namespace themeactivity_expedition_formation

/// Where the markers and boxes of one page stand, from the top left corner of a page of 1120 x 685.
struct AncientEpPageRow {
    std::vector<Vec2> stages, boxes;
};
extern const ConfigTable<AncientEpPageRow> ancient_ep_pos;
