/*
 * Checks the kingdom map and the rule over the kingdom through a WorldServer, made anew in each
 * test. Requests go in by send or ask, and the outcome is read from the answer, from the messages
 * pushed to the player, or straight from the server's data. That data is shared: what all() and
 * state() return can be set to arrange a situation. Adding to now only moves the clock, while pass
 * also lets the server do what falls due and push it to the player.
 */
#include "localserver/lord/Lord.h"
#include "localserver/world/WorldServer.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace localserver;

TEST(KingdomMap, AnAnswerHasTheAreaAndThoseAroundIt) {
    WorldServer server;
    const auto around = [&](const char* place) {
        server.send("Req_Map_Data", place);
        return server.pushed("Ack_Map_Data_Recv")["mapCellData"].values();
    };
    // The bounds fit areas of 20 by 20: 520 lies in 520 to 539 and 510 in 500 to 519, and one more
    // area on each side gives 500 to 559 and 480 to 539. The place 539, 500 asked for later falls
    // into the same middle area.
    const std::vector<Data> cells = around(R"({"x": 520, "y": 510})");
    const auto isInside = [](const Data& cell) {
        return cell["x"].whole() >= 500 && cell["x"].whole() < 560 && cell["y"].whole() >= 480 &&
               cell["y"].whole() < 540;
    };
    EXPECT_TRUE(std::ranges::all_of(cells, isInside));
    for (const CellKind kind : {CellKind::Field, CellKind::Monster, CellKind::Nest})
        EXPECT_TRUE(std::ranges::any_of(cells, [&](const Data& cell) {
            return cell["tp"].whole() == int(kind);
        })) << int(kind);
    EXPECT_EQ(around(R"({"x": 539, "y": 500})"), cells) << "the same area, the same land";
    EXPECT_FALSE(around(R"({"x": 1023, "y": 1023})").empty());
}

TEST(KingdomMap, FoodAndAWeakMonsterAreAlwaysNearThePlayer) {
    WorldServer server;
    // As many items as there are moves, so that no transfer can fail for want of one.
    server.state()["bagView"]["item_list"].set("TRANSFER_RANDOM", 20);
    for (int moves = 0; moves < 20; ++moves) {
        // Read anew in each round, since the promise holds for wherever the castle stands now.
        // From 120, 240 the finds must lie within x 114 to 126 and y 232 to 248.
        const Place home = placeOf(server.state());
        for (const CellKind kind : {CellKind::Field, CellKind::Monster}) {
            const Place found = server.nearest(kind, 1);
            EXPECT_LE(std::abs(found.x - home.x), 6) << home.key();
            EXPECT_LE(std::abs(found.y - home.y), 8) << home.key();
        }
        server.send("Req_Castle_Transfer_To_Rand_Point");
        EXPECT_NE(placeOf(server.state()), home);
    }
}

TEST(KingdomMap, TheCastleMovesToFreeLandAlone) {
    WorldServer server;
    server.state()["bagView"]["item_list"].set("TRANSFER_DESIGNATED", 1);
    // Returns where the castle stands afterwards according to the state, so a refused move shows
    // as the old place.
    const auto move = [&](const char* to) {
        server.send("Req_Castle_Transfer_To_Designated_Point",
                    text::of(R"({"itemId": "TRANSFER_DESIGNATED", )", to, "}"));
        return placeOf(server.state());
    };
    // An entry with until 0 keeps the cell bare, so that the last move finds free land whatever
    // would grow there.
    server.all().set("changes", Data::map({{"122,234", Data::map({{"until", 0}})}}));
    for (const char* taken : {R"("x": 110, "y": 230)", R"("x": 121, "y": 234)", R"("x": 4000, "y": 234)"})
        EXPECT_EQ(move(taken), (Place{120, 240})) << taken;
    // The one item must outlast the three refusals, or the move that follows could not be paid
    // for.
    EXPECT_EQ(server.state()["bagView"]["item_list"]["TRANSFER_DESIGNATED"], 1);
    EXPECT_EQ(move(R"("x": 122, "y": 234)"), (Place{122, 234}));
    EXPECT_EQ(server.pushed("Ack_Castle_Point")["mapCellData"]["x"], 122);
    EXPECT_EQ(server.cell({122, 234})["uN"], "Tester");
}

