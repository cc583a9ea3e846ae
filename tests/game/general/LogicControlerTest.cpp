/*
 * Sends messages to the logic controllers and checks which views they order and which requests
 * they make in return. A test enters a scene, registers a controller there, names the messages it
 * listens to and supplies answers to the questions the controller asks about the world. heard()
 * then returns the names in the order they came, joined by spaces, and starts afresh, so a check
 * covers what happened since the one before.
 */
#include "core/TestCore.h"
#include "engine/nodes/Touches.h"
#include "game/army/barracks/BarracksLogicControler.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/buffs/BuffMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/mail/MailMessages.h"
#include "game/world/WorldLogicControler.h"
#include "game/world/WorldMessages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/HeardNames.h"

#include <gtest/gtest.h>

namespace {

/// A scene whose controller is tried, and the names of what it sends and orders.
class LogicControlerTest : public testing::Test, public HeardNames {
protected:
    // The scene is entered before the controller is built. A second call destroys the former
    // controller before the new one registers, so a message isn't handled twice.
    template <class Controler>
    void stand(SceneId scene) {
        core.enter(scene);
        controler = std::make_unique<Controler>();
        controler->registerLogicMsg();
    }
    // The answer is copied into the handler: changing the caller's variable afterwards has no
    // effect until answer() is called again, which replaces the earlier one.
    template <class Question>
    void answer(typename Question::Answer answer) {
        gQuestions->answer<Question>(scope, [answer](const Question&) { return answer; });
    }

    TestCore core;
    std::unique_ptr<LogicControler> controler;
};

MarchQueueDataStruct march(March_State state, March_Type type) {
    MarchQueueDataStruct march;
    march.state = state;
    march.type = type;
    return march;
}

}  // namespace

// The reader depends on type and smallType together: type 0 opens the reward view for smallType 1
// but the plain system view for 5. The pair 6 and 4 belongs to none of the views listened to and
// must open nothing.
TEST_F(LogicControlerTest, OpensTheReaderThatFitsAMail) {
    stand<LogicControler>(SceneId::CityScene);
    hear<SHOW_SYSTEMREWARDVIEW, SHOW_SYSTEMPAYVIEW, SHOW_SYSTEMMAILVIEW, SHOW_PERSONALMAILVIEW,
         SHOW_MONSTERVIEW, SHOW_BATTLE_INVESTIGATEDVIEW>();
    const struct {
        AllSystemMailDataStruct mail;
        const char* reader;
    } cases[] = {
        {{.type = 0, .smallType = 1}, "SHOW_SYSTEMREWARDVIEW"},
        {{.type = 0, .smallType = 5}, "SHOW_SYSTEMMAILVIEW"},
        {{.type = 1, .smallType = 2}, "SHOW_PERSONALMAILVIEW"},
        {{.type = 6, .smallType = 10}, "SHOW_BATTLE_INVESTIGATEDVIEW"},
        {{.type = 6, .smallType = 4}, ""},
        {{.type = 7, .smallType = 2, .sourceType = 6}, "SHOW_MONSTERVIEW"},
    };
    for (const auto& [mail, reader] : cases) {
        _GSN(READ_MAIN_MAIL{mail});
        EXPECT_EQ(heard(), reader) << mail.type << ", " << mail.smallType;
    }
}

TEST_F(LogicControlerTest, APlaceOnTheMapWaitsUntilThePlayerIsThere) {
    stand<LogicControler>(SceneId::CityScene);
    // In the city the target can't be focused yet: the controller changes the scene and queues the
    // focus message. The test releases it below, once the world is there; a second goto in the
    // world is then heard without that step.
    _GSN(MESHI_ID_GOTO{{1, {120, 240}}});
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::TransitionScene);

    stand<LogicControler>(SceneId::WorldScene);
    hear<FOCUS_MESH_POS>();
    gNotificationCenter->sendQueuedNotification<FOCUS_MESH_POS>();
    EXPECT_EQ(heard(), "FOCUS_MESH_POS");
    _GSN(MESHI_ID_GOTO{{1, {2, 4}}});
    EXPECT_EQ(heard(), "FOCUS_MESH_POS");
}

// State and type must both fit. A collecting march under way and an attack that stays each miss
// one condition; the collecting march that stays meets both.
TEST_F(LogicControlerTest, OnlyAMarchThatStaysIsCalledHome) {
    stand<LogicControler>(SceneId::CityScene);
    obey<RequestMarchHome>();
    _GSN(LEGION_MARCH_BACK{march(March_State::Go, March_Type::MARCH_TP_COLLECT)});
    _GSN(LEGION_MARCH_BACK{march(March_State::Stay, March_Type::MARCH_TP_ATK)});
    EXPECT_EQ(heard(), "");
    _GSN(LEGION_MARCH_BACK{march(March_State::Stay, March_Type::MARCH_TP_COLLECT)});
    EXPECT_EQ(heard(), "RequestMarchHome");
}

