/*
 * Checks how TilesMgr turns cells of the map into nodes on its layers. Cells enter and leave the
 * view by addTilesMeshToView and removeTilesMeshInView, the server's messages tell what stands on
 * them, and updateRefersh draws a few of them in each frame. The tests therefore let the message
 * arrive, hand the news to the manager and run some frames before they count the visible nodes.
 * Nodes that leave the view are hidden and used again, which is why visibility is what counts here
 * and why a reused node must start afresh.
 */
#include "game/world/map/views/TilesMgr.h"

#include "core/ServerClock.h"
#include "game/guild/HGuildCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/map/views/objects/CreepsSprite.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// One layer is made for each name. The order here is also the order in which signs() reports, so
// the expected lists below have to follow it.
constexpr const char* kinds[] = {"ResFlagNode",    "FlagLevel",      "Fire",     "Smoke",
                                 "Shield",         "Wonder",         "LordGrab", "LabelDesBg",
                                 "LabelName",      "KingdomTitle",   "BS01",     "BS02",
                                 "CreepsInfoNode", "DeliveryEffect", "castle",   "Resources",
                                 "grass_soil",     "water_snow",     "mountain", "wood"};

// Gives every test a manager with empty layers, centred on {120, 240}, and a player whose uid is
// "me". The layers belong to the scene; the map passed to the manager holds only pointers to them.
class TilesMgrTest : public testing::Test {
protected:
    TilesMgrTest() {
        Node& map = engine().scene()->make<Node>();
        for (const char* kind : kinds) layers_[kind] = &map.make<Node>();
        tiles_ = std::make_unique<TilesMgr>(layers_);
        tiles_->setCenterMeshId({120, 240});
        _GPHC<HWorldCommand>()->setUserUidk("me");
    }

    /// The server's answer for an area.
    void area(const std::string& cells) { push("Ack_Map_Data_Recv", "{\"mapCellData\": [" + cells + "]}"); }
    // Takes a message all the way to the screen: it arrives, the manager is told that there is
    // news, and enough frames run to draw it.
    void push(const char* code, const std::string& body) {
        player_.server.push(code, readJson(body).data);
        player_.pass(0.2);
        tiles_->refershTerrainByServiceData({});
        draw();
    }
    // Twenty frames, because a single one draws only some of the waiting cells.
    void draw() {
        for (int frame = 0; frame < 20; ++frame) tiles_->updateRefersh(Engine::frameInterval);
    }
    // Hidden nodes stay among the children of their layer, so they have to be skipped here.
    std::vector<Node*> shown(const char* kind) {
        std::vector<Node*> nodes;
        for (const auto& node : layers_[kind]->children())
            if (node->isVisible()) nodes.push_back(node.get());
        return nodes;
    }
    /// The kinds of all that stands on the land.
    std::vector<std::string> signs() {
        // Each visible node adds its kind once, so a sign drawn twice would be listed twice. Grass
        // and water are left out because they are the land itself.
        std::vector<std::string> found;
        for (const char* kind : kinds)
            if (std::string_view(kind) != "grass_soil" && std::string_view(kind) != "water_snow")
                found.insert(found.end(), shown(kind).size(), kind);
        return found;
    }
    // Expects the text to be the first child of the first visible node. If there is none, or it
    // isn't a label, an exception ends the test.
    const Label& label(const char* kind) {
        return dynamic_cast<const Label&>(*shown(kind).at(0)->children().at(0));
    }

    // Declared first and so destroyed last: the manager goes before its layers map and before the
    // player.
    TestPlayer player_;
    TilesMgr::Layers layers_;
    std::unique_ptr<TilesMgr> tiles_;
};

constexpr MeshId here{120, 240};

}  // namespace

