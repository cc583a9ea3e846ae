/*
 * Builds icons from hero data alone and checks that rank parts survive a change of picture and
 * that a huge star count is bounded. The count is read from the icon's first child.
 */
#include "ui/icons/QVCommonIcon.h"

#include "core/TestCore.h"
#include "engine/text/Label.h"

#include <gtest/gtest.h>

TEST(QVCommonIcon, AHeroWithoutPictureStillHasHisRank) {
    TestCore core;
    const auto icon = createCommonIcon({.hero = {{.lv = 8, .star = 5, .military_lv = 7}}});
    EXPECT_TRUE(icon->itemIconOpen());
    EXPECT_TRUE(icon->itemFrame());
    EXPECT_TRUE(icon->icon2Bg());
    icon->setIcon("avatar_H2.png");
    EXPECT_TRUE(icon->itemFrame()->isInside(*icon)) << "another picture, the same rank";
}

TEST(QVCommonIcon, AnImpossibleNumberOfStarsIsNotDrawn) {
    TestCore core;
    const auto icon = createCommonIcon({.hero = {{.star = 2000000000}}});
    EXPECT_LT(icon->children().front()->children().size(), 20u);
}
