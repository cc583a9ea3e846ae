/*
 * Sends armies through a WorldServer and follows them until they are home again. A march goes from
 * Go through Stay, where there is something to wait for, to Back, and eTime is the end of its
 * present step; passStep moves the clock exactly there. Outcomes are read from the state, the
 * pushed messages and the MarchReports, which a taker collects in a list for the whole program.
 * Soldiers leave the castle when they set out, while goods count only once the army is back.
 */
#include "localserver/world/Marches.h"

#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/world/WorldServer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

using namespace localserver;

namespace {

// Declared before the taker, which appends to it. The list is not emptied between tests, so
// lastReport gives the newest report of the whole run and should be read only after a step that
// reports something.
std::vector<MarchReport> reports;
const ReportTaker taker([](Caller&, const MarchReport& report) { reports.push_back(report); });

// EXPECT instead of ASSERT, as ASSERT cannot be used in a function that returns a value. The
// second check is needed because back() on an empty vector is undefined.
MarchReport lastReport() {
    EXPECT_FALSE(reports.empty());
    return reports.empty() ? MarchReport{} : reports.back();
}

constexpr Place aldous{110, 230}, ysolde{114, 236}, corwin{126, 244}, maren{130, 250}, gruff{90, 200},
    ravensWonder{128, 256}, hollowWonder{896, 256}, nest{118, 250}, bareLand{122, 234};
constexpr double day = 86'400;

// Each test gets a new server, in which the castle allows one march at first. The helpers
// therefore look at the first march alone; with several under way they would not tell which one is
// meant.
struct Marches : testing::Test {
    /// Clears a cell of whatever grows there.
    void makeBare(Place place) { mapAt(server.all(), "changes").set(place.key(), Data::map({{"until", 0}})); }
    // The returned Data is a handle, so setting a field on it changes the march on the server. It
    // is null when no army is out.
    Data onlyMarch() { return server.marches().size() ? server.marches().values().front() : Data(); }
    int stateOf() { return static_cast<int>(onlyMarch()["marchTo"].whole()); }
    /// Until what the army does now is over.
    void passStep() { server.pass(onlyMarch()["eTime"].number() - server.now); }

    WorldServer server;
};

}  // namespace

TEST_F(Marches, AnArmyGathersWhatItCanCarryAndItCountsAtHome) {
    const Place field = server.nearest(CellKind::Field, 1);
    // Taken as plain numbers before the march, since handles would show the values after it.
    const double stored = server.cell(field)["info"]["num"].number(), food = server.money("R");
    ASSERT_TRUE(server.march(MarchKind::Gather, field, 100));
    EXPECT_EQ(server.soldiers()["curnum"], 180);
    EXPECT_EQ(server.pushed("Ack_Synchro_Self_Soldier_Num")["soldier"][1]["march"], 100);
    EXPECT_EQ(server.state()["more"]["deeds"]["ever"][deed::gathering], 1);

    // Three steps follow: arrival at the field, the end of the gathering, and the return. The food
    // is still unchanged after the second, because the load belongs to the player only at home.
    passStep();
    EXPECT_EQ(stateOf(), int(MarchState::Stay));
    EXPECT_EQ(server.cell(field)["marchId"], onlyMarch()["marchId"]);
    passStep();
    EXPECT_EQ(stateOf(), int(MarchState::Back));
    EXPECT_EQ(server.money("R"), food);
    passStep();
    EXPECT_EQ(server.marches().size(), 0u);
    // 100 soldiers bring 800, so each carries 8. The field loses the same amount.
    EXPECT_EQ(server.money("R"), food + 800);
    EXPECT_EQ(server.pushed("Ack_Item_Num")["resItem"][1]["diff"], 800);
    EXPECT_EQ(server.soldiers()["curnum"], 280);
    EXPECT_EQ(server.cell(field)["info"]["num"], stored - 800);
    EXPECT_EQ(lastReport().goods["R"], 800);
    EXPECT_EQ(server.ask("LordAction.lordView").info["stat"][2][1], 18500 + 800);
}

