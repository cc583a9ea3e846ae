/*
 * Picks the rows of one type out of the config table "event"; each call goes through the whole
 * table and returns copies of the parameters.
 */
#include "game/guide/FunnelEventTable.h"

#include "base/Log.h"

namespace {

struct FunnelEventRow {
    std::string type;
    std::vector<Data> parms;
};

}  // namespace

template <>
Fields<FunnelEventRow> fieldsOf() {
    return {{"type", &FunnelEventRow::type, required}, {"parms", &FunnelEventRow::parms}};
}

static const ConfigTable<FunnelEventRow> funnelEvents{"event"};

std::map<std::string, std::vector<Data>> getFunnelEvents(const std::string& type) {
    std::map<std::string, std::vector<Data>> found;
    for (const auto& [id, row] : funnelEvents)
        if (row.type == type) found.emplace(id, row.parms);
    // A type without rows isn't an error: it is logged, and the caller gets an empty map.
    if (found.empty()) log::info("event:getConfigByType nil ", type);
    return found;
}
