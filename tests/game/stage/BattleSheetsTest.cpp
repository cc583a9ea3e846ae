/*
 * Loads the sheets of a battle and checks where their pictures end up: on one shared texture when
 * loaded together, and gone again after the release of a single figure.
 */
#include "engine/drawing/Pictures.h"
#include "game/TestGame.h"
#include "game/stage/BattleMapTable.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/AssetManager.h"

#include <gtest/gtest.h>

TEST(BattleSheets, FiguresBarsMissilesEffectsAndMapLieOnOnePage) {
    TestGame game;
    game.login();
    Scope scope;
    auto sheets = gAsset->getBattleResource({"MH1", "MCH13"}, {"MS2", "MC3"});
    // The sheets of the map join those of the fighters before the loading, as everything has to go
    // into one call to share a page.
    for (const std::string& sheet : sheetsOfMap("BR26")) sheets.push_back(sheet);
    gAsset->loadResource(scope, sheets, [](int, int) {});
    game.pass(1s);

    const auto page = engine().pictures().find("#BR26_40.jpg").texture;
    // Needed before the comparisons: if nothing had been loaded, one empty texture would equal
    // another and the test would pass.
    ASSERT_TRUE(page);
    for (const char* frame : {"#greenProgress", "#arrow_white", "#magicBall5"})
        EXPECT_EQ(engine().pictures().find(frame).texture, page) << frame;
    for (const char* id :
         {"MH1_skill_back", "blue_MS2_run_back", "red_MS2_float_front", "MC3_dead_front", "MH1_skill_tra",
          "MCH12_skill3_hit", "Fire_hit", "Buff_9", "Battle_effect_shuibo"}) {
        const auto animation = gAnimation->getAnimation(id);
        // Stops the test here, since the last frame of an empty animation must not be touched.
        ASSERT_FALSE(animation->frames.empty()) << id;
        EXPECT_EQ(animation->frames.back().texture, page) << id;
    }
}

TEST(BattleSheets, ASingleFigureIsLoadedAndFreedByItsId) {
    TestGame game;
    game.login();
    Scope scope;
    bool wasReady = false;
    const std::string sheet = gAsset->getAniResName("S3", "blue");
    const auto isLoaded = [] { return engine().pictures().has("#blue_MS3_stand_front_1.png"); };
    // The picture is looked for inside the callback, so it has to be there when the callback runs
    // and not merely a second later.
    gAsset->loadPlistAsync(scope, sheet, [&] { wasReady = isLoaded(); });
    game.pass(1s);
    EXPECT_TRUE(wasReady);
    // Released by the very name under which it was loaded.
    gAsset->releaseSourceByName(sheet);
    EXPECT_FALSE(isLoaded());
}