TEST_F(Marches, ALairGivesNoMoreThanTheWorkshopHasRoomFor) {
    // Enough soldiers for three marches of 1000, so that each round is won and only the free room
    // differs.
    server.state()["soldier_list"]["S1"].set("sum", 9000);
    for (const int free : {0, 1, 3}) {
        Data vessels = Data::map();
        // Fills the places behind the free ones: with free 1 the places 2 and 3 are taken, with
        // free 3 none.
        for (int place = free + 1; place <= 3; ++place)
            vessels.set(text::of(place), Data::map({{"id", "ORE1"}}));
        server.state().set("alchemy_data", vessels);
        ASSERT_TRUE(server.march(MarchKind::Attack, server.nearest(CellKind::Nest, 2), 1000));
        server.pass(2 * day);
        EXPECT_TRUE(lastReport().isWon);
        // The lair has two pieces to give. With 0 free places none arrives, with 1 one, and with 3
        // both, which leaves the workshop with 3, 3 and 2 vessels.
        EXPECT_EQ(lastReport().goods["ORE2"].whole(), std::min(free, 2));
        EXPECT_EQ(server.state()["alchemy_data"].size(), free == 3 ? 2u : 3u);
    }
}

TEST_F(Marches, WhatFellDueWhileThePlayerWasAwayIsSettledAtTheLogin) {
    const double food = server.money("R");
    ASSERT_TRUE(server.march(MarchKind::Gather, server.nearest(CellKind::Field, 1), 100));
    // Only the clock moves, as while the player is away; pass would settle the march before the
    // login could.
    server.now += day;
    const Data info = server.ask("IndexAction.run").info;
    EXPECT_EQ(info["user_info"]["score"]["R"], food + 800);
    EXPECT_EQ(info["soldier_list"]["S1"]["march"], 0);
    EXPECT_LT(lastReport().time, server.now - day / 2) << "the report has the time at which it happened";
}

TEST_F(Marches, AnArmyMeetsALordAsHeWasWhenItArrived) {
    const Data lord = server.all()["lords"]["u3"];
    // The number is copied, while lord is a handle that follows his growth. The report must show
    // the old strength although he is more than five times as strong when the test looks.
    const double before = lord["sword"].number();
    ASSERT_TRUE(server.march(MarchKind::Attack, corwin, 100));
    server.now += 30 * day;
    // The arrival, long past by now, is settled within this second. Were the lords brought up to
    // the present first, the army would meet the grown one.
    server.pass(1);
    EXPECT_EQ(lastReport().other.power, before);
    EXPECT_GT(lord["sword"].number(), 5 * before);
}

TEST_F(Marches, AnArmyMeetsTheMonsterAgainstWhichItHasSetOut) {
    const Place place = server.nearest(CellKind::Monster, 2);
    for (const char* monsterIs : {"whole", "wounded by the last army"}) {
        const Data monster = server.cell(place)["info"];
        // One second before the monster's time is over, so that another one takes its place on the
        // map while the army is still on its way.
        server.now = monster["eT"].number() - 1;
        ASSERT_TRUE(server.march(MarchKind::Monster, place, 30));
        server.pass(2);
        EXPECT_FALSE(server.cell(place)["info"] == monster) << "the map shows another one";
        passStep();
        EXPECT_EQ(lastReport().cell["info"], monster) << monsterIs;
        // Brings the army home, as the castle would refuse the march of the next round otherwise.
        passStep();
    }
}

TEST_F(Marches, ARallyMeetsTheLairAgainstWhichItWasCalled) {
    server.joinRavens();
    const Place place = server.nearest(CellKind::Nest, 1);
    const Data lair = server.cell(place)["info"];
    server.now = lair["eT"].number() - 1;
    ASSERT_TRUE(server.march(MarchKind::CallRally, place, 30, R"(, "lastTime": 300)"));
    // The first step is the wait for others to join, 300 seconds long, and the second is the way
    // to the lair.
    for (int step = 0; step < 2; ++step) passStep();
    EXPECT_FALSE(server.cell(place)["info"] == lair) << "the map shows another one";
    EXPECT_EQ(lastReport().cell["info"], lair);
}

