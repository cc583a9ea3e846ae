// Whatever the shops and gifts name has a row, a name and a picture.

#include "base/Files.h"
#include "base/Json.h"
#include "core/TestCore.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "game/hero/HeroTable.h"

#include <gtest/gtest.h>

#include <set>

namespace {

/// The ids under "item" and "reward", at any depth.
void collect(const Data& row, std::set<std::string>& ids) {
    row.each([&](std::string_view field, const Data& value) {
        // Decided by the field directly above the value. Deeper levels are judged by their own
        // field names when collect() calls itself.
        const bool isGoods = field == "item" || field == "reward";
        if (isGoods && value.isText()) ids.insert(value.text());
        if (isGoods && value.isMap())
            value.each([&](std::string_view id, const Data& count) {
                // A nested map or list is no count, so its key is not taken for an id; the search
                // still goes into it below. The id is a string_view, which emplace turns into a
                // string and insert would not accept.
                if (!count.isContainer()) ids.emplace(id);
            });
        if (value.isContainer()) collect(value, ids);
    });
}

}  // namespace

TEST(Goods, OfAllShopsAndGiftsExist) {
    // A local of the whole test, so it lives until the last check.
    const TestCore core;
    // One set for the tables together, so an id that several of them name is checked once.
    std::set<std::string> ids;
    for (const char* table : {"payment_mb",
                              "payment_mb_PA",
                              "payment_mb_RU",
                              "payment_login",
                              "payment_login_novice",
                              "payment_first_giving",
                              "period_payment2",
                              "payment_friend_invite",
                              "payment_server_new_RU",
                              "new_server_fourteenday2",
                              "payment_sevenday_buy",
                              "payment_sevenday_task",
                              "payment_sevenday_total",
                              "payment_vip_effect",
                              "payment_svip",
                              "diamond_store_FB",
                              "diamond_store_PA",
                              "daily_store_item",
                              "hero_store_item",
                              "f_store_item",
                              "f_stonestore_item",
                              "diamond_factory"}) {
        const JsonResult file =
            readJson(files::read(text::of("assets/config/", table, ".json")).value_or(""));
        // Ends the test at the first table with a parse error, with its name in the message.
        ASSERT_EQ(file.error, "") << table;
        collect(file.data, ids);
    }
    EXPECT_GT(ids.size(), 100u);
    for (const std::string& id : ids) {
        // A gift may be a hero, which has its row in the other table and is not looked up as an
        // item.
        if (heroes.find(id)) continue;
        const ItemRow* row = items.find(id);
        // Must be an ASSERT, because the next lines read through row.
        ASSERT_TRUE(row) << id;
        // row->name is the key of the text. A shown name equal to it would mean that the key was
        // not translated.
        EXPECT_NE(item::getNameById(id).text, row->name) << id;
        EXPECT_TRUE(engine().pictures().has(row->iconName + "_80_80.png")) << id;
    }
}
