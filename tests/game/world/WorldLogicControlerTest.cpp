#include "core/TestCore.h"
#include "game/guild/GuildMessages.h"
#include "game/world/WorldLogicControler.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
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

    TestCore core;
};

}  // namespace

TEST_F(WorldLogicControlerTest, APlaceOnTheMapWaitsUntilThePlayerIsThere) {
    core.enter(SceneId::CityScene);
    meshIdGoto({1, {120, 240}});
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::TransitionScene);

    core.enter(SceneId::WorldScene);
    hear<FOCUS_MESH_POS>();
    gNotificationCenter->sendQueuedNotification<FOCUS_MESH_POS>();
    EXPECT_EQ(heard(), "FOCUS_MESH_POS");
    meshIdGoto({1, {2, 4}});
    EXPECT_EQ(heard(), "FOCUS_MESH_POS");
}

TEST_F(WorldLogicControlerTest, ATapOnTheMapOpensWhatFitsTheCell) {
    core.enter(SceneId::WorldScene);
    WorldLogicControler controler;
    controler.registerLogicMsg();
    hear<SHOW_LOOKCASTLEJOINVIEW, SHOW_LOOKCASTLEPLAYVIEW, SHOW_LOOKCASTLEATTACKVIEW, SHOW_CASTLE_WANTED_VIEW,
         SHOW_CAMPSITEVIEW, SHOW_RESOURCESVIEW, SHOW_VAGUEVIEW, SHOW_NESTVIEW, SHOW_WONDER_PROMPT_VIEW,
         SHOW_TRANSFERVIEW>();
    obey<RequestMeshDetailedData>();
    answer<OwnUidk>("7");
    answer<OwnGuildId>("G1");

    const auto tap = [&](TerrainType type, std::string uid = "8", std::string guild = "0", int jail = 0) {
        MapDataStruct cell;
        cell.type = type;
        cell.uid = uid;
        cell.guildId = guild;
        cell.info.jail = jail;
        answer<MapCellAt>(cell);
        _GSN(TOUCH_TILE{MeshId{2, 4}});
        return heard();
    };
    EXPECT_EQ(tap(TerrainType::Castle, "7"), "SHOW_LOOKCASTLEJOINVIEW RequestMeshDetailedData");
    EXPECT_EQ(tap(TerrainType::Castle, "8", "G1"), "SHOW_LOOKCASTLEPLAYVIEW RequestMeshDetailedData");
    EXPECT_EQ(tap(TerrainType::Castle, "8", "0", 2),
              "SHOW_LOOKCASTLEATTACKVIEW SHOW_CASTLE_WANTED_VIEW RequestMeshDetailedData");
    EXPECT_EQ(tap(TerrainType::Nest), "SHOW_NESTVIEW RequestMeshDetailedData");

    // A field opens with its details, or at once while the guide leads the way.
    EXPECT_EQ(tap(TerrainType::Resource), "RequestMeshDetailedData");
    MapMeshDetailDataStruct field;
    field.type = TerrainType::Resource;
    field.mapResDetail.emplace();
    _GSN(SC_MAP_DETAIL_DATA{field});
    EXPECT_EQ(heard(), "") << "another cell has been tapped since";
    field.x = 2;
    field.y = 4;
    _GSN(SC_MAP_DETAIL_DATA{field});
    EXPECT_EQ(heard(), "SHOW_RESOURCESVIEW");
    answer<IsGuideTaskFinish>(false);
    EXPECT_EQ(tap(TerrainType::Resource), "SHOW_RESOURCESVIEW RequestMeshDetailedData");

    answer<MapCellAt>(std::nullopt);
    const std::pair<std::optional<TileProperties>, const char*> lands[] = {
        {std::nullopt, ""},
        {TileProperties::Wonder, ""},
        {TileProperties::WonderGrassland, "SHOW_TRANSFERVIEW"},
        {TileProperties{}, "SHOW_TRANSFERVIEW"},
    };
    for (const auto& [land, opened] : lands) {
        answer<TilePropertyAt>(land);
        _GSN(TOUCH_TILE{MeshId{2, 4}});
        EXPECT_EQ(heard(), opened);
    }
}
