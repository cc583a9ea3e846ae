/*
 * Puts the parade ground on a city map and links its figures to the messages that move them. The
 * city's own map gets the soldiers of the barracks, the patrol and the orders for heroes and new
 * soldiers, while the story's map gets the soldiers it is given and obeys only the march. The
 * handlers are bound to the ground's scope, so they end with it.
 */
#include "game/army/parade/views/CityTroops.h"

#include "core/messages/Questions.h"
#include "game/army/SoldierWalkMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/parade/CityTroopsMessages.h"
#include "game/army/parade/views/CitySoldier.h"
#include "game/army/parade/views/OpeningMarch.h"
#include "game/army/parade/views/SoldierFormation.h"
#include "game/army/parade/views/SoldierPatrol.h"
#include "game/city/views/map/CityView.h"
#include "net/ProxyManager.h"

namespace {

/// Four new soldiers leave their barracks, one behind the other.
void walkFromBarracks(Node& map, const SoldierMove& walk) {
    constexpr int followers = 3;
    constexpr float secondsApart = 0.2f;
    const auto route = WalkRoute::fromBarracks(walk.start, walk.build_idu);
    if (!route) return;
    Soldier* ahead = &createSoldier(map, {.position = walk.start, .id = walk.soldier, .lv = walk.lv});
    ahead->moveSequence(*route);
    for (int i = 0; i < followers; ++i) {
        // Needs no id or level, which follow() takes from the walker ahead. As each follows the
        // one before, they leave 0.2, 0.4 and 0.6 seconds after the first.
        Soldier& next = createSoldier(map, {.position = walk.start});
        next.follow(*ahead, secondsApart);
        ahead = &next;
    }
}

SoldierFormation& addParadeGround(CityView& map) {
    auto& ground = map.make<SoldierFormation>();
    ground.setPosition({1425, 920});
    ground.createHeros();
    gQuestions->obey<StartAttackMonster>(ground.scope(), [&map, &ground](const StartAttackMonster& march) {
        startAttackMonster(map, ground, march.done);
    });
    return ground;
}

/// The parade ground and the patrol. From now on the map obeys the orders to its figures.
void addCityTroops(CityView& map) {
    SoldierFormation& ground = addParadeGround(map);
    ground.createSoldiers();
    startSoldierPatrol(map);

    const Scope& scope = ground.scope();
    _GPHC<HBarracksCommand>()->changed.connect(scope, [&ground] { ground.createSoldiers(); });
    // Without force, createHeros() would keep the row that is already there.
    gQuestions->obey<ApplyHeros>(scope, [&ground](const auto&) { ground.createHeros(/*force=*/true); });
    gQuestions->obey<SoldierMove>(scope, [&map](const SoldierMove& walk) { walkFromBarracks(map, walk); });
}

const CityMapRow troops("troops", {addCityTroops});

}  // namespace

void addStoryTroops(CityView& map, const std::map<std::string, SoldierDataStruct>& soldiers) {
    addParadeGround(map).showSoldiers(soldiers);
}
