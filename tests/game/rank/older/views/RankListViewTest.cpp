#include "game/SoundScreen.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/LordGame.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

TEST(RankListView, ShowsLordsAndGuildsByEachMeasure) {
    LordGame game("veteran");
    const auto tap = [&](const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    };
    gJumpEntryMgr->goTo("rank");
    game.pass(1.5s);
    for (const char* kind : {"kind2", "kind3"}) {
        tap(std::string(kind) + ".choose");
        EXPECT_THAT(game.text("place1.value"), HasSubstr("lv."));
        expectSoundScreen(game);
    }
    EXPECT_THAT(game.text("own"), testing::Not(HasSubstr(" 0")));
    tap("place1.btnSearch");
    game.pass(1s);
    EXPECT_FALSE(game.server.received("CheckLord").empty() && !game.has("btnBlock"));
}
