/*
 * Checks how the client's commands keep what the server tells them about the map, marches,
 * garrisons, rallies, bookmarks and the kingdom. Data comes in two ways, as the answer to a
 * proxy's request or as a push, and both need some time to pass before the command shows them. The
 * tests hold references to the commands' data, so they see each change without fetching it again.
 * Several of them also edit the server's world, to give the player a rank that a request needs or
 * to hurry a march.
 */
#include "game/hero/HHerosCommand.h"
#include "game/lord/HLordCommand.h"
#include "game/world/HBookmarkCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMgr.h"
#include "game/world/kingdom/HKingCommand.h"
#include "localserver/state/StartData.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class WorldTest : public testing::Test {
protected:
    // The body is JSON as the server would send it; the half second lets the client take it in.
    void push(const char* code, const char* body) {
        player_.server.push(code, readJson(body).data);
        player_.pass(0.5);
    }

    /// Only the leader of a rally or garrison commands it.
    void lead(const char* kind, const char* id) {
        player_.server.with([&](localserver::World& world) {
            // The shared world may not exist yet, and then it is filled from the start data.
            // Otherwise there would be no rally or garrison with this id to lead.
            if (!world.shared) world.shared = localserver::readStart(world, "world", player_.clock.now());
            // The test player's own uid.
            world.shared[kind][id]["publisher"].set("uid", "guest");
        });
    }

    // Has to stay the first member: members are initialised in the order of their declaration, and
    // the two below are looked up while the player already exists.
    TestPlayer player_;
    SWorldCommand& world_ = *_GPSC<SWorldCommand>();
    const SWorldProxy& proxy_ = *_GPSP<SWorldProxy>();
};

}  // namespace

TEST_F(WorldTest, ShowsTheCellsAroundThePlayer) {
    proxy_.requestMapData(0, 1, _GPHC<HWorldCommand>()->getSelfMeshId());
    player_.pass(0.5);
    EXPECT_EQ(world_.mapData().at("120,240").userName, "Tester");
    EXPECT_EQ(world_.mapData().at("128,256").type, TerrainType::Wonder);
    EXPECT_TRUE(world_.marchData().contains("f1"));

    // A cell that comes without type and info has become empty and leaves the map. The second cell
    // has both, so it stays, even though its info is empty.
    push("Ack_Synchronize_Map_Data_Recv", R"({"mapCellData":{"x":110,"y":230}})");
    push("Ack_Synchronize_Map_Data_Recv", R"({"mapCellData":{"x":120,"y":240,"tp":1,"info":{}}})");
    EXPECT_FALSE(world_.mapData().contains("110,230"));
    EXPECT_THAT(world_.takeRemovedCells(), ElementsAre(MeshId{110, 230}));
    EXPECT_THAT(world_.takeDeliveries(), ElementsAre(MeshId{110, 230})) << "the other was there before";
}

TEST_F(WorldTest, ScreensKeepTheirMarchWhileItChanges) {
    const char* march =
        R"({"id":"a","tp":5,"to":1,"startTime":1,"endTime":%,"startPosX":0,"startPosY":0,"endPosX":2,"endPosY":2})";
    const auto list = [&](const char* end, const std::string& more = "") {
        return "{\"marchInfo\":[" + text::replaced(march, "%", end) + more + "]}";
    };
    push("Ack_Map_March_Recv", list("50").c_str());
    // Copies the pointer, not the march. A synchro has to change the march in place, or a screen
    // that holds this pointer would go on showing the end at 50.
    const auto shown = world_.marchData().at("a");
    push("Ack_Map_March_Synchro_Recv", list("70").c_str());
    EXPECT_EQ(shown->endTime, 70);
    // This message carries the whole list, so one without marches removes those that were there.
    push("Ack_Map_March_Recv", "{}");
    EXPECT_TRUE(world_.marchData().empty());
    EXPECT_TRUE(world_.takeRemovedMarches().contains("a"));
}

TEST_F(WorldTest, ItsOwnTroopsComeAndGo) {
    push("Ack_Synchro_Self_Soldier_Num",
         R"({"to":1,"lord":2,"soldier":[{"id":"S1","sum":300,"hurt":0,"march":50}],"hero":[{"k":"H1"}]})");
    const auto& heroes = *_GPHC<HHerosCommand>();
    EXPECT_THAT(heroes.heroMarching(), ElementsAre("H1"));
    // Only H1 is named in the push; the heroes it doesn't name are in the city.
    EXPECT_THAT(heroes.heroInCity(), ElementsAre("H2", "H3"));
    EXPECT_EQ(_GPHC<HLordCommand>()->getLordState(), LordState::LORD_STATE_MARCH);

    EXPECT_TRUE(proxy_.requestLaunchMarch({.tp = March_Type::MARCH_TP_COLLECT,
                                           .k = 1,
                                           .target = {116, 246},
                                           .formation = {.soldier = {{"S1", "10"}}}}));
    player_.pass(0.5);
    ASSERT_EQ(world_.marchQueueData().size(), 1u);
    // Sets each arrival to the moment of departure, so that the troops are there at once instead
    // of after the whole way.
    player_.with([](const Data& state) {
        for (Data& march : state["more"]["marches"].values()) march.set("eTime", march["sTime"]);
    });
    player_.pass(1.5);
    EXPECT_EQ(world_.marchQueueData().begin()->second->state, March_State::Stay);
    EXPECT_TRUE(proxy_.goBackCollectRes(1, 116, 246));
    player_.pass(0.5);
    EXPECT_EQ(world_.marchQueueData().begin()->second->state, March_State::Back);
}