TEST_F(Marches, AnArmyCalledHomeEarlyBringsItsShare) {
    const Place field = server.nearest(CellKind::Field, 1);
    const double food = server.money("R");
    server.march(MarchKind::Gather, field, 100);
    passStep();
    // Half of the gathering time, rounded down to whole seconds. Half of the full 800 is 400, and
    // the bounds of 300 and 500 leave room for the rounding.
    server.pass(std::floor((onlyMarch()["eTime"].number() - server.now) / 2));
    server.send("Req_GoBack_Collect_Res", text::of(R"({"x": )", field.x, R"(, "y": )", field.y, "}"));
    EXPECT_EQ(stateOf(), int(MarchState::Back));
    passStep();
    EXPECT_GT(server.money("R"), food + 300);
    EXPECT_LT(server.money("R"), food + 500);
}

TEST_F(Marches, OrdersThatDoNotFitAreRefusedAndCostNothing) {
    server.joinRavens();
    const Place field = server.nearest(CellKind::Field, 1), monster = server.nearest(CellKind::Monster, 1);
    makeBare(bareLand);
    // A text copy to compare with at the end. No time passes in between, so any difference would
    // be the cost of a refused order.
    const std::string before = writeJson(server.state());
    // Each row breaks one rule: 281 is one soldier more than the castle has, 77 is no kind of
    // march, 120, 240 is the player's own castle, and r9 is no rally. The rows for bareLand rely
    // on makeBare, or something might grow there after all.
    const struct {
        MarchKind kind;
        Place to;
        int soldiers;
        const char* more = "";
    } cases[] = {
        {MarchKind::Gather, field, 0},
        {MarchKind::Gather, field, -5},
        {MarchKind::Gather, field, 281},
        {MarchKind::Gather, bareLand, 10},
        {MarchKind::Gather, {121, 234}, 10},
        {MarchKind::Gather, {-2, 4}, 10},
        {MarchKind{77}, field, 10},
        {MarchKind::Monster, field, 10},
        {MarchKind::Attack, {120, 240}, 10},
        {MarchKind::Attack, field, 10},
        {MarchKind::Camp, monster, 10},
        {MarchKind::Transport, ysolde, 0},
        {MarchKind::Transport, ysolde, 0, R"(, "resources": {"R": 9000000})"},
        {MarchKind::Transport, ysolde, 0, R"(, "resources": {"R": -5})"},
        {MarchKind::Transport, ysolde, 0, R"(, "resources": {"D": 5})"},
        {MarchKind::Transport, gruff, 0, R"(, "resources": {"R": 5})"},
        {MarchKind::Help, corwin, 10},
        {MarchKind::Help, gruff, 10},
        {MarchKind::Wonder, ravensWonder, 10},
        {MarchKind::CallRally, gruff, 10},
        {MarchKind::CallRally, gruff, 10, R"(, "lastTime": 99999)"},
        {MarchKind::JoinRally, aldous, 10, R"(, "massId": "r9")"},
    };
    for (const auto& [kind, to, soldiers, more] : cases) {
        EXPECT_FALSE(server.march(kind, to, soldiers, more)) << int(kind) << " to " << to.key() << more;
        EXPECT_TRUE(server.pushed("ACK_ERROR_CODE")) << int(kind) << " to " << to.key() << more;
    }
    EXPECT_EQ(writeJson(server.state()), before);

    // After all the refusals an order that fits still goes out, and it uses up the only march the
    // castle allows.
    ASSERT_TRUE(server.march(MarchKind::Gather, field, 10));
    EXPECT_FALSE(server.march(MarchKind::Camp, bareLand, 10)) << "the castle allows one march";
}