// One cell stays in view while its content is replaced again and again, so a sign left over from
// the case before would show up as well. A shield counts only until its end time, title 99 gives
// no sign, and resource 6, monster type 10 and kind 7 draw nothing at all.
TEST_F(TilesMgrTest, EachCellShowsItsState) {
    const std::string past = std::to_string(int(getServerTime()) - 10),
                      future = std::to_string(int(getServerTime()) + 99);
    const struct {
        std::string cell;
        std::vector<std::string> signs;
    } cases[] = {
        {R"("tp": 1, "lv": 9, "info": {"attack": "0", "shield": )" + past + "}",
         {"FlagLevel", "LabelDesBg", "LabelName", "castle"}},
        {R"("tp": 1, "info": {"attack": "1", "jail": 2, "title": "2", "shield": )" + future + "}",
         {"FlagLevel", "Smoke", "Shield", "LordGrab", "LabelDesBg", "LabelName", "KingdomTitle", "castle"}},
        {R"("tp": 1, "info": {"attack": "2", "title": "99"})",
         {"FlagLevel", "Fire", "LabelDesBg", "LabelName", "castle"}},
        {R"("tp": 2, "info": {})", {"castle"}},
        {R"("tp": 3, "info": {"id": "1"})", {"FlagLevel", "Resources"}},
        {R"("tp": 3, "uid": "u1", "info": {"id": "5"})", {"ResFlagNode", "FlagLevel", "Resources"}},
        {R"("tp": 4, "info": {"type": 2, "hp": 40})", {"BS02", "CreepsInfoNode"}},
        {R"("tp": 5, "info": {})", {"FlagLevel", "LabelDesBg", "LabelName", "Resources"}},
        {R"("tp": 6, "info": {"id": "101"})", {"Wonder", "LabelDesBg", "LabelName"}},
        {R"("tp": 3, "info": {"id": "6"})", {}},
        {R"("tp": 4, "info": {"type": 10})", {}},
        {R"("tp": 7, "info": {})", {}},
    };
    tiles_->addTilesMeshToView(here);
    for (const auto& [cell, signs] : cases) {
        area("{\"x\": 120, \"y\": 240, " + cell + "}");
        EXPECT_EQ(this->signs(), signs) << cell;
    }
    // An answer for the area that doesn't list the cell takes away what stood there.
    area("");
    EXPECT_THAT(signs(), IsEmpty()) << "after a reconnection a vanished cell is listed nowhere";
}

// The own city is green and others are orange. The guild's name goes before the owner's in
// brackets, and without one there are no brackets.
TEST_F(TilesMgrTest, ANameTellsWhoseItIs) {
    _GPHC<HGuildCommand>();
    const struct {
        const char *cell, *name;
        Color color;
    } cases[] = {
        {R"("uid": "me", "uN": "word_ok")", "word_ok", QVColor::green},
        {R"("uid": "u9", "uN": "Bo", "gN": "Ash", "gid": "9")", "[Ash]Bo", QVColor::orange},
        {R"("uid": "u9", "uN": "Bo", "gid": "0")", "Bo", QVColor::orange},
    };
    tiles_->addTilesMeshToView(here);
    for (const auto& [cell, name, color] : cases) {
        area(text::of(R"({"x": 120, "y": 240, "tp": 1, "info": {}, )", cell, "}"));
        EXPECT_EQ(label("LabelName").text(), name);
        EXPECT_EQ(label("LabelName").options().color, color) << name;
    }
}

// Eight cells come into view and leave it again. The number of tiles after the first visit must
// not grow on later ones, which it would if hidden nodes weren't taken up again.
TEST_F(TilesMgrTest, ScrollingBackMakesNothingNew) {
    area(
        R"({"x": 120, "y": 240, "tp": 1, "info": {"attack": "2"}}, {"x": 122, "y": 240, "tp": 4, "info": {"type": 1}},
            {"x": 124, "y": 240, "tp": 6, "info": {"id": "101"}})");
    const auto visit = [&] {
        for (int x = 116; x <= 130; x += 2) tiles_->addTilesMeshToView({x, 240});
        draw();
        const std::size_t count = tiles_->getTotalTileNumber();
        for (int x = 116; x <= 130; x += 2) tiles_->removeTilesMeshInView({x, 240});
        player_.pass(0.1);
        return count;
    };
    const std::size_t first = visit();
    EXPECT_GT(first, 16u);
    EXPECT_THAT(signs(), IsEmpty());
    EXPECT_THAT(shown("grass_soil"), IsEmpty());
    for (int turn = 0; turn < 3; ++turn) EXPECT_EQ(visit(), first);
}

