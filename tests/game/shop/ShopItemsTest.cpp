/*
 * Reads the shop and payment tables found in the config folder and expects an item or a hero
 * behind the codes they name. search() goes down through the data until it meets a naming field,
 * and expectItems() then resolves what stands there.
 */
#include "base/Files.h"
#include "base/Json.h"
#include "core/TestCore.h"
#include "core/tables/ItemTable.h"
#include "game/hero/HeroTable.h"

#include <gtest/gtest.h>

#include <array>
#include <filesystem>

namespace {

/// One code, a list of them, or counts by their codes. A gift may be a hero.
void expectItems(const Data& named, const std::string& table) {
    if (named.isText()) {
        EXPECT_TRUE(items.find(named.text()) || heroes.find(named.text())) << named.text() << " in " << table;
    } else if (named.isList()) {
        for (const Data& each : named.values()) expectItems(each, table);
    } else {
        // The key goes back in as a text and ends in the first branch; the count is not looked at.
        for (const auto& [code, count] : named.entries()) expectItems(code, table);
    }
}

void search(const Data& data, const std::string& table) {
    constexpr std::array naming{"item", "reward", "type_price", "coin_type"};
    for (const auto& [key, value] : data.entries())
        if (std::ranges::find(naming, key) != naming.end())
            expectItems(value, table);
        else
            search(value, table);
}

}  // namespace

TEST(ShopItems, WhatIsSoldOrGivenExists) {
    const TestCore core;
    const Tables tables{{"assets/config"}};
    int read = 0;
    for (const auto& file : std::filesystem::directory_iterator("assets/config")) {
        const std::string name = file.path().stem();
        // No start is the beginning of another, so a file matches once at most and read counts
        // files.
        for (const char* start :
             {"payment_", "diamond_store", "daily_store", "hero_store", "f_store_", "f_stone", "store_show"})
            if (name.starts_with(start)) {
                search(readJson(files::read(file.path()).value_or("")).data, name);
                ++read;
            }
    }
    // Without this the test would pass when no file name matches.
    EXPECT_GT(read, 0);
}
