// Armies on their way out and home, with client and local server.

#include "game/TestGame.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMgr.h"
#include "game/world/orders/OrdersToMarches.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

class RoundTrip : public testing::Test {
protected:
    void SetUp() override {
        game.login();
        gSceneMgr->enterWorld();
        game.pass(3s);
        // nearest() searches the cells the client already knows, so they are requested here and
        // given half a second to arrive.
        _GPSP<SWorldProxy>()->requestMapData(0, 1, home());
        game.pass(0.5s);
    }

    static MeshId home() { return _GPHC<HWorldCommand>()->getSelfMeshId(); }
    static const SWorldCommand& world() { return *_GPSC<SWorldCommand>(); }
    static const SoldierDataStruct& infantry() {
        return _GPHC<HBarracksCommand>()->getData().soldierData.at("S1");
    }
    /// The nearest one.
    static MapDataStruct nearest(TerrainType kind, const std::string& type) {
        const auto distance = [](const MapDataStruct& cell) {
            return std::abs(cell.x - home().x) + std::abs(cell.y - home().y);
        };
        // The comparison is strict, so of two cells equally far away the one found first stays.
        // Without a match the result is a default cell, which callers don't check for.
        std::optional<MapDataStruct> found;
        for (const auto& [key, cell] : world().mapData())
            if (cell.type == kind && cell.info.type == type && (!found || distance(cell) < distance(*found)))
                found = cell;
        return found.value_or(MapDataStruct{});
    }
    /// What the player hears when it is refused stays on the screen.
    void send(March_Type type, MeshId target, int soldiers) {
        MarchOrder order{.tp = type, .k = 1, .target = target};
        // A scout is sent with 0 soldiers, which leaves the formation empty instead of naming a
        // kind with none.
        if (soldiers > 0) order.formation.soldier = {{"S1", std::to_string(soldiers)}};
        requestMarch(order, {});
        game.pass(0.5s);
        // Exactly one march may be under way. march() relies on this when it takes the first entry
        // without looking whether there is one.
        ASSERT_EQ(world().marchQueueData().size(), 1u) << int(type);
    }
    std::shared_ptr<MarchQueueDataStruct> march() { return world().marchQueueData().begin()->second; }
    /// As if the app had been in the background until all are home.
    void waitForAll() {
        game.clock.pass(86'400);
        // The clock's jump alone does not run the game; these 1.5 seconds let client and server
        // catch up with the day that has gone by.
        game.pass(1.5s);
        EXPECT_TRUE(world().marchQueueData().empty());
        EXPECT_EQ(infantry().march, 0);
    }

    TestGame game;
};

}  // namespace

TEST_F(RoundTrip, AMarchTakesAsLongAsTheClientSays) {
    // Both targets are looked up before the loop, while the map data is fresh, since waitForAll()
    // moves the clock a day ahead after each case.
    const MeshId field = nearest(TerrainType::Resource, "1").meshId(),
                 monster = nearest(TerrainType::Creeps, "1").meshId();
    const struct {
        March_Type type;
        MeshId target;
        int soldiers;
    } cases[] = {
        {March_Type::MARCH_TP_NPC, monster, 10},  // a day later another one stands there
        {March_Type::MARCH_TP_COLLECT, field, 10},
        {March_Type::MARCH_TP_ATK, {90, 200}, 10},
        {March_Type::MARCH_TP_SCOUT, {90, 200}, 0},
    };
    for (const auto& [type, target, soldiers] : cases) {
        send(type, target, soldiers);
        // The times in the march record must span just what the client's own calculation gives for
        // the same way, type and soldiers.
        EXPECT_EQ(march()->endTime - march()->startTime,
                  WorldMgr::getMarchTime(home(), target, type, {{"S1", soldiers}}))
            << int(type);
        waitForAll();
    }
}

TEST_F(RoundTrip, AMonsterIsAttackedUntilItVanishes) {
    const MapDataStruct monster = nearest(TerrainType::Creeps, "1");
    const std::string key = monster.meshId().key();
    // Gold, power and the wounded are noted before the first attack, as that one already costs
    // power.
    const double gold = gUser->getItem("G"), power = _GPHC<HWorldCommand>()->getActionPower();
    const int wounded = infantry().hurt;
    double health = monster.info.hp;
    send(March_Type::MARCH_TP_NPC, monster.meshId(), 100);
    EXPECT_LT(_GPHC<HWorldCommand>()->getActionPower(), power);
    while (world().mapData().contains(key)) {
        // The first jump covers the way out, the minute after it the rest. The army must be home
        // by the end of the loop, because send() accepts no second march in the queue.
        game.clock.pass(march()->endTime - march()->startTime);
        game.pass(1.5s);
        game.clock.pass(60);
        game.pass(1.5s);
        // The last attack removes the cell, and at() would throw for it below.
        if (!world().mapData().contains(key)) break;
        // Health must fall with each attack that the monster survives, otherwise the loop might
        // not end.
        ASSERT_LT(world().mapData().at(key).info.hp, health);
        health = world().mapData().at(key).info.hp;
        send(March_Type::MARCH_TP_NPC, monster.meshId(), 100);
    }
    waitForAll();
    EXPECT_GT(gUser->getItem("G"), gold);
    EXPECT_GT(infantry().hurt, wounded);
}