// Eleven camps wait to be drawn, and one update draws four. Those nearest to the centre go first,
// so {120, 240} is there and {110, 240} is not.
TEST_F(TilesMgrTest, CellsAreDrawnFromTheCentreOnAndAFewInAFrame) {
    std::string cells;
    for (int x = 110; x <= 130; x += 2) {
        cells += text::of(cells.empty() ? "" : ",", "{\"x\":", x, R"(,"y":240,"tp":2,"info":{}})");
    }
    area(cells);
    for (int x = 110; x <= 130; x += 2) tiles_->addTilesMeshToView({x, 240});
    tiles_->updateRefersh(3);
    EXPECT_EQ(shown("castle").size(), 4u);
    EXPECT_TRUE(tiles_->getTerrianInTilesByMeshId({120, 240}));
    EXPECT_FALSE(tiles_->getTerrianInTilesByMeshId({110, 240}));
    // This cell leaves while it still waits, so it must be dropped from the queue: 11 - 1 = 10
    // camps in the end.
    tiles_->removeTilesMeshInView({110, 240});
    draw();
    EXPECT_EQ(shown("castle").size(), 10u) << "one has left the view before its turn";
    EXPECT_EQ(tiles_->getCenterTile(), tiles_->getTileInViewByMeshId({120, 240}));
    EXPECT_FALSE(tiles_->getTileInViewByMeshId({110, 240}));
}

// The effect needs no cell in view and nobody to remove it: it is visible after 0.1 seconds and
// gone two seconds later.
TEST_F(TilesMgrTest, ADeliveryIsSeenOnceAndGoesByItself) {
    tiles_->getDeliveryEffect(here);
    player_.pass(0.1);
    EXPECT_EQ(shown("DeliveryEffect").size(), 1u);
    player_.pass(2);
    EXPECT_THAT(shown("DeliveryEffect"), IsEmpty());
}

TEST_F(TilesMgrTest, AReusedMonsterStandsAndItsPlateBeginsWithTheHealth) {
    // An hour ahead, far longer than the 45 seconds that pass below, so the monster doesn't run
    // out meanwhile.
    const std::string end = std::to_string(int(getServerTime()) + 3600);
    area(R"({"x": 120, "y": 240, "tp": 4, "info": {"type": 1, "hp": 40, "eT": )" + end + "}}");
    tiles_->addTilesMeshToView(here);
    draw();
    auto& monster = dynamic_cast<CreepsSprite&>(*tiles_->getTerrianInTilesByMeshId(here));
    // Leaves the monster in a state that must not survive its being used again.
    monster.setState(CreepsActionState::die);

    // Joins all texts on the plate; it shows the health when "40%" is among them.
    const auto bar = [&] {
        std::string texts;
        for (const auto& node : shown("CreepsInfoNode").at(0)->children())
            if (const auto* label = dynamic_cast<Label*>(node.get())) texts += label->text() + " ";
        return texts.find("40%") != texts.npos;
    };
    // Looks after 5, 15, 25, 35 and 45 seconds and notes h for the health and t for anything else.
    // The first step is shorter, so that the looks don't fall on the moment of a change. The
    // health stays for the first two looks, and then the two take turns.
    std::string healthInTurns;
    for (int turn = 0; turn < 5; ++turn) {
        player_.pass(turn == 0 ? 5 : 10);
        healthInTurns += bar() ? 'h' : 't';
    }
    EXPECT_EQ(healthInTurns, "hhtht");

    // The last look found something other than the health, so seeing it now proves that the plate
    // began anew. The same address shows that the node was used again and not made afresh.
    tiles_->removeTilesMeshInView(here);
    tiles_->addTilesMeshToView(here);
    draw();
    EXPECT_EQ(tiles_->getTerrianInTilesByMeshId(here), &monster);
    EXPECT_EQ(monster.getState(), CreepsActionState::stand);
    EXPECT_TRUE(bar());
}
