// The screen over the map and the figures on it, as the player touches them.

#include "core/ServerClock.h"
#include "game/world/HWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(WorldMapScreen, TheCompassLeadsBackToTheCastle) {
    TestWorld game("guest");
    // 12 cells across and 16 down make a distance of sqrt(144 + 256) = 20, the "20.0" of the
    // label. Both steps are even, so the target is a cell of the map too.
    const MeshId own = _GPHC<HWorldCommand>()->getSelfMeshId(), away{own.x + 12, own.y + 16};
    EXPECT_FALSE(game.has("tpBtn"));
    game.open(FOCUS_MESH_POS{{1, away}});
    EXPECT_EQ(game.text("num"), "20.0");
    const float needle = game.part("arrowSp").rotation();
    EXPECT_TRUE(-90 < needle && needle < 0) << "the castle lies up and to the left";
    EXPECT_EQ(game.text("place"), text::of("X:", away.x, "  Y:", away.y));
    // Besides leading the way, the compass is a button: a press brings the view home, and the
    // compass goes because there is nothing left to point at.
    game.press("tpBtn");
    EXPECT_FALSE(game.has("tpBtn"));
    EXPECT_EQ(game.text("place"), text::of("X:", own.x, "  Y:", own.y));

    game.open(FOCUS_MESH_POS{{1, away}});
    EXPECT_TRUE(game.has("tpBtn"));
    // Now the castle moves and the view doesn't. The distance becomes zero from the other side,
    // which has to hide the compass as well.
    game.server.push("Ack_Castle_Point",
                     Data::map({{"mapCellData", Data::map({{"x", away.x}, {"y", away.y}})}}));
    game.pass(1s);
    EXPECT_FALSE(game.has("tpBtn")) << "the castle has come to where the player looks";
}

TEST(WorldMapScreen, ATouchedFigureOpensItsMarchAndNotTheLandBelow) {
    TestWorld game("guest");
    const MeshId own = _GPHC<HWorldCommand>()->getSelfMeshId();
    // Whole seconds, with the start 50 before and the end 50 after. The figure is thus halfway
    // along its six cells, about three to the right of the castle, where the tap can find it.
    const double now = std::floor(getServerTime());
    game.server.push("Ack_Map_March_Recv",
                     Data::map({{"marchInfo", Data::list({Data::map({{"id", "7"},
                                                                     {"tp", March_Type::MARCH_TP_SCOUT},
                                                                     {"to", March_State::Go},
                                                                     {"startTime", now - 50},
                                                                     {"endTime", now + 50},
                                                                     {"startPosX", own.x},
                                                                     {"startPosY", own.y},
                                                                     {"endPosX", own.x + 6},
                                                                     {"endPosY", own.y}})})}}));
    game.pass(1s);
    std::string opened;
    int touchedTiles = 0;
    // Declared after the two variables that the listeners write to, so the listeners end before
    // these do.
    Scope scope;
    gNotificationCenter->addEventListener<SHOW_MARCH_INFO_VIEW>(
        scope, [&](const auto& show) { opened = show.marchId; });
    gNotificationCenter->addEventListener<TOUCH_TILE>(scope, [&](const auto&) { ++touchedTiles; });
    game.tap("march7");
    EXPECT_EQ(opened, "7");
    // The tap must end at the figure. If it went on to the map, the land below would open as well.
    EXPECT_EQ(touchedTiles, 0);
}