TEST_F(Marches, HeroesAndLordMarchOnce) {
    // Writes the request itself in order to choose lord and heroes. An order counts as accepted
    // when there is one march more than before.
    const auto send = [&](const char* leaders) {
        const std::size_t before = server.marches().size();
        server.send("Req_March", text::of(R"({"tp": 1, "x": 122, "y": 234, "formation": {)", leaders,
                                          R"(, "soldier": [{"k": "S1", "v": 10}]}})"));
        return server.marches().size() > before;
    };
    makeBare(bareLand);
    EXPECT_FALSE(send(R"("lord": 2, "hero": [{"k": "H1"}, {"k": "H1"}])"));
    EXPECT_FALSE(send(R"("lord": 2, "hero": [{"k": "H99"}])"));
    ASSERT_TRUE(send(R"("lord": 2, "hero": [{"k": "H1"}])"));
    EXPECT_EQ(server.state()["lord"]["lordState"], 2);
    EXPECT_EQ(server.state()["heroView"]["had"]["H1"]["march"], 1);
    // A higher castle allows a further march. Without this the next two orders would fail for the
    // limit, and nothing would be shown about hero and lord.
    server.state()["maincity"]["building_list"]["1"].set("build_lv", 6);
    EXPECT_FALSE(send(R"("lord": 0, "hero": [{"k": "H1"}])"));
    EXPECT_FALSE(send(R"("lord": 2, "hero": [])"));

    // The army has to reach its camp before it can be called home from there; only after the way
    // back are lord and hero free again.
    passStep();
    server.send("Req_GoBack_Camp", R"({"x": 122, "y": 234})");
    passStep();
    EXPECT_EQ(server.state()["lord"]["lordState"], 1);
    EXPECT_EQ(server.state()["heroView"]["had"]["H1"]["march"], 0);
}

TEST_F(Marches, AMonsterLosesHealthUntilItVanishesAndPays) {
    const Place monster = server.nearest(CellKind::Monster, 1);
    const double gold = server.money("G");
    double health = 100, power = server.state()["a_power"].number();
    // The limit of five ends the loop even if the blows should do nothing; the check for 0
    // afterwards then fails.
    for (int attacks = 0; health > 0 && attacks < 5; ++attacks) {
        ASSERT_TRUE(server.march(MarchKind::Monster, monster, 100));
        // Each attack costs 5, taken when the army sets out. The expected value is lowered within
        // the comparison and carries over to the next round.
        EXPECT_EQ(server.state()["a_power"].number(), power -= 5);
        passStep();
        EXPECT_LT(lastReport().healthAfter, health);
        health = lastReport().healthAfter;
        EXPECT_EQ(server.cell(monster)["info"]["hp"].number(), health);
        passStep();
    }
    EXPECT_EQ(health, 0);
    // The tally rises by one for the monster, however many attacks it took.
    EXPECT_EQ(server.ask("LordAction.lordView").info["stat"][2][2], 7 + 1);
    EXPECT_FALSE(server.cell(monster));
    EXPECT_GT(server.money("G"), gold);
    EXPECT_GT(server.soldiers()["hurt"].whole(), 20);
    EXPECT_EQ(server.soldiers()["march"], 0);
    // The empty cell is not lasting: within a day something stands there again.
    server.pass(day);
    EXPECT_TRUE(server.cell(monster)) << "nature makes it good";
}

TEST_F(Marches, ActionPowerThatComesBackIsTold) {
    server.state().set("a_power", 2);
    // One point returns in 300 seconds. A second earlier nothing may be pushed, and with the 300th
    // the 2 become 3.
    server.pass(299);
    EXPECT_FALSE(server.pushed("Ack_Action_Power"));
    server.pass(1);
    EXPECT_EQ(server.pushed("Ack_Action_Power")["aPower"], 3);
}