/// Whoever moves a fixed cell draws the map anew.
TEST(KingdomMap, NothingStandsInLakesOrOnMountains) {
    WorldServer server;
    // These are the cells with a fixed place, as opposed to the land that is asked for further
    // down.
    for (const auto& [key, cell] : server.all()["cells"].entries()) {
        const bool isWonder = cell["tp"].whole() == int(CellKind::Wonder);
        EXPECT_EQ(server.landAt(placeOf(cell)), isWonder ? LandKind::Wonder : LandKind::Plain) << key;
    }
    int bare = 0;
    // Tries the 30 places from 400 to 458 in one row. The view requested below spans this row, so
    // its cells really had a chance to stand on bad ground.
    for (Place place{400, 400}; place.x < 460; place.x += 2) bare += server.landAt(place) != LandKind::Plain;
    EXPECT_GT(bare, 0) << "there is no lake to stand in";
    server.send("Req_Map_Data", R"({"x": 430, "y": 410})");
    for (const Data& cell : server.pushed("Ack_Map_Data_Recv")["mapCellData"].values())
        EXPECT_EQ(server.landAt(placeOf(cell)), LandKind::Plain) << placeOf(cell).key();
}

TEST(KingdomMap, ADayLaterOtherMonstersStandThere) {
    WorldServer server;
    // Puts place, type and level of each monster into one string, so that two days can be compared
    // entry by entry.
    const auto monsters = [&] {
        server.send("Req_Map_Data", R"({"x": 520, "y": 510})");
        std::vector<std::string> found;
        for (const Data& cell : server.pushed("Ack_Map_Data_Recv")["mapCellData"].values())
            if (cellKindOf(cell) == CellKind::Monster)
                found.push_back(text::of(placeOf(cell).key(), " ", cell["info"]["type"], " ", cell["lv"]));
        return found;
    };
    const std::vector<std::string> first = monsters();
    EXPECT_EQ(monsters(), first);
    server.now += 86'400;
    const std::vector<std::string> next = monsters();
    // The loop below reads both lists by the same index, so unequal lengths must end the test
    // here.
    ASSERT_EQ(next.size(), first.size());
    std::size_t stayed = 0;
    for (std::size_t i = 0; i < first.size(); ++i) stayed += first[i] == next[i];
    // With fewer than four monsters the quarter is 0 and the check fails, so an empty view cannot
    // pass for a changed one.
    EXPECT_LT(stayed, first.size() / 4);
}

TEST(Kingdom, EachWonderIsShownWithItsOwnHolder) {
    WorldServer server;
    const Data held = server.ask("Get_King_View_DATA", R"({"wonderId": 102})").info;
    EXPECT_EQ(held["gSName"], "HLW");
    EXPECT_EQ(held["name"], "Gruff");
    EXPECT_EQ(held["status"], 1) << "it is fought for";
    EXPECT_EQ(server.ask("Get_King_View_DATA", "{}").info["name"], "Aldous");
    EXPECT_FALSE(server.ask("Get_King_View_DATA", R"({"wonderId": 105})").info["name"]) << "nobody's";
}

TEST(KingdomMap, ACastleBearsTheTagOfItsLordsGuild) {
    WorldServer server;
    constexpr Place osric{100, 262};
    // A handle on the server's own guilds; the sets below change the kingdom itself.
    const Data guilds = server.all()["guilds"];
    EXPECT_FALSE(server.cell(osric)["gN"]);
    guilds["2"]["members"].set("u11", Data::map());
    EXPECT_EQ(server.cell(osric)["gN"], "OAK");
    guilds["4"]["members"].set("guest", Data::map({{"status", 9}}));
    // The application is cloned, so that guild and list of seekers do not share one entry. After
    // AGREE_APPLY the lord u11 is a member of guilds 2 and 4 at once, which is the case where the
    // order of the guilds matters.
    guilds["4"]["applies"].set("u11", server.all()["guildSeekers"]["u11"].clone());
    server.ask("AGREE_APPLY", R"({"fid_arr": "u11"})");
    EXPECT_EQ(server.pushed("Ack_Synchronize_Map_Data_Recv")["mapCellData"]["gN"], "SLV")
        << "the player's guild comes first, also on an open map";
    server.send("Req_Map_Mesh_Detailed_Data", R"({"k": 1, "x": 100, "y": 262})");
    EXPECT_EQ(server.pushed("Ack_Map_Mesh_Detailed_Data_Recv")["mapCityDetail"]["gname"], "SLV");
    EXPECT_EQ(server.ask("CHANGE_NAME", R"({"name": "TID", "type": 1})").msg, "success");
    EXPECT_EQ(server.pushed("Ack_Synchronize_Map_Data_Recv")["mapCellData"]["gN"], "TID");
}

