/*
 * Gathers the goods that several shop tables name and expects an item row with translated name and
 * description for those that aren't currencies. The gathering walks through nested data, so the
 * depth at which a table keeps its goods doesn't matter.
 */
#include "base/Files.h"
#include "base/Json.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/TestGame.h"

#include <gtest/gtest.h>

namespace {

/// The codes under "item" and "reward", wherever these stand.
void collectGoods(const Data& data, std::set<std::string>& goods) {
    for (const auto& [key, value] : data.entries()) {
        const bool names = key == "item" || key == "reward";
        // Takes a code standing alone, as in "item": "FS3". The loop below takes the keys of
        // counts, as in "reward": {"FS3": 2}.
        if (names && value.isText()) goods.insert(value.text());
        for (const auto& [code, count] : value.entries())
            if (names && count.isNumber()) goods.insert(code);
        collectGoods(value, goods);
    }
}

}  // namespace

// Pictures are the concern of another test: every item must have one.
TEST(GoodsOfTables, AreItemsWithNames) {
    TestGame game;
    for (const char* table : {"payment_vip_effect", "payment_svip", "diamond_store_FB", "daily_store_item",
                              "hero_store_item", "f_store_item", "f_stonestore_item"}) {
        // A new set for each table: one that can't be read or has changed its shape fails the
        // count below and isn't hidden by the others.
        std::set<std::string> goods;
        collectGoods(readJson(files::read(text::of("assets/config/", table, ".json")).value_or("")).data,
                     goods);
        EXPECT_GT(goods.size(), 3u) << table;
        for (const std::string& id : goods) {
            if (item::isCurrency(id)) continue;
            const ItemRow* row = items.find(id);
            // The row is tested first, since the other two conditions read through it.
            EXPECT_TRUE(row && gLanguage->hasKey(row->name) && gLanguage->hasKey(row->describe))
                << table << " names " << id;
        }
    }
}