TEST_F(Marches, BoostsQuickenTheGatheringAndHardenTheBlows) {
    const auto begin = [this](const char* boost) {
        server.state()["more"]["boosts"].set(boost, Data::map({{"endTime", server.now + 7 * day}}));
    };
    // Measures only the stay in the field, between the arrival and the end of the gathering, then
    // brings the army home so that the next one can leave. The load is checked too, as a boost
    // must shorten the time and not the yield.
    const auto gather = [this] {
        EXPECT_TRUE(server.march(MarchKind::Gather, server.nearest(CellKind::Field, 1), 100));
        passStep();
        const double seconds = onlyMarch()["eTime"].number() - server.now;
        passStep();
        EXPECT_EQ(lastReport().goods["R"], 800);
        passStep();
        return seconds;
    };
    const double usual = gather();
    begin("SPD_C1");
    // Half as fast again: what usually takes 300 seconds is done in 200.
    EXPECT_NEAR(gather(), usual / 1.5, 1);

    const auto strike = [this] {
        EXPECT_TRUE(server.march(MarchKind::Monster, server.nearest(CellKind::Monster, 1), 30));
        passStep();
        passStep();
        return lastReport().healthBefore - lastReport().healthAfter;
    };
    const double blow = strike();
    EXPECT_GT(blow, 10);
    begin("MDMGS1");
    EXPECT_NEAR(strike(), blow * 1.2, 1);
    // The boost from before is still running, so the two multiply: a blow of 20 becomes 24 with
    // the first and 36 with both.
    begin("ATK_M2");
    EXPECT_NEAR(strike(), blow * 1.2 * 1.5, 2);
}

TEST_F(Marches, HealthAndWhatOneKindOfSoldiersHasCountInAFight) {
    struct Outcome {
        double blow, wounded;
    };
    // Each hunt has a server of its own, which hides the one of the fixture, so that no buff or
    // wounded monster carries over. Its report still reaches the common list.
    const auto hunt = [](const char* buff) {
        WorldServer server;
        server.state()["more"]["late"].set("update_buff", Data::map({{buff, 0.5}}));
        server.state()["soldier_list"].set("S2", Data::map({{"sum", 1000}, {"lv", 1}}));
        const Place monster = server.nearest(CellKind::Monster, 1);
        server.send("Req_March", text::of(R"({"tp": 11, "x": )", monster.x, R"(, "y": )", monster.y,
                                          R"(, "formation": {"lord": 0, "hero": [],
                                               "soldier": [{"k": "S2", "v": 100}]}})"));
        server.pass(day);
        return Outcome{100 - lastReport().healthAfter, lastReport().own.hurt["S2"].number()};
    };
    // The measure for the others is taken with a buff that has no part in a fight, so all the
    // hunts have an entry in update_buff and differ only in which one.
    const Outcome usual = hunt("10_spd_build");
    EXPECT_GT(usual.wounded, 10);
    EXPECT_NEAR(hunt("2_atk_p").blow, usual.blow * 1.5, 1) << "S2 are archers";
    // A buff for another kind of soldiers must change nothing at all, hence the exact comparison.
    EXPECT_EQ(hunt("3_atk_p").blow, usual.blow);
    for (const char* buff : {"2_def_p", "2_hp", "9_hp"}) {
        EXPECT_EQ(hunt(buff).blow, usual.blow) << buff;
        // A bonus of 0.5 divides the losses by 1.5: 30 wounded become 20. The blow stays as it
        // was.
        EXPECT_NEAR(hunt(buff).wounded, usual.wounded / 1.5, 1) << buff;
    }
}

TEST_F(Marches, AnAttackEndsTheOwnShieldUnlessAShieldForbidsIt) {
    server.state()["more"]["boosts"].set("SHIELD_1", Data::map({{"endTime", server.now + day}}));
    EXPECT_TRUE(server.cell({120, 240})["info"]["shield"]);
    // The order is refused, and a refused attack must not cost the player his own shield.
    EXPECT_FALSE(server.march(MarchKind::Attack, maren, 200));
    EXPECT_TRUE(server.cell({120, 240})["info"]["shield"]);
    ASSERT_TRUE(server.march(MarchKind::Attack, gruff, 200));
    // The shield is gone as soon as the army sets out, not only when it arrives.
    EXPECT_FALSE(server.cell({120, 240})["info"]["shield"]);
    passStep();
    EXPECT_TRUE(lastReport().isWon);
    EXPECT_EQ(server.cell(gruff)["info"]["attack"], "2");
    // Read after the fight but before the return, so the difference at home is exactly what the
    // report says was taken.
    const double food = server.money("R"), brought = lastReport().goods["R"].number();
    passStep();
    EXPECT_EQ(server.money("R"), food + brought);
}

