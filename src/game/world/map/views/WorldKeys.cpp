/*
 * Ties function keys to tools for looking at the map and its data. A pressed key is looked up in
 * one table and its effect called with the map; keys without an entry do nothing.
 */
#include "game/world/map/views/WorldKeys.h"

#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/nodes/Keys.h"
#include "game/guide/EventStatisticsMgr.h"
#include "game/world/map/views/MapLayers.h"
#include "game/world/map/views/WorldMap.h"
#include "game/world/map/views/older/WorldDebugView.h"
#include "game/world/map/views/older/WorldTest.h"

#include <map>

namespace {

/// Shows a node of this name over the map, or takes it away.
template <class Make>
void toggle(WorldMap& map, const char* name, Make make) {
    // The name is the only record that the node is shown, so make must put it directly below the
    // map.
    if (Node* shown = map.child(name)) return shown->remove();
    make().setName(name);
}

void showRawMap(WorldMap& map) {
    toggle(map, "rawMap", [&]() -> Node& {
        Node& raw = map.make<Node>();
        // Gets layers of its own below raw, so the map's tiles stay untouched and all of it goes
        // with raw.
        worldTest::showAllMap(MapLayers::make(raw).tiles);
        worldTest::createSpriteWithRect(raw);
        return raw;
    });
}

using Effect = void (*)(WorldMap&);
const std::map<int, Effect> effects{
    {Keys::f1, [](WorldMap&) { gEventStatistics->saveRecordData(); }},
    {Keys::f1 + 1, [](WorldMap&) { _GSN(SHOW_REQUEST_DATA_LOADING{true}); }},
    {Keys::f1 + 2,
     [](WorldMap& map) {
         // The sum of 100 and 1011 is odd, so focusMeshPos goes to 99,1011.
         map.focusMeshPos({100, 1011});
     }},
    {Keys::f1 + 3,
     [](WorldMap& map) {
         map.focusMeshPos({100, 5});
     }},
    {Keys::f1 + 4,
     [](WorldMap& map) {
         toggle(map, "debug", [&]() -> Node& { return map.make<WorldDebugView>(map.tiles()); });
     }},
    {Keys::f1 + 5, showRawMap},
    {Keys::f1 + 6,
     [](WorldMap&) {
         worldTest::IndexAndMeshExchange();
         worldTest::testTMXFileDataByC();
     }},
};

}  // namespace

void addDeveloperKeys(WorldMap& map, const Scope& shown) {
    if (!gEdition->hasDeveloperTools) return;
    engine().keys().pressed.connect(shown, [&map](int key) {
        if (const auto found = effects.find(key); found != effects.end()) found->second(map);
    });
}
