/*
 * Checks that pressing a full skill button empties its anger bar, and that under auto fight a full
 * bar presses itself unless the button is silenced.
 */
#include "game/stage/views/older/OldSkillButtonView.h"

#include "engine/widgets/Bar.h"
#include "game/TestGame.h"
#include "game/stage/BattleOffers.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

TEST(OldSkillButtonView, SpendsAFullBarAndPressesItselfInAnAutomaticFight) {
    TestGame game;
    game.login();
    int presses = 0;
    auto& button =
        gSceneMgr->addView(std::make_unique<Node>()).make<OldSkillButtonView>("H1", [&](bool) { ++presses; });
    button.setName("old");
    button.setPosition({480, 320});
    // Waits a second so that the bar has reached its new share.
    const auto anger = [&] {
        game.pass(1s);
        return dynamic_cast<Bar&>(game.part("old.anger")).share();
    };

    button.setProgress(50);
    button.buttonHandle();
    EXPECT_FLOAT_EQ(anger(), 0.5f);
    button.setProgress(100);
    EXPECT_TRUE(game.has("old.flash"));
    game.tap("old");
    EXPECT_EQ(anger(), 0);
    EXPECT_FALSE(game.has("old.flash"));
    // The press at half anger called back too, but left the bar as it was.
    EXPECT_EQ(presses, 2);

    gAutoFight->toggle();
    button.setProgress(100);
    EXPECT_EQ(anger(), 0);
    button.setUnabled(true);
    button.setProgress(100);
    button.buttonHandle();
    EXPECT_EQ(anger(), 1);
    // The third press was the button's own; silenced, it neither presses itself nor obeys
    // buttonHandle.
    EXPECT_EQ(presses, 3);
}