TEST_F(LogicControlerTest, AsksBeforeAMarchEndsTheShield) {
    stand<LogicControler>(SceneId::CityScene);
    obey<RequestLaunchMarch, CleanShieldData>();
    MapDataStruct cell;
    cell.type = TerrainType::Nest;
    answer<MapCellAt>(cell);
    const REQUEST_MARCH attack{{.tp = March_Type::MARCH_TP_ATK, .target = {120, 240}}};
    _GSN(attack);
    EXPECT_EQ(heard(), "RequestLaunchMarch") << "there is no shield";
    // Until here HasShield has no answer, which counts as no shield. With one, the march to a nest
    // still goes out unasked.
    answer<HasShield>(true);
    _GSN(attack);
    EXPECT_EQ(heard(), "RequestLaunchMarch") << "a nest doesn't count";

    cell.type = TerrainType::Castle;
    answer<MapCellAt>(cell);
    // Against a castle the shield would end, so nothing is sent before the player agrees. The
    // first button of the box then sends the march and after it the order that clears the shield.
    _GSN(attack);
    EXPECT_EQ(heard(), "");
    core.pass(0.6);
    // The box is expected as the last child of the scene, after 0.6 s for it to appear.
    auto* box = dynamic_cast<QVMsgBox*>(gSceneMgr->getScene().children().back().get());
    ASSERT_TRUE(box);
    core.engine.touches().tap(box->getButtons().at(0)->getCenterRect().centre());
    core.pass(0.2);
    EXPECT_EQ(heard(), "RequestLaunchMarch CleanShieldData");
}

TEST_F(LogicControlerTest, ATapOnTheMapOpensWhatFitsTheCell) {
    stand<WorldLogicControler>(SceneId::WorldScene);
    hear<SHOW_LOOKCASTLEJOINVIEW, SHOW_LOOKCASTLEPLAYVIEW, SHOW_LOOKCASTLEATTACKVIEW, SHOW_CASTLE_WANTED_VIEW,
         SHOW_CAMPSITEVIEW, SHOW_RESOURCESVIEW, SHOW_VAGUEVIEW, SHOW_NESTVIEW, SHOW_WONDER_PROMPT_VIEW,
         SHOW_TRANSFERVIEW>();
    obey<RequestMeshDetailedData>();
    answer<OwnUidk>("7");
    answer<OwnGuildId>("G1");

    // The defaults describe a stranger: uid 8 against the player's own 7, and guild "0" against
    // G1. A case names just what departs from that.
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
    // A castle with a jail value of 2 gets the wanted view on top of the attack view, and the
    // request for details comes last.
    EXPECT_EQ(tap(TerrainType::Castle, "8", "0", 2),
              "SHOW_LOOKCASTLEATTACKVIEW SHOW_CASTLE_WANTED_VIEW RequestMeshDetailedData");
    EXPECT_EQ(tap(TerrainType::Nest), "SHOW_NESTVIEW RequestMeshDetailedData");

    // A field opens with its details, or at once while the guide leads the way.
    EXPECT_EQ(tap(TerrainType::Resource), "RequestMeshDetailedData");
    // The details arrive as a message of their own, and the waiting field opens on them. emplace()
    // makes the optional detail present, though with default values.
    MapMeshDetailDataStruct field;
    field.type = TerrainType::Resource;
    field.mapResDetail.emplace();
    _GSN(SC_MAP_DETAIL_DATA{field});
    EXPECT_EQ(heard(), "SHOW_RESOURCESVIEW");
    answer<IsGuideTaskFinish>(false);
    EXPECT_EQ(tap(TerrainType::Resource), "SHOW_RESOURCESVIEW RequestMeshDetailedData");

    // Without a cell the land itself decides, and no details are requested. Unknown land and the
    // wonder open nothing; its grassland and ordinary land offer the transfer.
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

TEST_F(LogicControlerTest, BarracksCountDownATraining) {
    stand<BarracksLogicControler>(SceneId::CityScene);
    hear<REMOVE_BARRACKSVIEW>();
    obey<EndTraining, RequestSoldierInfo>();
    answer<TrainTimeOf>(3.25);
    gBuffMgr->setCommonBuff({"10_spd_train", 0.5});
    // BeginTraining has its own handler, so it is missing from heard(). The start value -1 keeps
    // "not called" apart from the 0 seconds of a quick training.
    double seconds = -1;
    gQuestions->obey<BeginTraining>(scope, [&](const BeginTraining& begun) { seconds = begun.seconds; });

    _GSN(SC_REQUEST_SOLDIER_SUCCESS{.build_idu = 41, .soldier_id = "S1", .num_soldier = 10});
    // 10 soldiers at 3.25 s take 32.5 s; the buff of 0.5 divides that by 1.5, giving 21.67, which
    // becomes 22 whole seconds.
    EXPECT_EQ(seconds, 22);
    EXPECT_EQ(heard(), "REMOVE_BARRACKSVIEW");
    // A quick training still begins, but with 0 seconds, and the soldiers are asked for at once,
    // since there is nothing to wait for.
    _GSN(SC_REQUEST_SOLDIER_SUCCESS{.build_idu = 41, .soldier_id = "S1", .num_soldier = 10, .quick = true});
    EXPECT_EQ(seconds, 0);
    EXPECT_EQ(heard(), "REMOVE_BARRACKSVIEW RequestSoldierInfo");
    _GSN(SC_TRAIN_SOLDIER_FINSH_SUCCESS{.build_idu = 41});
    EXPECT_EQ(heard(), "REMOVE_BARRACKSVIEW EndTraining");
}
