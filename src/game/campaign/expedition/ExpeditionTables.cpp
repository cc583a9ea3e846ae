/*
 * Maps the expedition's config tables to rows and answers for prices, single stages and whole map
 * pages. Prices are read from the general table at each call, and stages are looked up by their
 * number.
 */
#include "game/campaign/expedition/ExpeditionTables.h"

#include "engine/GeometryFields.h"

template <>
Fields<AncientEpStageRow> fieldsOf() {
    using Row = AncientEpStageRow;
    return {{"id", &Row::id, required},
            {"boss_id", &Row::boss_id},
            {"must_reward", &Row::must_reward},
            {"power", &Row::power},
            {"formation", &Row::formation}};
}

template <>
Fields<AncientEpPageRow> fieldsOf() {
    return {{"stages", &AncientEpPageRow::stages}, {"boxes", &AncientEpPageRow::boxes}};
}

const ConfigTable<StoreGoodsRow> expedition_store_item{"expedition_store_item"};
const ConfigTable<AncientEpPageRow> ancient_ep_pos{"ancient_ep_pos"};

static const ConfigTable<Data> general{"expedition_general"};
static const ConfigTable<AncientEpStageRow> stages{"themeactivity_expedition_formation"};

std::vector<int> expedition_general::getStoreRefreshPrice() {
    std::vector<int> prices;
    for (const Data& price : general["store_refresh_price"].values()) prices.push_back(int(price.whole()));
    return prices;
}

int expedition_general::getBuySoldierPrice(int soldiers) {
    // The price grows evenly with the count: at a unit price of 2, 50 soldiers cost 100.
    return soldiers * int(general["soldier_unit_price"].whole());
}

const AncientEpStageRow& themeactivity_expedition_formation::getConfigById(int stage) {
    return stages[stage];
}

std::vector<AncientEpStageRow> themeactivity_expedition_formation::getDataByPage(int page) {
    using expedition::STAGE_NUM_PER_PAGE;
    std::vector<AncientEpStageRow> rows;
    // Page 2 runs from (2 - 1) * 5 + 1 = 6 to 10. `find` leaves out a missing stage, so a row's
    // place in the result need not match its stage; use its `id`.
    for (int stage = (page - 1) * STAGE_NUM_PER_PAGE + 1; stage <= page * STAGE_NUM_PER_PAGE; ++stage)
        if (const AncientEpStageRow* row = stages.find(std::to_string(stage))) rows.push_back(*row);
    return rows;
}
