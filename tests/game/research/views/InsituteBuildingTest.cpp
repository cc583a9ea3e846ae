// A research as the map shows it.

#include "game/SoundScreen.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/research/HTechnologyCommand.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

// The number of the building in the city, also found in part names such as
// building20.BuildingIdel.
constexpr int institute = 20;

// Reads the level from the client's own data, not from the server. A technology that was never
// studied has no entry and counts as 0.
int levelOf(const char* tech) {
    const auto& known = _GPHC<HTechnologyCommand>()->getData().alreadyHaveTechnology;
    return known.contains(tech) ? known.at(tech).lv : 0;
}

// Asking for help leads to the guild's screens, which are closed again so that the city can be
// tapped.
void askForHelp(TestCity& city) {
    city.tapOver(institute, "help");
    city.closeGuilds();
}

}  // namespace

TEST(InsituteBuilding, AResearchEndsOutsideTheCityWithOneLevelMore) {
    TestCity city;
    city.tapBuilding(institute);
    EXPECT_EQ(city.ring(), "buildingInfo study job_item job_imme");

    // The research has to end while the city and its buildings are not on show, so the clock is
    // moved only after the change to the world map.
    gSceneMgr->enterWorld();
    city.pass(3s);
    city.clock.pass(900);
    city.pass(1.2s);
    EXPECT_EQ(levelOf("TCD1"), 1);
    gSceneMgr->enterMainCity();
    city.pass(3s);
    EXPECT_EQ(levelOf("TCD1"), 1);
    EXPECT_TRUE(city.has("building20.BuildingIdel"));
    city.tapBuilding(institute);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade study");

    // Nothing is changed on the server; the point is the fresh login, after which the finished
    // level must not be added again or lost.
    city.comeBackTo([](Data&) {});
    EXPECT_EQ(levelOf("TCD1"), 1) << "also when it ended before the login";
}

TEST(InsituteBuilding, AResearchIsHurriedByTheGuildAndBoughtOff) {
    TestCity city;
    city.comeBackTo([](Data& state) { state["lord"].set("lv", 11); });  // who may join a guild
    askForHelp(city);
    const std::string timer = HTechnologyCommand::getTimerID("TCD1");
    city.finishForDiamonds(institute, timer);
    EXPECT_EQ(levelOf("TCD1"), 1);

    _GPHP<HTechnologyProxy>()->requestStudyTechnology({.tech_id = "TCE1", .tech_lv = 2});
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(institute, "help")) << "each research has its own request";
    askForHelp(city);
    city.tapBuilding(institute);
    city.press("job_imme");
    // The research is brought to its end while the question about buying it off is still open. The
    // question must close by itself.
    _GPHC<HTechnologyCommand>()->hurryResearch(city.clock.now());
    city.pass(1.2s);
    EXPECT_EQ(levelOf("TCE1"), 2);
    EXPECT_FALSE(city.has("btn1")) << "nothing is left to buy";
}

TEST(InsituteBuilding, TellsItsResearchFromItsUpgrade) {
    TestCity city;
    city.comeBackTo([&](Data& state) {
        // Adds an upgrade of the institute to the research that is already running, so the ring
        // has to offer both kinds of hurrying side by side. The end is a whole number of seconds,
        // far enough off to last through the test.
        state["maincity"]["queue"].set(
            "1", Data::map({{"build_idu", institute}, {"time", std::floor(city.clock.now()) + 6000}}));
    });
    city.tapBuilding(institute);
    for (const char* button : {"Speed up", "Finish now", "Speed research", "Research now"})
        EXPECT_NE(city.tree().find(button), std::string::npos) << button;
    expectSoundScreen(city, "raised");
}
