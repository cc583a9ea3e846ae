// The kingdom's map as the player sees and touches it, against the local server.

#include "game/world/map/MapFocus.h"
#include "game/world/map/views/WorldMap.h"

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/Finger.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

// The tests log in themselves, so that one of them can stay in the city; the other three call
// enter() first.
class WorldMapTest : public testing::Test {
protected:
    // The three seconds must pass before map() is used, because it dereferences whatever is found
    // under the view's type. A failed assertion in here leaves enter() alone, and the calling test
    // goes on.
    void enter() {
        game_.login();
        gSceneMgr->enterWorld();
        game_.pass(3s);
        ASSERT_TRUE(map().isShowUI());
    }
    static WorldMap& map() { return *gNotificationCenter->getUiViewByName<WorldMap>(); }
    static MeshId own() { return _GPHC<HWorldCommand>()->getSelfMeshId(); }

    TestGame game_;
};

}  // namespace

TEST_F(WorldMapTest, FollowsTheFingerAndGlidesOn) {
    enter();
    EXPECT_EQ(map().getCenterMeshId(), own());
    game_.drag("worldMap", {-253, 0}, 1s);
    EXPECT_EQ(map().getCenterMeshId(), (MeshId{own().x + 2, own().y}));
    // A drag to the left raised x by two; a positive drag in y raises y by two, so the cells' y
    // runs against the screen's.
    game_.drag("worldMap", {0, 127}, 1s);
    EXPECT_EQ(map().getCenterMeshId(), (MeshId{own().x + 2, own().y + 2}));

    const MeshId centre = map().getCenterMeshId();
    EXPECT_TRUE(map().lookAtByMeshId({centre.x + 2, centre.y}));
    EXPECT_FALSE(map().lookAtByMeshId({centre.x + 200, centre.y})) << "no tile is there yet";
    // Neither call has moved the centre at this point, not even the one that returned true.
    EXPECT_EQ(map().getCenterMeshId(), centre);

    const int before = map().getCenterMeshId().x;
    for (int fling = 0; fling < 3; ++fling) {
        game_.drag("worldMap", {-400, 0}, 0.1s);
        game_.pass(0.5s);
    }
    // Three flings carry the finger 1200 points. At two steps of x per tile width that makes 2400
    // / G_TileWidth cells, so anything beyond it comes from gliding on after the release.
    EXPECT_GT(map().getCenterMeshId().x, before + 2 * 1200 / int(G_TileWidth))
        << "no further than the finger";
}

TEST_F(WorldMapTest, OneFingerTouchesACellAndTwoDoNot) {
    enter();
    int touched = 0;
    Scope scope;
    gNotificationCenter->addEventListener<TOUCH_TILE>(scope, [&](const auto&) { ++touched; });
    const Vec2 middle = engine().screen().at(anchor::centre);
    const int first = engine().touches().press(middle),
              second = engine().touches().press({middle.x + 60, middle.y});
    game_.pass(0.3s);
    engine().touches().move(second, {middle.x + 90, middle.y});
    game_.pass(0.3s);
    for (const int finger : {first, second}) engine().touches().release(finger);
    game_.pass(0.1s);
    EXPECT_EQ(touched, 0);
    // A single tap afterwards shows that the listener does hear touches and that no finger of the
    // pair is still counted.
    game_.tap("worldMap");
    EXPECT_EQ(touched, 1);
}

TEST_F(WorldMapTest, AFlickRightAfterTheTapThatClosedACardOpensNone) {
    enter();
    game_.tap("worldMap");
    game_.pass(1s);
    // Counting starts after the first tap, whose touch is expected; the tap that follows beside
    // the middle must not count either.
    int touched = 0;
    Scope scope;
    gNotificationCenter->addEventListener<TOUCH_TILE>(scope, [&](const auto&) { ++touched; });
    const Size screen = engine().screen();
    const Vec2 beside = screen.at({0.5f, 0.8f});
    fingerTap(game_, beside, 0.2s);
    for (const auto& [phase, way] :
         {std::pair{TouchPhase::Began, 0}, {TouchPhase::Moved, 60}, {TouchPhase::Ended, 60}}) {
        // The window takes positions as shares of the screen, hence the divisions. The flick
        // covers 60 points, with 0.03 seconds after each event.
        engine().machine().window.post(
            FingerEvent{0, phase, {(beside.x + float(way)) / screen.width, beside.y / screen.height}});
        game_.pass(0.03s);
    }
    EXPECT_EQ(touched, 0);
}

TEST_F(WorldMapTest, GoesWhereOthersSendThePlayerAlsoFromTheCity) {
    game_.login();
    meshIdGoto({1, {512, 512}});
    game_.pass(4s);
    EXPECT_EQ(map().getCenterMeshId(), (MeshId{512, 512}));
    EXPECT_TRUE(_GPSC<SWorldCommand>()->mapData().contains("512,512"));

    autoCollectRes(std::string(ResType::Foodstuff));
    game_.pass(1s);
    const auto& cells = _GPSC<SWorldCommand>()->mapData();
    const auto field = cells.find(map().getCenterMeshId().key());
    // Stops the test before the iterator is dereferenced, should the centre cell be unknown.
    ASSERT_NE(field, cells.end());
    EXPECT_EQ(field->second.type, TerrainType::Resource);
}
