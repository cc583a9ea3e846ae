/*
 * Checks what a player may see of the others in the payment ranking: their diamonds and their
 * numbers.
 */
#include "game/activity/welfare/PaymentRankRecords.h"

#include <gtest/gtest.h>

TEST(PaymentRankRecords, ARankDecidesWhoseDiamondsAPlayerSees) {
    struct Case {
        int viewer;
        std::string seen;  ///< of the places 1 to 10
    };
    // Rank 3 sees all ten, rank 7 those from 5 on, and 0, without a rank, just the tenth.
    for (const Case& test : {Case{3, "++++++++++"}, {7, "----++++++"}, {0, "---------+"}}) {
        std::string seen;
        for (int rank = 1; rank <= 10; ++rank)
            seen += PaymentRankRow{.rank = rank}.isNumShownTo(test.viewer) ? '+' : '-';
        EXPECT_EQ(seen, test.seen) << test.viewer;
    }
}

TEST(PaymentRankRecords, OnlyTheEndOfAPlayersNumberIsShown) {
    // The first three digits turn into stars.
    for (const auto& [uid, shown] : {std::pair{"123", "***"}, {"12345", "***45"}, {"1234567", "***4567"}})
        EXPECT_EQ(PaymentRankRow{.uid = uid}.maskedUid(), shown);
}
