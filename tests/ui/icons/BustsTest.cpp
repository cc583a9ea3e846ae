/*
 * Checks that a speaker with a skeleton gets a moving bust and the others a still picture, whose
 * file name depends on the form of the id.
 */
#include "ui/icons/Busts.h"

#include "engine/TestEngine.h"
#include "engine/nodes/Skeleton.h"

#include <gtest/gtest.h>

TEST(Busts, MoveWhenTheyCanAndArePicturesOtherwise) {
    TestEngine test;
    Node& bust = test.scene().add(createSkeletonById("10001"));
    ASSERT_TRUE(dynamic_cast<Skeleton*>(&bust));
    const Rect before = bust.boxWithChildren();
    // Halfway through a breath the bust is taller by more than 1; after 4 seconds it is back at
    // its first height.
    test.pass(2);
    EXPECT_GT(bust.boxWithChildren().height, before.height + 1) << "it breathes";
    test.pass(2);
    EXPECT_NEAR(bust.boxWithChildren().height, before.height, 1);

    EXPECT_FALSE(dynamic_cast<Skeleton*>(createSkeletonById("H1").get()));
    const std::pair<const char*, const char*> pictures[] = {{"self", "lord_bust_1001.png"},
                                                            {"10015", "npc_bust_10015.png"},
                                                            {"CH11", "creeps_bust_CH11.png"},
                                                            {"H1", "hero_bust_H1.png"},
                                                            {"nobody", "bust_default.png"}};
    // An id that fits none of the forms gets the default picture.
    for (const auto& [speaker, picture] : pictures) EXPECT_EQ(getTextureFileById(speaker), picture);
    // The second id decides the kind of picture, the first one which: S1 is shown among the
    // creeps.
    EXPECT_EQ(getTextureFileById("S1", "CH11"), "creeps_bust_S1.png");
}
