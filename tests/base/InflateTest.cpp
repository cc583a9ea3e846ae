/*
 * Checks that inflated() gives back what deflated() packed, and nothing when the result would pass
 * the limit or the packed bytes are cut short or no zlib data.
 */
#include "base/Inflate.h"

#include <gtest/gtest.h>

TEST(Inflate, UnpacksWithinItsLimitOnly) {
    const std::string plain(100'000, 'x');
    const std::string packed = deflated(plain);
    EXPECT_LT(packed.size(), 1000u);
    EXPECT_EQ(inflated(packed, plain.size()), plain);
    EXPECT_EQ(inflated(packed, plain.size() - 1), std::nullopt);
    EXPECT_EQ(inflated(deflated(""), 0), "");

    EXPECT_EQ(inflated(packed.substr(0, packed.size() - 1), plain.size()), std::nullopt);
    EXPECT_EQ(inflated("", 10), std::nullopt);
    EXPECT_EQ(inflated("no zlib", 10), std::nullopt);
}
