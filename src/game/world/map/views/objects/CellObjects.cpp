/*
 * Turns the server's record of one cell into the objects that stand on it. The cell's type picks a
 * builder, which takes objects from the pools, places them by shares of the cell's box and mostly
 * fills them from the record. All of them pass through `keep` into `built_`, so the order of calls
 * in a builder is the order of the result. Whatever has no known picture or title is logged and
 * left out.
 */
#include "game/world/map/views/objects/CellObjects.h"

#include "core/ServerClock.h"
#include "game/guild/HGuildCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/views/objects/CreepsInfoNode.h"
#include "game/world/map/views/objects/CreepsSprite.h"
#include "game/world/map/views/objects/MapSigns.h"
#include "game/world/map/views/objects/TilePictures.h"
#include "game/world/map/views/objects/TileSprite.h"
#include "game/world/map/views/objects/WorldAnimations.h"
#include "net/ProxyManager.h"

namespace {

/// How who owns a cell stands to the player, with the colours of his name and of his flag.
struct Side {
    Color name;
    World_Flag flag;
};

// The player's own cells are tested first, so they are green even when the guild matches too.
// Asking hasGuild() before comparing keeps a player without a guild from matching a cell by an
// unset id.
Side sideOf(const MapDataStruct& cell) {
    if (cell.uid == _GPHC<HWorldCommand>()->getUserUidk())
        return {QVColor::green, World_Flag::big_green_flag};
    const auto& guild = *_GPHC<HGuildCommand>();
    if (guild.hasGuild() && cell.guildId == guild.getGid()) return {QVColor::blue, World_Flag::big_blue_flag};
    return {QVColor::orange, World_Flag::big_red_flag};
}

// The guild "ABC" and the name "Tom" give "[ABC]Tom".
std::string withGuild(const MapDataStruct& cell, const std::string& name) {
    return cell.guildName.empty() ? name : text::of('[', cell.guildName, ']', name);
}

// Shares count from the cell's lower left corner: {0.5, 0.4} is half a tile to the right and four
// tenths of one up.
Vec2 placeIn(const MapDataStruct& cell, Vec2 share) {
    return getMeshIdPos(cell.meshId()) + Vec2{share.x * G_TileWidth, share.y * G_TileHeight};
}

}  // namespace

// The helpers append to the member, so it must start empty. Clearing also brings back a definite
// state after the last call has moved the contents out.
std::vector<MapObject*> CellObjects::getTerrainByServiceData(const MapDataStruct& cell) {
    built_.clear();
    build(cell);
    return std::move(built_);
}

// Each case returns, so only a type without a case reaches the complaint, and the result is then
// empty.
void CellObjects::build(const MapDataStruct& cell) {
    switch (cell.type) {
        case TerrainType::Castle:
            return castle(cell);
        case TerrainType::Camp:
            return tile(cell, "castle", getCampImageIndex());
        case TerrainType::Resource:
            return resource(cell);
        case TerrainType::Creeps:
            return creeps(cell);
        case TerrainType::Nest:
            tile(cell, "Resources", getNestImageIndex());
            levelFlag(cell, World_Flag::small_red_flag, {0.6f, 0.15f});
            return label(cell, _T("dungeon_function_1").text);
        case TerrainType::Wonder:
            return wonder(cell);
    }
    complain(cell, text::of("the unknown type ", int(cell.type)));
}

void CellObjects::castle(const MapDataStruct& cell) {
    const MapCellInfo& info = cell.info;
    tile(cell, "castle", getCastleImageIndex(cell.lv));
    levelFlag(cell, World_Flag::small_blue_flag, {0.7f, 0.25f});
    if (info.attack.text() == CityWallState::Smoke)
        sign<LastingEffect>(cell, "Smoke", anchor::centre, "KingdomSmoke");
    if (info.attack.text() == CityWallState::Fire)
        sign<LastingEffect>(cell, "Fire", anchor::centre, "KingdomFire");
    // The shield is an end time, weighed against the server's clock at the moment of building; an
    // end equal to now counts as over.
    if (info.shield.number() > getServerTime())
        sign<LastingEffect>(cell, "Shield", {0.5f, 0.4f}, "world_shield_normal");
    if (info.jail > 0) sign<LordGrabMark>(cell, "LordGrab", anchor::top);
    label(cell, cell.userName);
    // The title comes last because both returns here would cut off anything added after them.
    if (info.title.empty()) return;
    if (!kingdomTitles.find(info.title)) return complain(cell, "the unknown title " + info.title);
    // The title is part of the pool's name since the picture is fixed at construction; with one
    // common pool a castle could get the icon of another title.
    keep(pools_.take<KingdomTitle>("KingdomTitle", "KingdomTitle" + info.title, placeIn(cell, anchor::top),
                                   info.title));
}

