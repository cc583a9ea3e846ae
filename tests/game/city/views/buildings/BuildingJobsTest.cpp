// The works and jobs of any building as the map shows them, and the help with them.

#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

constexpr int castle = 1, institute = 20, barracks = 41, usedHospital = 69, highHospital = 70;

// The guest comes in with work on slot 74 in the only queue, so a test must end it before it can
// raise another building. The pause lets the finish take effect.
void freeTheQueue(TestCity& city) {
    gCityMgr->orders.finishForFree(city.on(74));
    city.pass(1.2s);
}

}  // namespace

TEST(BuildingJobs, AConstructionKeepsItsBarAndButtonWhenTheJobEnds) {
    TestCity city("veteran");
    // The cure on 69 ends after 20 s, the work on 70 after 200. At 30 s the cure is over, and its
    // end must not take away the bar or the free button of the work, which has about 170 s left.
    city.comeBackTo([&](Data& state) {
        state["maincity"]["queue"]["1"].set("build_idu", highHospital);
        state["maincity"]["queue"]["1"].set("time", city.clock.now() + 200);
        state["maincity"]["building_list"]["69"].set("curetime", city.clock.now() + 20);
    });
    city.clock.pass(30);
    city.pass(1.2s);
    EXPECT_FALSE(city.isOver(usedHospital, "countDown"));
    EXPECT_TRUE(city.isOver(highHospital, "countDown"));
    EXPECT_TRUE(city.isOver(highHospital, "free"));
}

TEST(BuildingJobs, HelpIsAskedOnceAndTheFreeFinishComesAtItsTime) {
    TestCity city;
    city.comeBackTo([](Data& state) { state["lord"].set("lv", 11); });  // who may join a guild
    city.hear<SHOW_GUILD_LIST_VIEW>();
    freeTheQueue(city);
    gCityMgr->orders.levelUp(city.on(castle));
    city.pass(0.5s);
    EXPECT_TRUE(city.isOver(castle, "help"));
    city.tapBuilding(castle);
    EXPECT_EQ(city.ring(), "buildingInfo speedUp_imme speedUp_item information gain")
        << "the guild's offer stays on its button";
    city.tapOver(castle, "help");
    EXPECT_EQ(city.heard(), "SHOW_GUILD_LIST_VIEW");
    city.closeGuilds();
    EXPECT_FALSE(city.isOver(castle, "help"));

    // Leaves about 300 s of the work. The free button is still missing after 1.2 s and there 3 s
    // later, so it has to come by itself as the time runs down, without a tap.
    city.clock.pass(city.on(castle).need_time - 303);
    city.pass(1.2s);
    EXPECT_FALSE(city.isOver(castle, "free"));
    city.pass(3s);
    EXPECT_TRUE(city.isOver(castle, "free"));
}

TEST(BuildingJobs, TheGuildsListDecidesOnHelpAndLosesOnlyTheOwnRequest) {
    TestCity city;
    auto& guild = *_GPHC<HGuildCommand>();
    guild.enter({.guild = {.guildId = "1"}});
    // Takes the question in place of the game and notes the slot and the type as a number, so
    // asking for the institute reads 20/2.
    gQuestions->obey<AskGroupHelp>(city.scope, [&](const AskGroupHelp& order) {
        city.note(text::of(order.build_idu, '/', static_cast<int>(order.type)));
    });
    city.obey<RequestGuildHelpList>();
    city.tapOver(institute, "help");
    EXPECT_EQ(city.heard(), "20/2");

    freeTheQueue(city);
    EXPECT_EQ(city.heard(), "RequestGuildHelpList");
    const Data request =
        Data::map({{"1", Data::map({{"type", 1}, {"idu", castle}, {"start_time", 1}, {"end_time", 2}})}});
    // The same request is filed under the player and under "other". The player's own, being in the
    // list already, hides the castle's help marker. When the work ends it must be picked out by
    // its owner, since slot, type and times are equal in both.
    guild.setHelpList(
        Data::map({{gUser->getModuleData("lordInfo")["uidk"].text(), request}, {"other", request}}));
    gCityMgr->orders.levelUp(city.on(castle));
    city.pass(0.5s);
    EXPECT_FALSE(city.isOver(castle, "help"));
    city.clock.pass(900);
    city.pass(1.2s);
    ASSERT_EQ(guild.getHelpList().size(), 1);
    EXPECT_EQ(guild.getHelpList().begin()->second.userId, "other");
}

TEST(BuildingJobs, AnOpenRingLeavesTheCountDownReadable) {
    TestCity city("veteran");
    const Vec2 foot = city.part("over70.countDown").position();
    city.tapBuilding(highHospital);
    const Rect bar = city.box("over70.countDown");
    for (const char* button : {"buildingInfo", "job_item", "job_imme"}) {
        // Heights grow upwards, so a button's upper edge may touch the lower edge of the bar but
        // not pass it. The bar makes room for the ring and returns to its old foot when the ring
        // closes.
        const Rect box = city.box(text::of("buildControl.", button));
        EXPECT_LE(box.top(), bar.y) << button;
    }
    getCityView()->unselectAllBuildings();
    EXPECT_EQ(city.part("over70.countDown").position(), foot);
}

TEST(BuildingJobs, TheFreeButtonLiesOverAMarkerAndGoesWithItsAnswer) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) { state["maincity"]["queue"]["1"].set("build_idu", barracks); });
    city.lookAt(barracks);
    city.tap("over41.free");
    city.pass(0.1s);
    EXPECT_FALSE(city.isOver(barracks, "free"));
    EXPECT_EQ(city.server.received("BuildingAction.freeBuild").size(), 1);
    EXPECT_TRUE(city.isOver(barracks, "collect")) << "one touch presses one button";
    city.tapOver(barracks, "collect");
    EXPECT_EQ(_GPHC<HBarracksCommand>()->getData().soldierData.at("S1").sum, 325);
}

TEST(BuildingJobs, AConstructionThatEndsBeforeItsPurchaseArrivesCostsNothing) {
    TestCity city;
    const double diamonds = gUser->getItem("D");
    // Changed on the server alone, without a new login: the player's side still takes the work for
    // running and sends the purchase, while the server finds it ended. The building must reach
    // level 4 with the diamonds untouched.
    city.server.with([&](localserver::World& world) {
        world.accounts.at(gNetwork->getToken()).state["maincity"]["queue"]["1"].set("time", 1);
    });
    gCityMgr->orders.finishAtOnce(city.on(74));
    city.pass(1.5s);
    EXPECT_EQ(city.on(74).build_lv(), 4);
    EXPECT_EQ(gUser->getItem("D"), diamonds);
}