TEST_F(Marches, ACampStaysUntilItIsCalledHome) {
    makeBare(bareLand);
    ASSERT_TRUE(server.march(MarchKind::Camp, bareLand, 30));
    server.pass(day);
    EXPECT_EQ(server.cell(bareLand)["tp"], int(CellKind::Camp));
    server.send("Req_GoBack_Camp", R"({"x": 122, "y": 234})");
    // The cell is free at once, while the soldiers are still on their way back.
    EXPECT_FALSE(server.cell(bareLand));
    server.pass(day);
    EXPECT_EQ(server.soldiers()["march"], 0);
}

TEST_F(Marches, GoodsAndSoldiersGoToFriends) {
    server.joinRavens();
    const double food = server.money("R");
    ASSERT_TRUE(server.march(MarchKind::Transport, ysolde, 0, R"(, "resources": {"R": 500})"));
    // Goods are taken from the store at the departure. A day later the sum is the same, so they
    // were neither paid twice nor brought back.
    EXPECT_EQ(server.money("R"), food - 500);
    server.pass(day);
    EXPECT_EQ(server.money("R"), food - 500);
    EXPECT_EQ(lastReport().other.name, "Ysolde");

    server.send("Req_Get_GuildMember_Reinforce_DATA", R"({"x": 114, "y": 236})");
    EXPECT_EQ(writeJson(server.pushed("Ack_Reinforce_DATA")), R"({"now":0,"max":5000})");
    ASSERT_TRUE(server.march(MarchKind::Help, ysolde, 60));
    server.pass(day);
    // Unlike goods, the soldiers sent to help stay with the friend and count as marching until
    // they are called home.
    EXPECT_EQ(server.soldiers()["march"], 60);
    server.send("Req_GoBack_Reinforce", R"({"x": 114, "y": 236})");
    server.pass(day);
    EXPECT_EQ(server.soldiers()["march"], 0);
}

TEST_F(Marches, ARallySetsOutAtItsEnd) {
    EXPECT_FALSE(server.march(MarchKind::CallRally, gruff, 100, R"(, "lastTime": 300)")) << "no guild";
    server.joinRavens();
    ASSERT_TRUE(server.march(MarchKind::CallRally, gruff, 100, R"(, "lastTime": 300)"));
    const std::string id = onlyMarch()["massId"].text();
    EXPECT_EQ(server.pushed("Ack_Mass_Publisher")["massId"], id);
    // The rally waits for the full 300 seconds: one second before the end it still stands, with
    // the last it sets out.
    server.pass(299);
    EXPECT_EQ(stateOf(), int(MarchState::Stay));
    server.pass(1);
    EXPECT_EQ(stateOf(), int(MarchState::Go));
    EXPECT_EQ(server.pushed("Ack_Mass_Set_Out")["massId"], id);
    passStep();
    EXPECT_TRUE(lastReport().isWon);
    EXPECT_FALSE(server.all()["rallies"][id]);
    passStep();

    ASSERT_TRUE(server.march(MarchKind::CallRally, gruff, 100, R"(, "lastTime": 300)"));
    // The first request names a rally that the player does not lead, so it has to stay. His own is
    // then cancelled, and as it was still waiting at his castle, the soldiers are back within a
    // second.
    server.send("Req_Mass_Cancle_By_Publisger", R"({"massId": "1001"})");
    EXPECT_TRUE(server.all()["rallies"]["1001"]) << "another's";
    server.send("Req_Mass_Cancle_By_Publisger",
                text::of(R"({"massId": ")", onlyMarch()["massId"].text(), "\"}"));
    server.pass(1);
    EXPECT_EQ(server.soldiers()["march"], 0);
}