void CellObjects::resource(const MapDataStruct& cell) {
    // Checked before anything is taken, so an unknown resource leaves neither a picture nor signs
    // behind.
    const int picture = getResourceImageIndex(cell.info.type);
    if (picture == 0) return complain(cell, "the unknown resource " + cell.info.type);
    tile(cell, "Resources", picture);
    // Only an occupied field gets this flag. Its colours share a layer, but each has its own pool,
    // as the flag decides the picture.
    if (!cell.uid.empty()) {
        const World_Flag flag = sideOf(cell).flag;
        keep(pools_.take<OccupyFlagSprite>("ResFlagNode", World_Flag_FN(flag), placeIn(cell, anchor::top),
                                           flag));
    }
    levelFlag(cell, World_Flag::small_blue_flag, {0.65f, 0.3f});
}

// The cast accepts any number, so an empty standing animation is what gives an unknown monster
// away.
void CellObjects::creeps(const MapDataStruct& cell) {
    const auto type = CreepsType(cell.info.npcType);
    if (getCreepsAnimation(type, CreepsActionState::stand)->frames.empty())
        return complain(cell, text::of("the unknown monster ", cell.info.npcType));
    // The type 1 gives "BS01", which names both the layer and the pool.
    const std::string kind = text::of("BS0", cell.info.npcType);
    keep(pools_.take<CreepsSprite>(kind, kind, placeIn(cell, anchor::centre), type)).setOptions(cell);
    sign<CreepsInfoNode>(cell, "CreepsInfoNode", {0.5f, 0.3f});
}

/// Few cells have one, so it is made anew each time.
void CellObjects::wonder(const MapDataStruct& cell) {
    // Made directly on the layer, it gets no pool, so park() removes it instead of keeping it.
    // That suits a look which depends on the owner and the state of the fight.
    auto& wonder = keep(pools_.layerOf("Wonder").make<WonderSprite>(cell.info, sideOf(cell).flag));
    wonder.setPosition(placeIn(cell, anchor::bottom));
    label(cell, _T(text::of("wonder_", cell.info.type)).text);
}

// The tile's number names the pool, so a reused sprite already has the right picture. The zero
// share matches the sprite's lower left anchor.
void CellObjects::tile(const MapDataStruct& cell, const char* layer, int tile) {
    keep(pools_.take<TileSprite>(layer, std::to_string(tile), placeIn(cell, {}), tile)).setOptions(cell);
}

void CellObjects::levelFlag(const MapDataStruct& cell, World_Flag flag, Vec2 place) {
    // At 0 no flags are shown, at 1 they are plain, and otherwise they carry the level.
    if (SHOW_FLAG_LEVEL == 0) return;
    keep(pools_.take<FlagLevelSprite>("FlagLevel", World_Flag_FN(flag), placeIn(cell, place), flag))
        .setOptions(cell);
}

void CellObjects::label(const MapDataStruct& cell, const std::string& name) {
    sign<LabelDesBgSprite>(cell, "LabelDesBg", anchor::bottom);
    // The strip stands on its lower edge and is 24 high, so 12 up is its middle, where the centred
    // text belongs.
    const Vec2 middle = placeIn(cell, anchor::bottom) + Vec2{0, 12};
    keep(pools_.take<LabelName>("LabelName", "LabelName", middle))
        .setName(withGuild(cell, name), sideOf(cell).name);
}

// The arguments reach a constructor only when the pool is empty. A name must therefore come with
// the same class and arguments at every call.
template <class Object, class... Arguments>
void CellObjects::sign(const MapDataStruct& cell, const char* name, Vec2 place,
                       const Arguments&... arguments) {
    keep(pools_.take<Object>(name, name, placeIn(cell, place), arguments...)).setOptions(cell);
}

// Notes a bare pointer, as the layer owns the object, and returns the reference so that calls can
// be chained.
template <class Object>
Object& CellObjects::keep(Object& object) {
    built_.push_back(&object);
    return object;
}

// The set is never emptied, so later cells with the same fault stay silent and the log names just
// the first.
void CellObjects::complain(const MapDataStruct& cell, const std::string& fault) {
    if (faults_.insert(fault).second) log::warn("the cell ", cell.meshId().key(), " of the map has ", fault);
}
