/*
 * Follows one building work through all that shortens it and checks that the player's timer and
 * the server agree on its end. The running variable end holds the expected time: it is set when
 * the castle's upgrade starts and reduced by hand at each help. Technology, members, a lost
 * connection and the goddess act on it in turn, so each step rests on the ones before. At the end,
 * late news about finished works must leave the running ones alone.
 */
#include "base/Json.h"
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMgr.h"
#include "game/research/HTechnologyCommand.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

constexpr int castle = 1, camp = 71, farm = 74;

}  // namespace

TEST(HelpedWorks, EndForTheServerWhenTheyEndForThePlayer) {
    TestCity city;
    city.comeBackTo([](Data& state) {
        const Data buildings = state["maincity"]["building_list"];
        for (const auto& [slot, lv] : {std::pair("1", 7), {"2", 6}, {"41", 6}})
            buildings[slot].set("build_lv", lv);
        for (const char* code : {"R", "W", "S", "I"}) state["user_info"]["score"].set(code, 9000);
        state["lord"].set("lv", 20);
    });
    joinGuild(city);
    city.tapOver(farm, "free");
    city.pass(1.2s);
    const auto inGuild = [&](const auto& change) {
        city.server.with([&](localserver::World& world) { change(world.shared["guilds"]["1"]); });
    };
    // Changes both sides: the server's guild gets the technology's level, the player's manager its
    // effect. With one of them alone the two would reckon different building times.
    const auto raiseTechnology = [&](int lv, double share) {
        const Data raised = Data::map({{"id", "UT2"}, {"lv", lv}, {"exp", 0}});
        inGuild([&](Data guild) { guild.set("techs", Data::map({{"UT2", raised}})); });
        gGuildMgr->technology.addTechEffect(36, share);
    };
    const auto comeBack = [&] { city.comeBackTo([](const Data&) {}); };
    double end = 0;
    const auto expectEnd = [&](const char* when) {
        const std::string timer = BuildQueues::timerOf(city.on(castle));
        EXPECT_NEAR(gTimer->getCountDown(timer), end - getServerTime(), 1) << when;
    };

    raiseTechnology(2, 0.04);
    // A share of 0.04 leaves 0.96 of the time. It is reckoned before the order is given.
    end = getServerTime() + 0.96 * BuildOrders::upgradeCost(city.on(castle)).need_time;
    gCityMgr->orders.levelUp(city.on(castle));
    city.pass(0.5s);
    expectEnd("with the guild's technology");

    // The higher share comes while the castle is under work and must not shorten it: the next
    // expected end loses just the helps, 3 times 75 or 225 seconds.
    raiseTechnology(3, 0.06);
    city.tapOver(castle, "help");
    city.pass(20s);
    end -= 3 * 75;
    expectEnd("helped by the three members who are online");
    // Takes 60 seconds off on the server alone; the player has to find this out when his
    // connection is made again.
    city.server.with([](localserver::World& world) {
        Data work = world.accounts.at(gNetwork->getToken()).state["maincity"]["queue"]["1"];
        work.set("time", work["time"].number() - 60);
    });
    city.server.dropConnections();
    city.pass(15s);
    end -= 60;
    expectEnd("helped while the gate was away");
    city.clock.pass(300);
    comeBack();
    end -= 75;
    expectEnd("helped by the goddess");
    inGuild([](Data guild) { guild.set("god_lv", 4); });
    city.clock.pass(300);
    comeBack();
    end -= 90;
    expectEnd("helped once more at a higher level");
    // Coming back without time passing, and leaving the city and returning, must not count any
    // help a second time.
    comeBack();
    gSceneMgr->enterWorld();
    city.pass(3s);
    gSceneMgr->enterMainCity();
    city.pass(3s);
    expectEnd("seen again");

    city.tapOver(castle, "free");
    city.pass(1.2s);
    EXPECT_EQ(city.on(castle).build_lv(), 8);
    const double next = BuildOrders::upgradeCost(city.on(camp)).need_time;
    gCityMgr->orders.levelUp(city.on(camp));
    city.pass(0.5s);
    // The next work does profit from the raised share: 0.06 off leaves 0.94.
    EXPECT_NEAR(city.on(camp).need_time, 0.94 * next, 1);

    ASSERT_EQ(ask(RunningResearch{}), "TCD1");
    // One message for the building and one for the research, each with an end that passed a minute
    // ago. They name the same slot and technology as the running works, so matching by these alone
    // would end them wrongly.
    for (const int type : {1, 2}) {
        const Data info = Data::map({{"fid", gUser->getModuleData("lordInfo")["uid"]},
                                     {"type", type},
                                     {"idu", camp},
                                     {"t_id", "TCD1"},
                                     {"end_time", getServerTime() - 60},
                                     {"old", 1}});
        city.server.push("Ack_Union_Goddess_Help",
                         Data::map({{"msg", writeJson(Data::map({{"info", info}}))}}));
    }
    city.pass(3s);
    EXPECT_TRUE(city.on(camp).isWorkedOn()) << "another work there had ended";
    EXPECT_EQ(ask(RunningResearch{}), "TCD1");
}
