/*
 * Works out how long marches take, how many soldiers and heroes they may hold, which rally or
 * wonder a march belongs to, and what a place on the map is called. The answers are computed at
 * each call from tables, buffs and the records that the commands hold, so they are true for that
 * moment and should be asked for again later. A quick march joins several of them: the usable
 * soldiers, the chosen heroes, and a limit made of castle, size buffs and those heroes. Place
 * names build on tile names and step in where these come out empty.
 */
#include "game/world/WorldMgr.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/buffs/BuffMgr.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/MilitaryTables.h"
#include "game/lord/HLordCommand.h"
#include "game/redtips/RedTips.h"
#include "game/world/HBookmarkCommand.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/WorldRuleTable.h"
#include "game/world/kingdom/KingdomRecords.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <tuple>

namespace {

using enum March_Type;

double buff(const char* id) { return gBuffMgr->getCommonBuffById(id); }

// Read anew at each call, so both march limits follow the castle's present level.
Data castleEffect() { return building::getEffect(building::castle, gCityMgr->getCastleLv()); }

/// Two rows of cells are as far apart as two neighbours in a row.
double distance(MeshId from, MeshId to) { return std::hypot(to.x - from.x, (to.y - from.y) / 2.0); }

// A hero without a record counts as level 1, so the table lookup and the sorting below still have
// a level to work with.
int militaryLv(const std::string& hero) {
    const auto& heros = _GPHC<HHerosCommand>()->allHeros();
    const auto found = heros.find(hero);
    return found == heros.end() ? 1 : found->second.military_lv;
}

// Kinds with nobody free are left out, and a grade below 1 is raised to 1.
std::vector<WorldMgr::UsableSoldiers> usableSoldiers() {
    std::vector<WorldMgr::UsableSoldiers> soldiers;
    for (const auto& [id, stock] : _GPHC<HBarracksCommand>()->getData().soldierData) {
        if (stock.currentCanUseNum() <= 0) continue;
        const SoldierRow& row = soldier::getConfigById_Lv(id);
        soldiers.push_back({id, stock.currentCanUseNum(), std::max(1, row.grade), row.weight});
    }
    // Descending by grade, then by number: grade 3 with 10 men stands before grade 2 with 500.
    // Full ties keep the order of the barracks data.
    std::ranges::stable_sort(soldiers, std::greater(),
                             [](const auto& soldier) { return std::pair(soldier.grade, soldier.num); });
    return soldiers;
}

// Returns the first rally that fits. The result shares ownership of the rally, so it stays valid
// even if the command drops it.
std::optional<WorldMgr::MassMarch> findRally(const std::function<bool(const MassDataStruct&)>& isIt) {
    for (const auto& [id, rally] : _GPSC<SWorldCommand>()->massData())
        if (isIt(*rally)) return WorldMgr::MassMarch{id, rally};
    return {};
}

/// The name of what stands there by itself; empty where only an owner could give one.
std::string kindKey(const MapDataStruct& cell) {
    // The id of what stands there completes the key for resources and creeps: a creeps cell with
    // id "3" gives "monster_3". Types not listed give an empty key, which getTilesCommonName turns
    // into an empty name.
    switch (cell.type) {
        case TerrainType::Castle:
            return "build_name_B1";
        case TerrainType::Camp:
            return "transport_function_7";
        case TerrainType::Resource:
            return "res_point_" + cell.info.type;
        case TerrainType::Creeps:
            return "monster_" + cell.info.type;
        case TerrainType::Nest:
            return "dungeon_function_1";
        default:
            return "";
    }
}

}  // namespace

// --- Marches

