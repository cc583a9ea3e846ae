// The cards that a tap on the map opens, against the local server.

#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/research/HTechnologyCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/UiBaseNode.h"

#include <gtest/gtest.h>

namespace {

// Logs a player in on the local server and enters the world map, with helpers that play both
// sides: touch and tapOutside act for the player, tellCell and tellDetail for the server. Each
// helper lets time pass, so its effect can be checked as soon as it returns.
class CellCards : public testing::Test {
protected:
    // The order matters: the scene gets three seconds to be entered, and the cells around the city
    // are asked for only then, with time for the answer before a test begins.
    void SetUp() override {
        game.login("veteran");
        gSceneMgr->enterWorld();
        game.pass(3s);
        _GPSP<SWorldProxy>()->requestMapData(0, 1, _GPHC<HWorldCommand>()->getSelfMeshId());
        game.pass(0.5s);
    }
    void touch(MeshId cell) {
        _GSN(TOUCH_TILE{cell});
        game.pass(0.5s);
    }
    // Replaces what the map knows of one cell. The tests use this to put whatever they need on
    // {60, 60}, without changing the world that the server itself keeps.
    void tellCell(const char* cell) {
        game.server.push("Ack_Synchronize_Map_Data_Recv", Data::map({{"mapCellData", readJson(cell).data}}));
        game.pass(0.5s);
    }
    // Plays the server's answer to the request for details that a tap sends. A resource card
    // doesn't open before it.
    void tellDetail(const char* detail) {
        game.server.push("Ack_Map_Mesh_Detailed_Data_Recv", readJson(detail).data);
        game.pass(0.5s);
    }
    void look(const char* name) { expectSoundScreen(game, name); }
    // Taps near the left edge of the screen at half its height, which lies beside the card and
    // closes it.
    void tapOutside() {
        engine().touches().tap(engine().screen().at(anchor::left) + Vec2{20, 0});
        game.pass(0.2s);
    }

