/*
 * Turns a push into a record whose arguments are ready for the notice's text. The push carries
 * them as JSON text, each value under the name of its kind, and the table of kinds decides how a
 * value becomes words. A list that can't be read, or an id missing from a table that rowOf()
 * searches, ends the reading with a DataError.
 */
#include "game/notices/SystemNoticeRecord.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "core/tables/ServerRecord.h"
#include "game/hero/HeroTable.h"
#include "game/world/WorldTables.h"

#include <functional>
#include <map>

namespace {

// Never returns, which is why rowOf() needs no result after calling it.
[[noreturn]] void refuse(const std::string& lack) {
    Reading reading("SystemNoticeDataStruct");
    reading.refuse(lack);
    throw DataError(reading);
}

template <class Row>
const Row& rowOf(const ConfigTable<Row>& table, const std::string& id) {
    if (const Row* row = table.find(id)) return *row;
    refuse(text::of(table.name(), " has no ", id));
}

// An empty key gives an empty text without a lookup.
std::string named(const std::string& key) { return key.empty() ? "" : _T(key).text; }

/// How each kind of argument is shown.
const std::map<std::string_view, std::function<std::string(const std::string& value)>> kinds{
    {"str", [](const std::string& text) { return text; }},
    {"item_id", [](const std::string& id) { return item::getNameById(id).text; }},
    {"hero_id", [](const std::string& id) { return named(heroes[id].name); }},
    {"hero_q", [](const std::string& quality) { return named("hero_quality_" + quality); }},
    {"wonder_id", [](const std::string& id) { return named(rowOf(wonders, id).name_key); }},
    {"boss_id", [](const std::string& key) { return text::of(named(key), " ", named("Lv_tips")); }},
    {"npc_id",
     [](const std::string& type) {
         // A type that is no whole number is looked up as 0.
         return named(getMonster(static_cast<int>(text::toWhole(type).value_or(0))).name_key);
     }},
    {"grade_lv", [](const std::string& rank) { return named("clan_rank" + rank); }},
    {"kingdom_buff", [](const std::string& id) { return named(rowOf(kingdomBuffs, id).buff_name1); }},
};

// An unknown kind still yields an empty argument. If it were dropped, the later ones would move up
// and fill the wrong places of the text.
std::string shown(std::string_view kind, const Data& value) {
    if (const auto known = kinds.find(kind); known != kinds.end()) return known->second(value.text());
    log::warn("a notice with an argument of an unknown kind: ", kind);
    return {};
}

}  // namespace

SystemNoticeDataStruct readSystemNotice(const Data& push) {
    const JsonResult arguments = readJson(push["data"].text());
    if (!arguments || !arguments.data.isContainer()) refuse("data is no list");
    SystemNoticeDataStruct notice{.tpId = static_cast<int>(push["tpId"].whole())};
    // Order matters: [{"str":"North"},{"grade_lv":"4"}] gives "North" for {1} and the text of
    // clan_rank4 for {2}. An object with several fields adds one argument for each.
    for (const Data& argument : arguments.data.values())
        argument.each(
            [&](std::string_view kind, const Data& value) { notice.data.push_back(shown(kind, value)); });
    return notice;
}
