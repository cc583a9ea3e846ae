/*
 * Forwards game messages to the map's screen: each code registered here ends in one call of a
 * WorldMap method, with the fields of the message that it needs. Registration runs through `on`,
 * which gives every handler the view along with the message.
 */
#include "game/world/map/views/WorldMap.h"
#include "ui/screens/Mediator.h"

namespace {

class WorldMapMediator : public Mediator<WorldMap, REMOVE_WORLDMAP_KERNEL> {
public:
    using Mediator::Mediator;

    // This overrides the base method, so the base's own codes are registered only through the call
    // below.
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        on<MOVE_MAP_NODE>([](WorldMap& map, const auto& move) { map.moveMapByAction(move.centerMeshId); });
        on<FOCUS_MARCH_TROOPS>([](WorldMap& map, const auto& focus) { map.focusMarchTroops(focus.march); });
        on<FOCUS_MESH_POS>([](WorldMap& map, const auto& place) { map.focusMeshPos(place.meshId); });
        on<AUTO_COLLECT_RES>(
            [](WorldMap& map, const auto& collect) { map.excuteCollectResAction(collect.resType); });
        // Names no cell, whereas the cell message below passes on the one that has changed.
        on<UPDATE_MAP_MESH_DATA>([](WorldMap& map, const auto&) { map.updateMapMeshData(); });
        on<UPDATE_MAP_MESH_CELL_DATA>(
            [](WorldMap& map, const auto& cell) { map.updateMapMeshData(cell.meshId); });
        on<UPDATE_MAP_MARCH_DATA>(
            [](WorldMap& map, const auto& marches) { map.updateMapMarchData(marches); });
        on<TOUCH_TILE>([](WorldMap& map, const auto& touch) { map.showTileSelectSprite(touch.meshId); });
        on<REMOVE_TILE_SELECTED_SPRITE>([](WorldMap& map, const auto&) { map.showTileSelectSprite({}); });
        on<UPDATE_MAP_MESH_DELIVERY_DATA>([](WorldMap& map, const auto&) { map.updateDeliveryEffect(); });
        on<TOUCH_MARCH_ANIMATION>([](WorldMap& map, const auto&) { map.refuseTap(); });
    }

private:
    // The handler is copied into the stored function because it has to outlast this call. The view
    // is asked for anew at each message.
    template <class Code, class Function>
    void on(Function handle) {
        whileShown<Code>([this, handle](const Code& code) { handle(getView(), code); });
    }
};

const ScreenRow<WorldMapMediator> row{ScreenTable::World, 1};

}  // namespace
