/*
 * Opens the ranking through the jump entry and taps through its kinds and tabs, checking what the
 * rows show, that one button opens a profile and that another sends one guild application.
 */
#include "game/SoundScreen.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/LordGame.h"
#include "game/lord/profile/ProfileMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

TEST(RankListView, ShowsLordsAndGuildsByEachMeasure) {
    LordGame game("veteran");
    const auto tap = [&](const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    };
    gUser->getModuleData("lordInfo").set("lv", 23);
    gJumpEntryMgr->goTo("rank");
    game.pass(1.5s);
    for (const char* kind : {"kind2", "kind3"}) {
        tap(std::string(kind) + ".choose");
        EXPECT_THAT(game.text("place1.value"), HasSubstr("lv."));
        expectSoundScreen(game);
    }
    // The space belongs to the pattern: a lone 0 at the end fails, while a figure such as 10
    // passes.
    EXPECT_THAT(game.text("own"), testing::Not(testing::EndsWith(" 0")));

    tap("tab2");
    EXPECT_THAT(game.text("place1.name"), testing::EndsWith("(S1)"));
    expectSoundScreen(game);
    tap("kind5.choose");
    tap("place2.btnSearch");
    game.pass(1s);
    EXPECT_TRUE(game.has("btnMail")) << "the lord's profile";
    gLordMgr->removeView<CheckLord>();
    tap("kind4.choose");
    tap("place1.btnJoin");
    EXPECT_EQ(game.server.received("APPLY_GUILD").size(), 1u);
}