int WorldMgr::getMarchTime(MeshId from, MeshId to, March_Type type,
                           const std::map<std::string, int>& soldiers, double modifier) {
    // Measured in steps along a row: from (120,240) to (126,256) it is hypot(6, 16 / 2) = 10.
    const double way = distance(from, to);
    // The table's shortest time is applied first, then the fraction is cut off, so the result is
    // whole seconds.
    const auto atLeast = [](const char* shortest, double time) {
        return static_cast<int>(std::max(time, worldRules[shortest]));
    };
    // These three types return early and ignore both `soldiers` and `modifier`; of them only
    // transport is changed by a buff.
    if (type == MARCH_TP_NPC) return atLeast("rtime4", way * worldRules["spd_monster"]);
    if (type == MARCH_TP_SCOUT) return atLeast("rtime1", way * worldRules["spd_reconnoitre"]);
    if (type == MARCH_TP_TRANSPORT)
        return atLeast("rtime3", way * worldRules["spd_transport"] * (1 + buff("10_spd_transport")));
    // A soldier's speed is the time that he takes, so the greatest one holds up the rest.
    int slowest = 0;
    // Kinds listed with a count of 0 must not slow the army. If nobody is left, `slowest` stays 0
    // and the march takes the shortest time, "mtime1".
    for (const auto& [id, count] : soldiers)
        if (count > 0) slowest = std::max(slowest, soldier::getConfigById_Lv(id).speed);
    // With a way of 10, a modifier of -0.2 and a slowest soldier of 6, this is 10 * 0.8 * 6 = 48
    // seconds, unless "mtime1" is longer.
    return atLeast("mtime1", std::floor(way * (1 + modifier) * slowest));
}

// Turns a gain in speed into a change of time: a buff of 0.25 gives 1 / 1.25 - 1 = -0.2, a fifth
// less time.
double WorldMgr::getMarchTimeModifier() { return 1 / (1 + buff("10_spd_march")) - 1; }

double WorldMgr::getSoldierLimit() const {
    double limit = castleEffect()["soldier_limit"].number();
    const Data& buffs = _GPHC<HCityIncreaseCommand>()->getData().buff_info;
    // Size buffs count only until their end on the server's clock. They compound, since the second
    // works on the limit already raised: with 0.5 each, 1000 becomes 1500 and then 2250, not 2000.
    // The id of the buff is also the id of the item that tells its size.
    for (const char* id : {"SIZE_M1", "SIZE_M2"})
        if (buffs[id]["endTime"].number() > getServerTime())
            limit += limit * items[id].effect["march_size"].number();
    return limit;
}

int WorldMgr::getHeroLimit() const { return static_cast<int>(castleEffect()["hero_limit"].whole()); }

// Adds up what each hero's row for his military level allows. An empty list gives 0, and a hero
// listed twice counts twice.
int WorldMgr::getHeroPlusToSoldierLimit(const std::vector<std::string>& heros) {
    int sum = 0;
    for (const std::string& id : heros) sum += hero_military::getConfigById_LV(id, militaryLv(id)).army_limit;
    return sum;
}

std::vector<std::string> WorldMgr::autoSelectHeros(std::optional<int> limit) const {
    const auto& atHome = _GPHC<HHerosCommand>()->heroInCity();
    std::vector<std::string> heros(atHome.begin(), atHome.end());
    // The negated level puts the highest first. Hero number and then id settle ties, so the same
    // heroes come out in the same order every time.
    std::ranges::sort(
        heros, {}, [](const std::string& id) { return std::tuple(-militaryLv(id), hero::numberOf(id), id); });
    // A negative limit is raised to 0 before the cast, which would otherwise make it huge. The
    // smaller of both sizes is taken so that the list is never padded with empty ids: 3 heroes
    // under a limit of 5 stay 3.
    heros.resize(std::min(heros.size(), std::size_t(std::max(0, limit.value_or(getHeroLimit())))));
    return heros;
}

WorldMgr::QuickMarch WorldMgr::getQuickMarchData(bool autoSelect, bool takeLord) const {
    QuickMarch march{.soldiers = usableSoldiers(), .limit = getSoldierLimit()};
    if (autoSelect) march.heros = autoSelectHeros();
    // Has to follow the choice of heroes, as their share depends on who was chosen; without
    // autoSelect the list is empty and adds 0. The soldiers are listed in full and not cut down to
    // this limit.
    march.limit += getHeroPlusToSoldierLimit(march.heros);
    // A lord in another state than normal cannot be taken along, and `lord` then stays 0.
    if (takeLord && _GPHC<HLordCommand>()->getLordState() == LordState::LORD_STATE_NORMAL)
        march.lord = static_cast<int>(LordState::LORD_STATE_MARCH);
    return march;
}

