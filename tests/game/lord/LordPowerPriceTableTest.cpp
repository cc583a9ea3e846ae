/*
 * Checks that potions bought on the same day get dearer, and that day limits exist just for some
 * numbers, against the tables in assets/config.
 */
#include "game/lord/LordPowerPriceTable.h"

#include "base/Tables.h"
#include "core/Services.h"

#include <gtest/gtest.h>

TEST(LordPowerPrice, RisesWithEachPotionOfTheDay) {
    Services services;
    services.make<Tables>(std::vector<std::string>{"assets/config"});
    struct Case {
        int bought, count;
        double price;
    };
    // The price covers the whole purchase: four from none cost 1100, of which the first two take
    // 200 and 300.
    for (const auto& [bought, count, price] :
         {Case{0, 1, 200}, {1, 1, 300}, {0, 4, 1100}, {3, 3, 1100}, {30, 1, 700}, {101, 1, 1200}})
        EXPECT_EQ(lordPowerPrice::getAllPrice("PW2", bought, count), price) << bought << " + " << count;
    EXPECT_EQ(lordPowerPrice::getDailyLimit("PW2", 3), 12);
    EXPECT_FALSE(lordPowerPrice::getDailyLimit("PW2", 17));
    EXPECT_FALSE(lordPowerPrice::isPricedByDay("IC"));
}
