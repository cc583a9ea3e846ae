/*
 * Checks which figure stands in for one that the installed package lacks, and how the lookups for
 * pictures and animations use the battle's tables. The substitution is tested first as a plain
 * function of id and package, then through the lookups with the edition's flag set. Reloading is
 * tested for success, which gives new tables, and for a broken file, which keeps the old ones.
 */
#include "game/hero/ConfigManager.h"

#include "base/Files.h"
#include "battle/tables/BattleTables.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "game/TestGame.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/AssetManager.h"

#include <gtest/gtest.h>

TEST(ConfigManager, AFigureThatIsNotDownloadedHasAStandBy) {
    const struct {
        const char *id, *small, *predownloaded;
    } cases[] = {{"H14", "H14", "H14"}, {"H2", "H13", "H2"},      {"H5", "H13", "H13"},
                 {"CH3", "CH7", "CH3"}, {"CH1", "CH7", "CH7"},    {"S5", "S5", "S5"},
                 {"S9", "S4", "S4"},    {"C7", "C2", "C7"},       {"C15", "C5", "C5"},
                 {"SH1", "SH1", "SH1"}, {"S9_2", "S9_2", "S9_2"}, {"", "", ""}};
    using enum ConfigManager::Packages;
    for (const auto& [id, small, predownloaded] : cases) {
        EXPECT_EQ(ConfigManager::standByFor(id, Small), small);
        EXPECT_EQ(ConfigManager::standByFor(id, Predownloaded), predownloaded);
        EXPECT_EQ(ConfigManager::standByFor(id, All), id);
    }
}

TEST(ConfigManager, SheetsAndAnimationsFollowTheBattlesTables) {
    TestGame game;
    game.login();
    // The colour becomes part of the name for S9 but not for C9.
    EXPECT_EQ(gAsset->getAniResName("S9", "red"), "red_MS9");
    EXPECT_EQ(gAsset->getAniResName("C9", "red"), "MC9");
    EXPECT_FALSE(gConfig->getImgById("nobody"));
    EXPECT_EQ(gAnimation->getHumanAnimation("MS1", "attack", "front", "blue")->frames.size(), 17u);
    EXPECT_EQ(gConfig->getFrameNumById("Fire_hit")->num, 8);
    EXPECT_EQ(gConfig->getFrameNumById("DropGold")->num, 16);
    EXPECT_FALSE(gConfig->tables()->getFrameNumById("DropGold")) << "a verification host doesn't know it";

    // Taken before the reload, to show that the manager then hands out other tables than these.
    const auto ofRunningBattle = gConfig->tables();
    EXPECT_TRUE(gConfig->reload());
    EXPECT_NE(gConfig->tables(), ofRunningBattle);

    // Set after the tables were loaded and without another reload, so the flag must count at each
    // lookup: S9 gave red_MS9 above and gives red_MS4 now.
    gEdition->IS_SMALL_PKG = true;
    EXPECT_EQ(gConfig->getImgById("H5"), "MH13");
    EXPECT_EQ(gAsset->getAniResName("S9", "red"), "red_MS4");
}

TEST(ConfigManager, ABrokenFileLeavesTheTablesAsTheyAre) {
    TestGame game;
    const auto before = gConfig->tables();
    // A lone brace is not valid JSON. The reload has to report failure and leave the very same
    // tables in place.
    files::write(engine().writableFolder() + "/packages/config/EffectAnimationConfig.json", "{");
    game.expectError("EffectAnimationConfig.json");
    EXPECT_FALSE(gConfig->reload());
    EXPECT_EQ(gConfig->tables(), before);
}
