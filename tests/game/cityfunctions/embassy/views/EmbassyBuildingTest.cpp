// The embassy's markers on the map.

#include "game/Finger.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/guild/GuildGame.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

constexpr int embassy = 21;

}  // namespace

// Two markers compete for the place over the embassy. While help can be given, helpAll hides the
// army marker, which returns only after the server has accepted the help.
TEST(EmbassyBuilding, TheEmbassysMarkerGivesWayToHelpingAll) {
    TestCity city("veteran");
    joinGuild(city);
    _GPSP<SEmbassyProxy>()->requestEmbassyData();
    city.pass(0.5s);
    EXPECT_TRUE(city.isOver(embassy, "army"));
    tell(ShowHelpAllBtn{});
    EXPECT_FALSE(city.isOver(embassy, "army"));
    // Just one request is refused. The first round of the loop therefore leaves the army hidden,
    // and the second brings it back.
    city.server.upset("Help_All", {.refusal = "msg_code_2"}, 1);
    for (const bool accepted : {false, true}) {
        city.tapOver(embassy, "helpAll");
        city.pass(0.5s);
        EXPECT_EQ(city.isOver(embassy, "army"), accepted);
    }
}

TEST(EmbassyBuilding, ADoubleTapOnTheMarkerOpensTheRing) {
    TestCity city("veteran");
    city.lookAt(embassy);
    // The point is taken once before the taps, so both land on the same spot whatever the first
    // one changes there.
    const Vec2 marker = city.box("over21.army").centre();
    for (int taps = 0; taps < 2; ++taps) fingerTap(city, marker, 0.2s);
    city.pass(1s);
    EXPECT_TRUE(city.has("buildControl"));
}