TEST_F(WorldTest, AGarrisonChangesMemberByMember) {
    // Only then does the server let the player send somebody home.
    lead("garrisons", "101");
    const auto& wonders = *_GPSC<SWonderCommand>();
    const auto names = [&] {
        std::string names;
        for (const auto& lord : wonders.wonderArmyData().at(101).participant) names += lord.name + " ";
        return names;
    };
    _GPSP<SWonderProxy>()->requestWonderArmyData(1, 101);
    player_.pass(0.5);
    EXPECT_EQ(names(), "Corwin Maren Tamsin ");
    // The answer arrives during the half second that the next push waits, so both changes are in
    // when the names are read.
    EXPECT_TRUE(_GPSP<SWonderProxy>()->requestWonderRepatriateArmy(1, 101, "u4"));
    push(
        "Ack_Wonder_Army_Update",
        R"({"wonderId":"101","participant":[{"uid":"u2","name":"Ysolde"},{"uid":"u3","name":"Corwin II"}]})");
    // The update is merged by uid: u3 gets a new name, u2 is added, and Tamsin stays although the
    // message leaves him out. Maren, who is u4, was sent home.
    EXPECT_EQ(names(), "Corwin II Tamsin Ysolde ");
    // The message names no garrison, only the uid, by which the member has to be found.
    push("Ack_Mass_Accelerate", R"({"uid":"u2","endTime":99})");
    EXPECT_EQ(wonders.wonderArmyData().at(101).participant.back().endTime, 99);
}

TEST_F(WorldTest, RalliesAreKeptById) {
    lead("rallies", "1001");
    proxy_.requestMassData();
    player_.pass(0.5);
    push("Ack_Mass_Participant",
         R"({"massId":"1001","endTime":7,"participant":[{"uid":"u4","name":"Maren"}]})");
    // Carries just the id; the mark that the rally has left is set on its publisher.
    push("Ack_Mass_Set_Out", R"({"massId":"1001"})");
    // Refers to the record that massData keeps, so it must not be used after the rally is
    // cancelled below.
    const auto& rally = *world_.massData().at("1001");
    EXPECT_EQ(rally.participant.size(), 2u);
    EXPECT_EQ(rally.publisher.isGo, "1");
    EXPECT_TRUE(proxy_.requestCancleMass("1001"));
    player_.pass(1);
    EXPECT_FALSE(world_.massData().contains("1001"));
}

TEST(Bookmarks, AreReadAgainAfterEveryChange) {
    TestPlayer player;
    // A reference to the command's own list, which shows the new content after each reading.
    const auto& marks = _GPHC<HBookmarkCommand>()->bookmark();
    const auto& proxy = *_GPHP<HBookmarkProxy>();
    constexpr MapPlace place{1, {5, 7}};
    proxy.requestAddBookmark({place, "Farm", BookmarkType::Friend});
    player.pass(0.3);
    // One bookmark was there from the start.
    ASSERT_EQ(marks.size(), 2u);
    EXPECT_EQ(WorldMgr::checkHaveBookmark(place).value().name, "Farm");
    // A place can be marked once. The second try is refused under its action's name, and the first
    // name stays.
    proxy.requestAddBookmark({place, "Twice"});
    player.pass(0.3);
    EXPECT_EQ(player.prompt(), "BookmarkAction.add  This can't be done now.");

    // The place tells which bookmark is meant, so name and type can both change.
    proxy.requestUpdateBookmark({place, "Raider", BookmarkType::Enemy});
    player.pass(0.3);
    EXPECT_EQ(marks.back().name, "Raider");
    EXPECT_EQ(marks.back().type, BookmarkType::Enemy);
    proxy.requestDeleteBookmark(place);
    player.pass(0.3);
    EXPECT_FALSE(WorldMgr::checkHaveBookmark(place));
}

TEST(King, WhatHeChangesIsReadAgain) {
    TestPlayer player;
    // The title makes the player king, which the requests below require.
    player.with([](const Data& state) { state["lord"].set("titleId", 1); });
    const auto& proxy = *_GPHP<HKingProxy>();
    const auto& kingdom = _GPHC<HKingCommand>()->getData();
    proxy.requestSetKingNotice("To arms!");
    proxy.requestSetKingTitle("3", "u3");
    proxy.requestKingGrant(1, "u2");
    proxy.requestReadKingEnhance(1);
    // One wait is enough for all four requests, as none of them needs the result of another.
    player.pass(0.5);
    EXPECT_EQ(kingdom.noticeMessage, "To arms!");
    EXPECT_EQ(kingdom.kingdomTiles.at("3")[0].name, "Corwin");
    // The list already held one player before u2 was added.
    EXPECT_EQ(kingdom.kingGrantData.at(1).list.size(), 2u);
    EXPECT_TRUE(kingdom.enchanceData.contains("KB1_1"));
}