TEST(Kingdom, AFightThatBeginsIsToldToWhoLooksAtTheMap) {
    WorldServer server;
    // The state turns in the very second of nextOpenTime: after one second nothing is pushed,
    // after two the cell arrives with state 1.
    server.all()["cells"]["128,256"]["info"].set("nextOpenTime", server.now + 2);
    EXPECT_EQ(server.cell({128, 256})["info"]["state"], 0);
    server.pass(1);
    EXPECT_FALSE(server.pushed("Ack_Synchronize_Map_Data_Recv"));
    server.pass(1);
    const Data cell = server.pushed("Ack_Synchronize_Map_Data_Recv")["mapCellData"];
    EXPECT_EQ(placeOf(cell).key(), "128,256");
    EXPECT_EQ(cell["info"]["state"], 1);
}

TEST(Kingdom, WhoLeadsTheHoldersOfTheGreatWonderRules) {
    WorldServer server;
    // The title is read only after a second has passed, which gives the server the occasion to
    // settle who rules.
    const auto ruler = [&] {
        server.pass(1);
        return server.all()["kingdom"]["titles"]["1"]["uid"].text();
    };
    EXPECT_EQ(ruler(), "u1");
    server.joinRavens();
    // The ruler is the cuid of the guild whose gid the cell 512,512 bears, so either a new leader
    // or a new holder changes him.
    server.all()["guilds"]["1"].set("cuid", "guest");
    EXPECT_EQ(ruler(), "guest");
    EXPECT_EQ(server.pushed("Ack_Kingdom_TitleId")["KindomTitleId"], 1);
    EXPECT_EQ(server.ask("Set_King_Notice", R"({"msg": "To arms!"})").msg, "success");
    server.state()["lord"].set("lordState", lordState::prison);
    server.ask("King_Amnesty");
    EXPECT_EQ(server.state()["lord"]["lordState"], lordState::normal);
    EXPECT_EQ(server.ask("UserAction.view", R"({"fidk": "u1"})").info["lord_data"]["kingdom_title"], 0);

    server.all()["cells"]["512,512"].set("gid", "3");
    EXPECT_EQ(ruler(), "u5");
    EXPECT_NE(server.ask("Set_King_Notice", R"({"msg": "To arms!"})").msg, "success");

    server.all()["guilds"].set("3", {});
    EXPECT_EQ(ruler(), "");
    const Data wonder = server.cell({512, 512});
    EXPECT_FALSE(wonder["gN"] || wonder["info"]["gImg"]) << "the guild has been dissolved";
}

TEST(Kingdom, OnlyTheRulerWrites) {
    WorldServer server;
    const struct {
        const char *action, *fields;
    } writes[] = {
        {"Set_King_Notice", R"({"msg": "To arms!"})"},      {"Set_King_Grant", R"({"id": 1, "uid": "u2"})"},
        {"Set_King_Title", R"({"id": 3, "uid": "u3"})"},    {"Cancle_King_Title", R"({"id": 2})"},
        {"Set_King_Enhance", R"({"k": 1, "id": "KB2_1"})"}, {"King_Amnesty", "{}"},
    };
    // Kept as text, because a Data handle would change along with the kingdom and the comparison
    // would prove nothing.
    const std::string before = writeJson(server.all()["kingdom"]);
    for (const auto& [action, fields] : writes)
        EXPECT_NE(server.ask(action, fields).msg, "success") << action;
    EXPECT_EQ(writeJson(server.all()["kingdom"]), before);

    // The same list of writes now runs with the title, so each refusal above was due to the
    // missing rank and not to a malformed request.
    server.state()["lord"].set("titleId", 1);
    for (const auto& [action, fields] : writes)
        EXPECT_EQ(server.ask(action, fields).msg, "success") << action;
    EXPECT_EQ(server.cell({126, 244})["info"]["title"], 3) << "it stands on Corwin's castle";
    // The list has also cancelled title 2, and the castle that stands here shows none any more.
    EXPECT_FALSE(server.cell({114, 236})["info"]["title"]);
    EXPECT_EQ(server.cell({110, 230})["info"]["jail"], 0);
    EXPECT_NE(server.ask("Set_King_Grant", R"({"id": 1, "uid": "u2"})").msg, "success") << "once a lord";
}
