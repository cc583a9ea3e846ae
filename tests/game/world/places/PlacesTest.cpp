// Places that the player marks, types or points at.

#include "game/TestGame.h"
#include "game/guild/GuildGame.h"
#include "game/world/HBookmarkCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/places/TypedPlace.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::EndsWith;

// Cells exist only where x and y are both even or both odd. (8, 4) is such a cell, while (8, 5)
// isn't and moves one to the left, to (7, 5).
TEST(TypedPlace, TakesTheCellAtOrLeftOfTheCoordinates) {
    EXPECT_EQ(cellAt(8, 4), (MeshId{8, 4}));
    EXPECT_EQ(cellAt(8, 5), (MeshId{7, 5}));
    EXPECT_EQ(cellAt(1023, 1022), (MeshId{1022, 1022}));
    // (0, 1) would have to move to x = -1, off the map. The others have an even sum and fail only
    // because they lie outside 0 to 1023.
    for (const auto& [x, y] : {std::pair{0, 1}, {1024, 0}, {0, 1024}, {-2, 0}, {0, -2}})
        EXPECT_FALSE(cellAt(x, y)) << x << "," << y;
}

namespace {

// Logs in as the veteran, enters the world and notes in `visited` the cell of each place that the
// game is told to focus on.
class Places : public testing::Test {
protected:
    void SetUp() override {
        game.login("veteran");
        gSceneMgr->enterWorld();
        game.pass(3s);
        // Listens only after the three seconds, so that a focus during the entry doesn't get into
        // `visited`.
        gNotificationCenter->addEventListener<FOCUS_MESH_POS>(
            scope, [this](const auto& place) { visited.push_back(place.meshId.key()); });
    }
    // Adds to what the field holds already and ends the input with Return.
    void type(const char* field, const char* text) {
        game.tap(field);
        game.type(text);
        game.key("Return");
    }
    static std::vector<std::string> marks() {
        std::vector<std::string> names;
        for (const auto& mark : _GPHC<HBookmarkCommand>()->bookmark()) names.push_back(mark.name);
        return names;
    }

    TestGame game;
    Scope scope;
    std::vector<std::string> visited;
};

}  // namespace

TEST_F(Places, AreMarkedRenamedForgottenAndVisited) {
    // Deletes the mark that the account starts with, confirming it with `btn1`, so that the lists
    // below hold the new one alone.
    _GSN(SHOW_BOOKMARKFOLDERVIEW{});
    game.pass(0.5s);
    game.tap("btnDelete");
    game.pass(0.5s);
    game.tap("btn1");
    game.pass(0.5s);
    game.tap("btnClose");
    EXPECT_THAT(marks(), ElementsAre());

    _GSN(OPEN_BOOKMARKERVIEW{{1, {60, 60}}});
    game.pass(0.5s);
    // The field suggests a name and the typed text is appended to it, so the test knows just the
    // ending.
    type("name", " II");
    game.tap("btnSave");
    game.pass(0.5s);
    ASSERT_EQ(marks().size(), 1u);
    const std::string name = marks().front();
    EXPECT_THAT(name, EndsWith(" II"));

    _GSN(SHOW_BOOKMARKFOLDERVIEW{});
    game.pass(0.5s);
    game.tap("btnChange");
    game.pass(0.5s);
    type("name", "I");
    game.tap("btnSave");
    game.pass(0.5s);
    // One entry with the longer name shows that the mark was changed in place and not saved a
    // second time.
    EXPECT_THAT(marks(), ElementsAre(name + "I"));
    game.tap("btnGo");
    EXPECT_THAT(visited, ElementsAre("60,60"));
}

TEST_F(Places, AreFoundByTheirCoordinates) {
    const auto search = [&](const char* x, const char* y) {
        _GSN(SHOW_SEARCHVIEW{});
        game.pass(0.5s);
        type("x", x);
        type("y", y);
        game.tap("btnGo");
        game.pass(0.5s);
    };
    // 2000 is beyond the last column, 1023, so the screen must stay open.
    search("2000", "513");
    EXPECT_TRUE(game.has("btnGo")) << "it waits for coordinates on the map";
    game.tap("btnClose");
    // 300 + 513 is odd, so the cell to the left is meant: 299,513.
    search("300", "513");
    EXPECT_THAT(visited, ElementsAre("299,513"));
}

TEST_F(Places, AreReachedFromTheOverview) {
    // A reference, so that it shows what the second opening brings after the player has joined the
    // guild.
    const auto& guildPlaces = _GPHC<HKingCommand>()->getData().thumbnailData.pos;
    const auto open = [&] {
        _GSN(SHOW_WORLD_THUMBNAIL_VIEW{});
        game.pass(0.5s);
    };
    open();
    EXPECT_TRUE(guildPlaces.empty() && !game.has("btnGuild")) << "without a guild";
    game.tap("btnClose");
    joinGuild(game);
    open();
    EXPECT_EQ(guildPlaces.at("1").front().second, (MeshId{110, 230}));
    EXPECT_EQ(guildPlaces.at("2").size(), 2u) << "the wonders that the Ravens hold";
    game.tap("map.wonder104");
    EXPECT_THAT(visited, ElementsAre("896,768"));
}
