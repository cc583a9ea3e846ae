/*
 * Creates the empty nodes into which the tiles and marches of the map are later put, and fixes by
 * their order what covers what. The tables pair names with orders; make adds a node to the map for
 * each entry and hands out plain pointers, so the result must not be used once the map is gone.
 */
#include "game/world/map/views/MapLayers.h"

#include "game/world/map/WorldData.h"

namespace {

using Order = ZOrder_Tilesets;

struct Kind {
    const char* name;
    int order;
};

constexpr Kind tilesets[] = {
    {"grass_soil", Order::grass_soil}, {"water_snow", Order::water_snow}, {"mountain", Order::mountain},
    {"thing", Order::thing},           {"wood2", Order::wood2},           {"wood", Order::wood},
    {"Witherbark", Order::Witherbark}, {"Resources", Order::Resources},   {"castle", Order::castle}};

/// Of one order, the later ones lie on top.
constexpr Kind objects[] = {{"BS01", Order::creeps},
                            {"BS02", Order::creeps},
                            {"BS03", Order::creeps},
                            {"BS04", Order::creeps},
                            {"BS05", Order::creeps},
                            {"BS06", Order::creeps},
                            {"BS07", Order::creeps},
                            {"BS08", Order::creeps},
                            {"BS09", Order::creeps},
                            {"FlagLevel", Order::flag},
                            {"Smoke", Order::smoke},
                            {"Fire", Order::fire},
                            {"Shield", Order::shield},
                            {"Wonder", Order::wonder},
                            {"LordGrab", Order::lordLock},
                            {"LabelDesBg", Order::labelDesBg},
                            {"LabelName", Order::labelDesBg},
                            {"KingdomTitle", Order::kingdomTitle},
                            {"CreepsInfoNode", Order::labelDesBg},
                            {"TileSelectedSprite", Order::mask},
                            {"DeliveryEffect", Order::deliveryEffect}};

// Several figures share an order but still get a node each, as MarchMgr looks them up by name.
constexpr Kind figures[] = {
    {"Ordinary", Order::marchActionOrdinary}, {"Senior", Order::marchActionSenior},
    {"Truck", Order::marchActionTruck},       {"Investigation", Order::marchActionTruck},
    {"CreepMarch", Order::marchActionTruck},  {"CreepAttack", Order::marchActionTruck},
    {"LordGoHome", Order::marchActionTruck},  {"MassWalkAction", Order::marchActionTruck}};

}  // namespace

MapLayers MapLayers::make(Node& map) {
    const auto layer = [&map](int order) { return &map.add(std::make_unique<Node>(), order); };
    MapLayers made;
    // Counts through the enum's numbers, so the colours from Green to Orange_2 must follow one
    // another without a gap.
    for (int colour = int(March_Line_Type::Green); colour <= int(March_Line_Type::Orange_2); ++colour)
        made.marches.lines[March_Line_Type(colour)] = layer(Order::marchLine);
    for (const auto& [name, order] : figures) made.marches.figures[name] = layer(order);
    for (const std::string& name : getTilesetNames()) {
        // The names come from the map's data. One that the table doesn't know still gets a layer,
        // with order 0, so that its tiles have a place to go.
        const auto* kind = std::ranges::find(tilesets, name, &Kind::name);
        made.tiles[name] = layer(kind == std::end(tilesets) ? 0 : kind->order);
    }
    for (const auto& [name, order] : objects) made.tiles[name] = layer(order);
    // These signs share the layer of FlagLevel, which exists only after the loop above.
    made.tiles["ResFlagNode"] = made.tiles["FlagLevel"];
    return made;
}