TEST_F(Marches, ARallyIsAnnouncedByItsTarget) {
    server.joinRavens();
    // The time of opening lies in the past, so that the wonder may be attacked.
    server.all()["cells"][hollowWonder.key()]["info"].set("nextOpenTime", server.now - 10);
    const std::pair<Place, const char*> targets[] = {
        {gruff, R"({"str":"Gruff"})"}, {nest, R"({"str":2})"}, {hollowWonder, R"({"wonder_id":102})"}};
    for (const auto& [target, name] : targets) {
        ASSERT_TRUE(server.march(MarchKind::CallRally, target, 10, R"(, "lastTime": 300)"));
        const Data notice = server.pushed("Ack_System_Message");
        // The notice carries its data as JSON within a string, so it has to be parsed a second
        // time. The target is given by name, by number or by wonder_id, depending on what stands
        // there.
        EXPECT_EQ(writeJson(readJson(notice["data"].text()).data[2]), name);
        // Drops the march without waiting for it, as the castle would otherwise refuse the next
        // rally.
        server.state()["more"].set("marches", Data::map());
    }
}

TEST_F(Marches, ANewRallyIsToldWithTheSoldiersOfAllWhoAreInIt) {
    server.joinRavens();
    // The player gives no order here: the other lords call rallies by themselves as time passes,
    // and he is told of those that concern his guild.
    server.pass(2500);
    EXPECT_EQ(server.pushed("Ack_Mass_Publisher")["publisher"]["sum"], 1200);
    server.pass(4450);
    EXPECT_EQ(server.pushed("Ack_Mass_Publisher")["massId"], "1002") << "against his guild";
}

TEST_F(Marches, WhoJoinsARallyFightsBesideItsLeader) {
    server.joinRavens();
    ASSERT_TRUE(server.march(MarchKind::JoinRally, aldous, 10, R"(, "massId": "1001")"));
    // The player is listed among the participants as soon as he sets out, before he has reached
    // the leader.
    EXPECT_EQ(server.pushed("Ack_Mass_View_Data")["massList"][1]["participant"].size(), 2u);
    passStep();
    EXPECT_EQ(stateOf(), int(MarchState::Stay));
    // The second step is the wait at the leader's castle. After it the player's own march points
    // at the target and starts from Aldous, not from home.
    passStep();
    EXPECT_EQ(onlyMarch()["name"], "Gruff");
    EXPECT_EQ(onlyMarch()["startPosX"], aldous.x) << "with the others";
    passStep();
    EXPECT_EQ(lastReport().place, gruff);
    EXPECT_TRUE(lastReport().isWon) << "ten soldiers alone would lose";
    passStep();
    EXPECT_EQ(server.soldiers()["march"], 0);
    // Once the fight is over, the player is no longer among the participants.
    EXPECT_EQ(server.all()["rallies"]["1001"]["participant"].size(), 1u);
}

TEST_F(Marches, AWonderIsHeldByTheWinnersGuild) {
    server.joinRavens();
    // A handle on the stored times, so pkEndTime can still be set after the march has begun and
    // its arrival is known.
    Data times = server.all()["cells"][hollowWonder.key()]["info"];
    times.set("nextOpenTime", server.now - 10);
    ASSERT_TRUE(server.march(MarchKind::Wonder, hollowWonder, 200));
    // The army arrives 60 seconds before the fight ends. Although the clock is then moved on by an
    // hour, the arrival has to count by its own time.
    times.set("pkEndTime", onlyMarch()["eTime"].number() + 60);
    server.now += 3600;  // the player looks again after the fight
    passStep();
    EXPECT_EQ(stateOf(), int(MarchState::Stay));
    server.send("Req_Wonder_Army_Data", R"({"k": 1, "wonderId": "102"})");
    EXPECT_EQ(server.pushed("Ack_Wonder_Army_Data")["publisher"]["name"], "Tester");
    server.send("Req_Map_Mesh_Detailed_Data", R"({"k": 1, "x": 896, "y": 256})");
    EXPECT_EQ(server.pushed("Ack_Map_Mesh_Detailed_Data_Recv")["mapWonderDetail"]["gSName"], "RAV");

    // Only who leads a garrison can dissolve it, so this request must leave 101 as it is.
    server.send("Req_Wonder_Dissolution", R"({"k": 1, "wonderId": "101"})");
    EXPECT_TRUE(server.all()["garrisons"]["101"]) << "another leads it";
    server.send("Req_GoBack_Reinforce", R"({"k": 1, "x": 896, "y": 256})");
    EXPECT_FALSE(server.all()["garrisons"]["102"]["publisher"]) << "nobody is left";
    passStep();
    EXPECT_EQ(server.soldiers()["march"], 0);

    ASSERT_TRUE(server.march(MarchKind::Help, ravensWonder, 50));
    // The player is the last of the four; the others held the wonder before he came.
    EXPECT_EQ(server.pushed("Ack_Wonder_Army_Data")["participant"].size(), 4u);
}

