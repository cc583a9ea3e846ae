/*
 * Checks what the world map opens when a cell is tapped, and how a jump to a place waits for the
 * world scene. The tests drive the real messages against a local server and compare the names that
 * HeardNames has collected. Reading heard() also empties it, so each comparison covers just what
 * was sent since the one before. The controller must be registered and the map data must have
 * arrived before a tap can find what stands on a cell.
 */
#include "game/world/WorldLogicControler.h"

#include "core/player/PlayerMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "net/TestPlayer.h"
#include "ui/screens/HeardNames.h"

#include <gtest/gtest.h>

namespace {

/// The names of what is sent and ordered.
class WorldLogicControlerTest : public testing::Test, public HeardNames {
protected:
    template <class Question>
    void answer(typename Question::Answer answer) {
        gQuestions->answer<Question>(scope, [answer](const Question&) { return answer; });
    }

    TestPlayer player;
};

}  // namespace

// From the city, meshIdGoto changes the scene and leaves its message in the queue. In the world
// scene the same call is heard at once, without the queue being sent.
TEST_F(WorldLogicControlerTest, APlaceOnTheMapWaitsUntilThePlayerIsThere) {
    player.enter(SceneId::CityScene);
    meshIdGoto({1, {120, 240}});
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::TransitionScene);

    player.enter(SceneId::WorldScene);
    hear<FOCUS_MESH_POS>();
    gNotificationCenter->sendQueuedNotification<FOCUS_MESH_POS>();
    EXPECT_EQ(heard(), "FOCUS_MESH_POS");
    meshIdGoto({1, {2, 4}});
    EXPECT_EQ(heard(), "FOCUS_MESH_POS");
}

TEST_F(WorldLogicControlerTest, ATapOnTheMapOpensWhatFitsTheCell) {
    player.enter(SceneId::WorldScene);
    WorldLogicControler controler;
    controler.registerLogicMsg();
    hear<SHOW_LOOKCASTLEJOINVIEW, SHOW_LOOKCASTLEPLAYVIEW, SHOW_LOOKCASTLEATTACKVIEW, SHOW_CASTLE_WANTED_VIEW,
         SHOW_CAMPSITEVIEW, SHOW_RESOURCESVIEW, SHOW_VAGUEVIEW, SHOW_NESTVIEW, SHOW_WONDER_PROMPT_VIEW,
         SHOW_TRANSFERVIEW>();
    answer<OwnGuildId>("4");
    _GPSP<SWorldProxy>()->requestMapData(0, 1, _GPHC<HWorldCommand>()->getSelfMeshId());
    player.pass(0.2);

    // heard() is read before any time passes, so this returns what the tap opens by itself,
    // together with anything still unread from the wait before.
    const auto tap = [&](MeshId cell) {
        _GSN(TOUCH_TILE{cell});
        return heard();
    };
    constexpr MeshId field{124, 246}, nest{118, 250};
    // The field comes last on purpose: it opens nothing at once, and the wait at the end of its
    // turn brings the details that the check after the loop needs.
    const std::pair<MeshId, const char*> cells[] = {
        {{120, 240}, "SHOW_LOOKCASTLEJOINVIEW"},
        {{146, 262}, "SHOW_LOOKCASTLEPLAYVIEW"},
        {{114, 236}, "SHOW_LOOKCASTLEATTACKVIEW"},
        {{110, 230}, "SHOW_LOOKCASTLEATTACKVIEW SHOW_CASTLE_WANTED_VIEW"},
        {nest, "SHOW_NESTVIEW"},
        {field, ""},
    };
    for (const auto& [cell, opened] : cells) {
        EXPECT_EQ(tap(cell), opened) << cell.key();
        player.pass(0.2);
        const Data asked = player.server.received("Req_Map_Mesh_Detailed_Data").back();
        EXPECT_EQ((MeshId{int(asked["x"].whole()), int(asked["y"].whole())}), cell);
    }

    EXPECT_EQ(heard(), "SHOW_RESOURCESVIEW") << "a field opens with its details";
    // Both taps happen before the server can answer, so the details of the field arrive when the
    // nest is already the tapped cell, and they must open nothing.
    tap(field);
    tap(nest);
    player.pass(0.2);
    EXPECT_EQ(heard(), "") << "another cell has been tapped since";
    answer<IsGuideTaskFinish>(false);
    EXPECT_EQ(tap(field), "SHOW_RESOURCESVIEW") << "at once while the guide leads the way";

    // The coordinates of a cell add up to an even number, so 121 + 240 = 361 names none.
    const std::pair<MeshId, const char*> lands[] = {
        {{121, 240}, ""},  // no cell of the map
        {{512, 512}, ""},  // a wonder of which the server hasn't told yet
        {{516, 512}, "SHOW_TRANSFERVIEW"},
        {{122, 240}, "SHOW_TRANSFERVIEW"},
    };
    for (const auto& [land, opened] : lands) EXPECT_EQ(tap(land), opened) << land.key();
}
