/*
 * Turns one of the player's marches into words, an icon and the set of orders that are open to it.
 * Both public methods look up the march's type in the table of kinds: getMarchInfoTitle takes text
 * keys and the icon from the row, getOrders its Trip. The march's state then decides which text is
 * used and which orders apply. Nothing is kept between calls.
 */
#include "game/world/marches/MarchQueueInfoMgr.h"

#include "game/city/BuildingTexts.h"
#include "game/world/marches/MarchRecords.h"

#include <algorithm>

namespace {

using enum March_Type;

// How a march comes to its end, on which getOrders bases what the player may do.
enum class Trip {
    Stays,   ///< the army remains at its target until it is called home
    Errand,  ///< it turns round by itself
    Bound,   ///< it can't be called back
    Rally,   ///< only its leader's dismissal ends it, until it has struck
};

// The texts are language keys, one for the way out and one for the time at the target.
struct Kind {
    March_Type type;
    Trip trip;
    const char* going;
    const char* staying;
    const char* icon;
};
/// The first row also serves unknown types.
constexpr Kind kinds[] = {
    {MARCH_TP_NULL, Trip::Stays, "march_go", "march_stay", ""},
    {MARCH_TP_OCCUPY, Trip::Stays, "march_go_occupy", "march_stay_occupy", "marchIcon_camp.png"},
    {MARCH_TP_TRANSPORT, Trip::Errand, "march_go_transport", "march_stay", "marchIcon_transport.png"},
    {MARCH_TP_HELP, Trip::Stays, "march_go_help", "march_stay_help", "marchIcon_help.png"},
    {MARCH_TP_GARRISON, Trip::Stays, "march_go_garrison", "march_stay_garrison", "marchIcon_garrison.png"},
    {MARCH_TP_COLLECT, Trip::Stays, "march_go_collect", "march_stay_collect", "marchIcon_collect.png"},
    {MARCH_TP_SCOUT, Trip::Errand, "march_go_scout", "march_stay", "marchIcon_scout.png"},
    {MARCH_TP_ATK, Trip::Errand, "march_go_attack", "march_stay", "marchIcon_attack.png"},
    {MARCH_TP_RALLY_ATK, Trip::Rally, "march_go_rallyAttack", "march_stay_rally", "marchIcon_rally.png"},
    {MARCH_TP_RALLY, Trip::Bound, "march_go_rally", "march_stay_rally", "marchIcon_rally.png"},
    {MARCH_TP_DEF, Trip::Bound, "march_go_defend", "march_stay_help", "marchIcon_help.png"},
    {MARCH_TP_NPC, Trip::Errand, "march_go_monster", "march_stay", "marchIcon_monster.png"},
    {MARCH_TP_BOSS, Trip::Stays, "march_go_nest", "march_stay", "marchIcon_nest.png"},
    {MARCH_TP_WONDER, Trip::Stays, "march_go_wonder", "march_stay_garrison", ""},
    {MARCH_TP_LORD_BACK, Trip::Bound, "march_lord_back", "march_lord_back", "marchIcon_lord.png"},
};

// A type without a row gets the first one, so the result needs no test. It refers to the constant
// table and stays valid.
const Kind& kindOf(const MarchQueueDataStruct& march) {
    const Kind* kind = std::ranges::find(kinds, march.type, &Kind::type);
    return kind == std::end(kinds) ? kinds[0] : *kind;
}

/// "Lumber Camp"; "Resource Field" where the game doesn't know the kind.
Finished nameOfPlace(const MarchQueueDataStruct& march) {
    constexpr std::pair<TerrainType, std::string_view> places[] = {{TerrainType::Resource, "res_point_"},
                                                                   {TerrainType::Creeps, "monster_"},
                                                                   {TerrainType::Wonder, "wonder_"}};
    for (const auto& [terrain, names] : places) {
        // A name equal to its key counts as no text. Such places, like those of other terrains,
        // get the general name of their terrain below.
        const std::string key = text::of(names, march.terrainInfoType), name = gLanguage->trygetData(key);
        if (terrain == march.terrainType && name != key) return {name};
    }
    return _T(text::of("public_tile_name_", int(march.terrainType)));
}

/// "[RAV] Aldous" for a player, "Lumber Camp Lv.3" for a place; empty for open land.
std::string nameOfTarget(const MarchQueueDataStruct& march) {
    // A target's own name outranks its terrain, and the guild is put before it only if there is
    // one.
    if (!march.targetName.empty())
        return (march.targetGuildName.empty() ? "" : "[" + march.targetGuildName + "] ") + march.targetName;
    // Relies on the order of TerrainType: values outside Castle to Wonder have no name.
    if (march.terrainType < TerrainType::Castle || march.terrainType > TerrainType::Wonder) return "";
    const Finished name = nameOfPlace(march);
    return (march.targetLv > 0 ? withLevel(name, march.targetLv) : name).text;
}

}  // namespace

MarchQueueInfoMgr::Title MarchQueueInfoMgr::getMarchInfoTitle(const MarchQueueDataStruct& march) {
    const Kind& kind = kindOf(march);
    // On the way back the target is home, at the coordinates where the march started. The lord's
    // return keeps its own text.
    if (march.state == March_State::Back)
        return {_T(march.type == MARCH_TP_LORD_BACK ? kind.going : "march_back"),
                _T("march_target", _T("march_home").text, march.startX, march.startY), kind.icon};
    const std::string name = nameOfTarget(march);
    return {_T(march.state == March_State::Stay ? kind.staying : kind.going),
            _T("march_target", name.empty() ? _T("march_open_land").text : name, march.endX, march.endY),
            kind.icon};
}

MarchOrders MarchQueueInfoMgr::getOrders(const MarchQueueDataStruct& march) {
    // A collecting army gets accelerate, goTo and recall on its way out, goTo and back while it
    // stays, and accelerate and goTo on its return. A scout in the state Stay gets none of these.
    // A rally can't be accelerated, but can be dismissed until it is on its way back.
    const Trip trip = kindOf(march).trip;
    const bool goes = march.state == March_State::Go, moves = goes || march.state == March_State::Back;
    const bool stays = trip == Trip::Stays && march.state == March_State::Stay;
    const bool isOwnTrip = trip == Trip::Stays || trip == Trip::Errand;
    return {.accelerate = moves && trip != Trip::Rally && march.type != MARCH_TP_LORD_BACK,
            .goTo = !isOwnTrip || moves || stays,
            .recall = isOwnTrip && goes,
            .back = stays,
            .dismiss = trip == Trip::Rally && march.state != March_State::Back};
}
