// The alchemist as the map shows him.

#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

constexpr int alchemist = 10;

}  // namespace

// The marker goes from countDown to collect when the time is over, and it needs the alchemist's
// data to be shown. Entering the city again leaves it away until the state is loaded anew.
TEST(AlchemyBuilding, TheAlchemistsMarkerIsGoneAtTheNextEntryUntilHisDataComes) {
    TestCity city("veteran");
    city.hear<SHOW_ALCHEMY_VIEW>();
    EXPECT_TRUE(city.isOver(alchemist, "countDown"));
    // The clock jumps first, then the short pass lets the building notice it.
    city.clock.pass(900);
    city.pass(1.2s);
    EXPECT_FALSE(city.isOver(alchemist, "countDown"));
    EXPECT_FALSE(city.has("building10.BuildingIdel"));
    EXPECT_TRUE(city.isOver(alchemist, "collect"));

    gSceneMgr->enterMainCity();
    city.pass(3s);
    EXPECT_FALSE(city.isOver(alchemist, "collect"));
    city.comeBackTo([](Data&) {});
    city.hear<SHOW_ALCHEMY_VIEW>();
    city.tapOver(alchemist, "collect");
    EXPECT_EQ(city.heard(), "SHOW_ALCHEMY_VIEW");
    EXPECT_FALSE(city.server.received("Alchemy_View").empty());
}