    // Declared before the game, so that the display exists when the game is built and is still
    // there when the game is destroyed.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

// All cases use the same cell, one after the other, so every card has to be closed before the next
// case begins. What is offered depends on the owner and the state as well as on the kind: a free
// field can be gathered but not scouted, the same field held by Gruff of guild 3 can be scouted
// and attacked but not gathered, and a wonder can be attacked in state 1 but not in state 0.
TEST_F(CellCards, OfferWhatCanBeDoneOnEachKindOfCell) {
    struct Case {
        const char* cell;
        std::vector<const char*> offered;
        std::vector<const char*> missing = {};
    };
    // The end times of 9999999999 lie far in the future, so that no monster or fight runs out
    // during the test.
    const Case cases[] = {
        {R"({"x":60,"y":60,"k":1,"tp":3,"lv":3,"info":{"id":1,"num":900}})", {"cell_gather"}, {"cell_scout"}},
        {R"({"x":60,"y":60,"k":1,"tp":3,"lv":3,"uid":"x9","uN":"Gruff","gid":"3","info":{"id":1,"num":900}})",
         {"cell_scout", "word_attack"},
         {"cell_gather"}},
        {R"({"x":60,"y":60,"k":1,"tp":2,"uid":"x9","uN":"Gruff","gid":"3","info":{}})", {"cell_scout"}},
        {R"({"x":60,"y":60,"k":1,"tp":4,"lv":1,"info":{"id":2,"type":2,"hp":60,"eT":9999999999}})",
         {"word_attack"}},
        {R"({"x":60,"y":60,"k":1,"tp":5,"lv":1,"info":{"id":1}})", {"word_attack", "cell_rally"}},
        {R"({"x":60,"y":60,"k":1,"tp":1,"lv":9,"uid":"x9","uN":"Gruff","gid":"3","info":{}})",
         {"word_see", "cell_scout", "word_attack", "cell_rally"}},
        {R"({"x":60,"y":60,"k":1,"tp":6,"gid":"3","gN":"HLW","info":{"id":103,"state":1,"pkEndTime":9999999999}})",
         {"word_information", "word_attack", "cell_rally"}},
        {R"({"x":60,"y":60,"k":1,"tp":6,"gid":"3","gN":"HLW","info":{"id":103,"state":0}})",
         {"word_information"},
         {"word_attack"}},
    };
    int number = 0;
    for (const Case& each : cases) {
        tellCell(each.cell);
        touch({60, 60});
        // The card of a resource waits for its details, so they have to be told before its buttons
        // can be looked for.
        if (readJson(each.cell).data["tp"].whole() == int(TerrainType::Resource))
            tellDetail(R"({"k":1,"x":60,"y":60,"tp":3,"mapResDetail":{"maxNum":900}})");
        for (const char* button : each.offered)
            EXPECT_TRUE(game.has(text::of("btn_", button))) << button << " for " << each.cell;
        for (const char* button : each.missing)
            EXPECT_FALSE(game.has(text::of("btn_", button))) << button << " for " << each.cell;
        // The screens are named by the place of their case, "1" to "8", so a case put in between
        // moves the names of all that follow.
        look(text::of(++number).c_str());
        tapOutside();
        // The bookmark button stands for the card as a whole: once it is gone, the card is closed.
        EXPECT_FALSE(game.has("btnBookmark")) << each.cell;
    }
}

// An open card takes up news of its own cell, 60% to 35%, and ignores the neighbour at {62, 60}
// with its 10%. The same holds for details: those of the neighbour come last and still leave 777
// in place.
TEST_F(CellCards, FollowTheirOwnCellAndNoOther) {
    tellCell(R"({"x":60,"y":60,"k":1,"tp":4,"lv":1,"info":{"id":2,"type":2,"hp":60,"eT":9999999999}})");
    touch({60, 60});
    // Searches the text of the whole node tree, so the words count wherever on the screen they
    // stand.
    const auto says = [&](const char* words) { return game.tree().find(words) != std::string::npos; };
    EXPECT_TRUE(says("60%"));
    tellCell(R"({"x":60,"y":60,"k":1,"tp":4,"lv":1,"info":{"id":2,"type":2,"hp":35,"eT":9999999999}})");
    EXPECT_TRUE(says("35%"));
    tellCell(R"({"x":62,"y":60,"k":1,"tp":4,"lv":1,"info":{"id":2,"type":2,"hp":10,"eT":9999999999}})");
    EXPECT_TRUE(says("35%"));
    // A cell told without a kind is empty land, and the card of what stood there closes by itself.
    tellCell(R"({"x":60,"y":60})");
    EXPECT_FALSE(game.has("btnBookmark")) << "the monster is gone";

    tellCell(R"({"x":60,"y":60,"k":1,"tp":5,"lv":1,"info":{"id":1}})");
    touch({60, 60});
    tellDetail(R"({"k":1,"x":60,"y":60,"tp":5,"mapBossDetail":{"id":1,"power":"777"}})");
    tellDetail(R"({"k":1,"x":62,"y":60,"tp":5,"mapBossDetail":{"id":1,"power":"555"}})");
    EXPECT_TRUE(says("777"));
    tapOutside();

    tellCell(R"({"x":60,"y":60,"k":1,"tp":3,"lv":3,"info":{"id":1,"num":900}})");
    touch({60, 60});
    // The player starts a search while the card still waits for its details. When these arrive,
    // they must not open a card over what the player is doing now.
    game.tap("btnSearch");
    game.pass(0.5s);
    tellDetail(R"({"k":1,"x":60,"y":60,"tp":3,"mapResDetail":{"maxNum":900}})");
    EXPECT_FALSE(game.has("btnBookmark")) << "the player has gone on";
}

// The jail flag of the cell says only that someone is held; the names come with the details, which
// have to arrive before the wanted list can show Corwin.
TEST_F(CellCards, ShowWhomACityHolds) {
    tellCell(R"({"x":60,"y":60,"k":1,"tp":1,"lv":9,"uid":"x9","uN":"Gruff","gid":"3","info":{"jail":1}})");
    touch({60, 60});
    tellDetail(R"({"k":1,"x":60,"y":60,"tp":1,
        "mapCityDetail":{"uid":"x9","name":"Gruff","jailList":[{"k":"u3","v":"Corwin"}]}})");
    look("jail");
    game.tap("btnWanted");
    game.pass(0.5s);
    EXPECT_EQ(game.text("list.name"), "Corwin");
    // The list lies over the card, so it is closed first, and only then does the tap outside reach
    // the card.
    game.tap("btnClose");
    tapOutside();
    EXPECT_FALSE(game.has("btnWanted"));
}

TEST_F(CellCards, MoveTheCityToFreeLandForAStone) {
    const auto home = [] { return _GPHC<HWorldCommand>()->getSelfMeshId(); };
    // Goes the whole way from the tap on free land to the confirmation with the item, and then
    // waits two seconds for the server to answer and the city to move.
    const auto moveTo = [&](MeshId land) {
        touch(land);
        game.tap("btn_cell_relocate");
        game.pass(0.5s);
        game.tap("btnUse");
        game.pass(2s);
    };
    moveTo({122, 240});
    EXPECT_EQ(home(), (MeshId{122, 240}));
    // The first move used up the stone. The second leaves the city where it is, and the use button
    // is still on the screen.
    moveTo({120, 240});
    EXPECT_EQ(home(), (MeshId{122, 240})) << "the only stone is gone";
    EXPECT_TRUE(game.has("btnUse"));
}

TEST_F(CellCards, LetNobodyHuntWhoLacksTheTechnologyOrTheActionPower) {
    // Puts a monster of the given level on the cell and presses attack on its card. A card that
    // still has its attack button afterwards means that no march has been begun.
    const auto attack = [&](int level) {
        tellCell(text::of(R"({"x":60,"y":60,"k":1,"tp":4,"lv":)", level,
                          R"(,"info":{"id":2,"type":2,"hp":60,"eT":9999999999}})")
                     .c_str());
        touch({60, 60});
        game.tap("btn_word_attack");
        game.pass(0.5s);
    };
    // Empty data leaves the player without any technology. That rules out level 2, while level 1
    // gets past this check and fails only for want of action power.
    _GPHC<HTechnologyCommand>()->onRecvAllTechnologyData({});
    attack(2);
    EXPECT_TRUE(game.has("btn_word_attack")) << "the technology for this level is missing";
    tapOutside();
    _GPHC<HWorldCommand>()->setActionPower(0);
    attack(1);
    EXPECT_TRUE(game.has("btn_word_attack")) << "it waits under the list of items";
    EXPECT_TRUE(gNotificationCenter->findScreen("UseItemListView")->isShowUI());
    // Once the list is removed and there is power again, the same card goes on to the march screen
    // without another tap on the cell.
    gNotificationCenter->findScreen("UseItemListView")->removeUI();
    _GPHC<HWorldCommand>()->setActionPower(100);
    game.tap("btn_word_attack");
    game.pass(0.5s);
    EXPECT_TRUE(gNotificationCenter->findScreen("ActionView")->isShowUI());
}
