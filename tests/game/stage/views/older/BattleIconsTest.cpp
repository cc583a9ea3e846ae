/*
 * Makes an avatar of level 37 and a buff icon whose 2 is replaced by 3 layers, and looks for both
 * texts in the tree.
 */
#include "game/stage/views/older/BattleIcons.h"

#include "game/TestGame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(BattleIcons, ShowAHerosLevelAndTheStacksOfABuff) {
    TestGame game;
    Node& scene = gSceneMgr->getScene();
    scene.make<BattleAvatar>("H1", 37);
    scene.make<BuffIcon>("Buff_9_1.png", 2).setLayers(3);
    EXPECT_THAT(game.tree(), testing::AllOf(testing::HasSubstr("\"Lv.37\""), testing::HasSubstr("\"3\"")));
}
