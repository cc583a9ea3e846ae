// The embassy's markers on the map.

#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

constexpr int embassy = 21;

}  // namespace

TEST(EmbassyBuilding, TheEmbassysMarkerGivesWayToHelpingAll) {
    TestCity city("veteran");
    _GPSP<SEmbassyProxy>()->requestEmbassyData();
    city.pass(0.5s);
    EXPECT_TRUE(city.isOver(embassy, "army"));
    tell(ShowHelpAllBtn{});
    EXPECT_FALSE(city.isOver(embassy, "army"));
    for (const bool accepted : {false, true}) {
        gQuestions->obey<HelpAll>(city.scope, [accepted](const HelpAll& order) { order.done(accepted); });
        city.tapOver(embassy, "helpAll");
        EXPECT_EQ(city.isOver(embassy, "army"), accepted);
    }
}