TEST_F(Marches, TheGreatWonderIsDefendedByTheLordsWhoHoldIt) {
    constexpr Place greatWonder{512, 512};
    server.all()["guilds"]["3"]["members"].set("guest", Data::map({{"status", 1}}));
    server.all()["cells"][greatWonder.key()]["info"].set("nextOpenTime", server.now - 10);
    ASSERT_TRUE(server.march(MarchKind::Wonder, greatWonder, 200));
    passStep();
    // The same 200 soldiers are enough to beat Gruff's castle in other tests.
    EXPECT_FALSE(lastReport().isWon);
}

TEST_F(Marches, WhoBeatsACaptorFreesTheLordAndEarnsTheReward) {
    // A handle, so the checks after the fight see the lord as he is then.
    Data lord = server.state()["lord"];
    lord.set("lordState", lordState::prison);
    lord.set("jail",
             Data::map({{"uid", "u5"}, {"reward", 10'000}, {"status", 1}, {"eTime", server.now + day}}));
    ASSERT_TRUE(server.march(MarchKind::Attack, gruff, 200));
    server.pushed("Ack_Synchro_Self_Soldier_Num");
    passStep();
    EXPECT_EQ(lord["lordState"], lordState::normal);
    EXPECT_FALSE(lord["jail"]);
    // The loot holds as much gold as food, and the reward comes on top: with 300 food the gold
    // would be 10300.
    EXPECT_EQ(lastReport().goods["G"], lastReport().goods["R"].number() + 10'000);
}

TEST_F(Marches, ABeatenCastleBurnsForAnHourAlsoOnAnOpenMap) {
    EXPECT_EQ(server.cell(gruff)["info"]["attack"], "0");
    ASSERT_TRUE(server.march(MarchKind::Attack, gruff, 200));
    // Reads the message pushed to an open map and asks for nothing, so a change of which the
    // player was not told would be noticed.
    const auto shown = [this] {
        return server.pushed("Ack_Synchronize_Map_Data_Recv")["mapCellData"]["info"]["attack"].text();
    };
    passStep();
    EXPECT_EQ(shown(), "2");
    // One second more than the hour. The end of the fire has to be pushed as well, or an open map
    // would go on showing it.
    server.pass(3601);
    EXPECT_EQ(shown(), "0");
}

TEST_F(Marches, ItemsHurryAndRecallAMarch) {
    server.state()["bagView"]["item_list"].set("SPD_M1", 1);
    server.state()["bagView"]["item_list"].set("RECALL_M", 1);
    ASSERT_TRUE(server.march(MarchKind::Attack, gruff, 100));
    const std::string id = onlyMarch()["marchId"].text();
    const double way = onlyMarch()["eTime"].number() - server.now;
    server.pass(10);
    server.send("Req_March_Recall", text::of(R"({"itemId": "RECALL_M", "mId": ")", id, "\"}"));
    // The army has been on its way for 10 seconds, so it needs 10 seconds back, however long the
    // whole way is.
    EXPECT_EQ(onlyMarch()["eTime"], server.now + 10) << "it is as far from home as it has come";
    // A long remaining way makes the effect plain: of 6000 seconds the item leaves 600.
    onlyMarch().set("eTime", server.now + 6000);
    server.send("Req_March_Accelerate", text::of(R"({"itemId": "SPD_M1", "mId": ")", id, "\"}"));
    EXPECT_EQ(onlyMarch()["eTime"], server.now + 600);
    // Turned round by hand, so that the shortened time now belongs to the way there. After the
    // fight the return must take the full way again and not the 600 seconds.
    onlyMarch().set("marchTo", int(MarchState::Go));
    passStep();
    EXPECT_EQ(onlyMarch()["eTime"], server.now + way) << "only the way there was shortened";
}
