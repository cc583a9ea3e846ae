// Lines and figures on a map of its own, in the world scene.

#include "game/world/marches/views/MarchMgr.h"

#include "core/ServerClock.h"
#include "core/player/User.h"
#include "game/world/HWorldCommand.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/marches/views/MarchAction.h"
#include "game/world/marches/views/MarchLine.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"

#include <gtest/gtest.h>

namespace {

using enum March_Type;
using enum March_State;

class MarchesOnMap : public testing::Test {
protected:
    // Gives MarchMgr a layer for each of seven line colours and for each kind of figure. They hang
    // on a node of this test's own, so count() sees nothing but what this manager has drawn.
    MarchesOnMap() {
        map = gSceneMgr->getScene().make<Node>();
        map->setName("testMap");
        MarchMgr::Layers layers;
        for (int colour = 1; colour <= 7; ++colour)
            layers.lines[March_Line_Type(colour)] = &map->make<Node>();
        for (const char* kind : {"Ordinary", "Senior", "Truck", "Investigation", "CreepMarch", "CreepAttack",
                                 "LordGoHome", "MassWalkAction"})
            layers.figures[kind] = &map->make<Node>();
        marches = std::make_unique<MarchMgr>(layers);
    }

    /// From (10, 20) on, a minute after it has set out for two.
    static MarchDataStruct march(March_Type type, MeshId to, March_State state = Go) {
        const double now = getServerTime();
        return {.marchId = "m",
                .type = type,
                .state = state,
                .startTime = now - 60,
                .endTime = now + 60,
                .startX = 10,
                .startY = 20,
                .endX = to.x,
                .endY = to.y,
                .uid = "stranger"};
    }
    // The cast keeps null as null, so a test can also use this to check that there is no figure.
    MarchAction* figure() { return static_cast<MarchAction*>(marches->getMarchActionById("m")); }
    template <class Line>
    int count() const {
        int count = 0;
        for (const auto& layer : map->children())
            for (const auto& node : layer->children()) count += dynamic_cast<Line*>(node.get()) != nullptr;
        return count;
    }

    // The order matters: the game exists before the constructor body asks for the scene, and the
    // manager, declared last, is destroyed first.
    TestWorld game{"guest"};
    Weak<Node> map;
    std::unique_ptr<MarchMgr> marches;
};

}  // namespace

TEST_F(MarchesOnMap, AFigureIsWhereTheMarchIsAndFacesItsWay) {
    constexpr MeshId home{10, 20}, target{18, 20};
    const Vec2 middle = (getMeshIdCenterPos(home) + getMeshIdCenterPos(target)) * 0.5f;
    marches->addMarch(march(MARCH_TP_TRANSPORT, target));
    EXPECT_NEAR(figure()->position().x, middle.x, 1);
    game.pass(30s);
    // 90 of 120 seconds are over, three quarters of the way, which is half way between the middle
    // and the target.
    EXPECT_NEAR(figure()->position().x, (middle.x + getMeshIdCenterPos(target).x) / 2, 8);
    // The record is built anew with start and end unchanged, so the figure is in the middle again;
    // the state Back alone makes it head for home.
    marches->addMarch(march(MARCH_TP_TRANSPORT, target, Back));
    game.pass(30s);
    EXPECT_NEAR(figure()->position().x, (middle.x + getMeshIdCenterPos(home).x) / 2, 8);

    marches->addMarch(march(MARCH_TP_TRANSPORT, target, Stay));
    EXPECT_FALSE(figure());
    EXPECT_EQ(count<ArrowLine>(), 0);
    // Here start and end are the same cell: the march has a figure, but no line.
    marches->addMarch(march(MARCH_TP_COLLECT, home));
    EXPECT_TRUE(figure());
    EXPECT_EQ(count<ArrowLine>(), 0) << "there is no way to show";
}

TEST_F(MarchesOnMap, OnlyMarchesThatConcernThePlayerHaveAWholeLine) {
    const std::string self = _GPHC<HWorldCommand>()->getUserUidk();
    // Adds the march, then counts whole lines, dynamic lines and those with both ends, in this
    // order. As all marches here share one id, a line left over from the one before would show up
    // in the counts.
    const auto lines = [&](const MarchDataStruct& march) {
        marches->addMarch(march);
        return std::array{count<MarchLine>(), count<DynamicMarchLine>(), count<BothEndsLine>()};
    };
    MarchDataStruct near = march(MARCH_TP_ATK, {16, 20}), far = march(MARCH_TP_ATK, {900, 1000});
    EXPECT_EQ(lines(near), (std::array{0, 0, 1}));
    // The near march now aims at the player and the far one is his own; either is enough for a
    // line along the way. Their lengths, 6 cells against some 900, decide between the two kinds.
    near.dstUid = far.uid = self;
    EXPECT_EQ(lines(near), (std::array{1, 0, 0}));
    EXPECT_EQ(lines(far), (std::array{0, 1, 0}));
}

TEST_F(MarchesOnMap, AnArmyFightsTheMonsterThatItReaches) {
    int arrivals = 0;
    gNotificationCenter->addEventListener<MARCH_CREEP_ARRIVE>(map->scope(), [&](const auto&) { ++arrivals; });
    const MarchDataStruct hunt = march(MARCH_TP_NPC, {14, 26});
    marches->addMarch(hunt);
    game.pass(55s);
    EXPECT_EQ(figure()->figure(), MarchFigure::CreepMarch);
    game.pass(10s);
    // Five seconds after the arrival the same record comes once more. It must neither send the
    // figure marching again nor announce a second arrival.
    marches->addMarch(hunt);
    game.pass(1s);
    EXPECT_EQ(figure()->figure(), MarchFigure::CreepAttack);
    EXPECT_EQ(arrivals, 1);
    marches->addMarch(march(MARCH_TP_NPC, {14, 26}, Back));
    EXPECT_EQ(figure()->figure(), MarchFigure::CreepMarch);
}
