/*
 * Turns protocol names into the values on the wire. Three tables are read from JSON when the
 * object is built, and each lookup goes to the table that fits the type of its code.
 */
#include "net/ProtocolNames.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

ProtocolNames::ProtocolNames() = default;

ProtocolNames::Table ProtocolNames::read(const std::string& file) {
    const std::string path = text::of("protocol/", file, ".json");
    // A file that can't be read counts as empty text. The table then has no names, and lookups in
    // it fail one by one.
    const auto [names, error] = readJson(engine().resources().read(path).value_or(""));
    if (!error.empty()) log::error(path, ": ", error);
    Table table;
    names.each([&](std::string_view name, const Data& value) { table.emplace(name, value.text()); });
    return table;
}

std::string ProtocolNames::find(const Table& table, const char* name) {
    if (const auto found = table.find(name); found != table.end()) return found->second;
    log::error("the protocol has no \"", name, "\"");
    return {};
}

std::string ProtocolNames::valueOf(HttpProxyCode code) const { return find(actions_, code.name); }

int ProtocolNames::valueOf(STPCODE code) const {
    // Values are kept as text and converted at each call. Text that isn't a whole number gives 0,
    // like a missing name.
    return static_cast<int>(text::toWhole(find(gate_, code.name)).value_or(0));
}

int ProtocolNames::valueOf(SOCKET_STP code) const {
    return static_cast<int>(text::toWhole(find(side_, code.name)).value_or(0));
}