bool WorldMgr::checkHeroCanMarch(March_Type type) { return type != MARCH_TP_RALLY && type != MARCH_TP_HELP; }

bool WorldMgr::checkCanMassAttack() {
    if (isInGuild()) return true;
    showMsg("rally_function_1");
    return false;
}

void WorldMgr::checkHaveMarchs() { gRedTips->marchNums.set(_GPSC<SWorldCommand>()->countMarches()); }

// Reaching the limit already counts as full: 3 marches under a limit of 3 give true.
bool WorldMgr::checkMarchNumIsMax() const {
    return static_cast<int>(_GPSC<SWorldCommand>()->marchQueueData().size()) >= gCityArmy->getArrayLimit();
}

std::optional<WorldMgr::MassMarch> WorldMgr::checkIsMassParticitantMarch(const std::string& marchId,
                                                                         const std::string& uid) {
    // Participants are kept by uid, so the player is looked up first and his march compared after.
    // Another player's march with that id does not match.
    return findRally([&](const MassDataStruct& rally) {
        const auto found = rally.participant.find(uid);
        return found != rally.participant.end() && found->second.marchId == marchId;
    });
}

// Looks at the publisher's own march and not at those of the participants.
std::optional<WorldMgr::MassMarch> WorldMgr::checkIsMassPublisherMarch(const std::string& marchId) {
    return findRally([&](const MassDataStruct& rally) { return rally.publisher.marchId == marchId; });
}

// Searches the garrison of each wonder in turn. The participant is copied into the result, so
// later changes to the garrison do not reach it.
std::optional<WorldMgr::WonderMarch> WorldMgr::checkIsWonderMarch(const std::string& marchId) {
    for (const auto& [wonder, garrison] : _GPSC<SWonderCommand>()->wonderArmyData())
        for (const MassParticipantDataStruct& lord : garrison.participant)
            if (lord.marchId == marchId) return WonderMarch{wonder, lord};
    return {};
}

// --- Action power

double WorldMgr::getActionPowerLimit() { return worldRules["base_energy"] + buff("10_limit_energy"); }

double WorldMgr::getActionPowerRecoverySpeed() {
    return worldRules["time_recover"] * (1 + buff("10_recover_energy"));
}

// --- The map

std::optional<BookmarkDataStruct> WorldMgr::checkHaveBookmark(const MapPlace& place) {
    // Bookmarks keep the kingdom as text, hence the conversion. Kingdom and cell must both match,
    // because the same coordinates exist in other kingdoms too.
    for (const BookmarkDataStruct& mark : _GPHC<HBookmarkCommand>()->bookmark())
        if (mark.kingdom == std::to_string(place.kingdom) && MeshId{mark.x, mark.y} == place.meshId)
            return mark;
    return {};
}

Finished WorldMgr::getTilesCommonName(MeshId meshId) {
    const auto& cells = _GPSC<SWorldCommand>()->mapData();
    const auto found = cells.find(meshId.key());
    // A cell for which the map holds no data gets the general name, not an empty one.
    if (found == cells.end()) return _T("map_type_0");
    const MapDataStruct& cell = found->second;
    // An owner's name goes before the kind of the cell, so a player's castle shows the player and
    // not the building.
    if (!cell.userName.empty())
        return {(cell.guildName.empty() ? "" : "[" + cell.guildName + "]") + cell.userName};
    const std::string key = kindKey(cell);
    return {key.empty() ? "" : text::of(_T(key).text, ' ', _T("Lv_tips").text, cell.lv)};
}

Finished WorldMgr::getPlaceName(MeshId meshId) {
    const auto& cells = _GPSC<SWorldCommand>()->mapData();
    const auto found = cells.find(meshId.key());
    const Finished name = getTilesCommonName(meshId);
    // The check for a missing cell has to come before its type is read. Past this line there is an
    // unnamed wonder, whose id completes the key.
    if (!name.text.empty() || found == cells.end() || found->second.type != TerrainType::Wonder) return name;
    return _T("wonder_" + found->second.info.type);
}
