/*
 * Checks that colours become hex texts and are read back from these or from names, and that other
 * texts give none.
 */
#include "ui/widgets/QVColor.h"

#include <gtest/gtest.h>

TEST(QVColor, TextsOfColorsCanBeReadAgain) {
    EXPECT_EQ(QVColor::convertColor2({9, 172, 1}), "#09AC01");
    EXPECT_EQ(readColor("#09AC01"), QVColor::green);
    // Eight digits carry the opacity last: 78 in hex is 120.
    EXPECT_EQ(readColor("#130d0078"), (Color{19, 13, 0, 120}));
    EXPECT_EQ(readColor("QVColor.gold"), QVColor::gold);
    EXPECT_EQ(readColor("gold"), QVColor::gold);
    EXPECT_FALSE(readColor("QVColor.nonsense"));
    EXPECT_FALSE(readColor("#12345"));
}
