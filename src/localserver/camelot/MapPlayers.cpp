/*
 * Describes lords for the shared maps: mapPlayerFields gives the packed layout, and mapPlayer
 * fills the same keys with a lord's present look and guild, so a key must be changed in both.
 */
#include "localserver/camelot/MapPlayers.h"

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"

namespace localserver {

packed::Fields mapPlayerFields() {
    const auto small = packed::number(1), number = packed::number(2), text = packed::text(1);
    return {{"x", number}, {"y", number}, {"u", text},     {"m", number},
            {"p", number}, {"w", number}, {"c", number},   {"wp", number},
            {"n", text},   {"g", text},   {"title", text}, {"gid", packed::number(4)},
            {"vip", small}};
}

int mountNumber(const std::string& mount) {
    const auto bar = mount.rfind('_');
    // Takes the digits behind the last underscore. An id without an underscore, or without a
    // number behind it, gives 0.
    return bar == mount.npos ? 0 : static_cast<int>(text::toWhole(mount.substr(bar + 1)).value_or(0));
}

namespace {

/// A race's default wings go only with its default clothes, as each client shows its own lord.
std::int64_t wingsOf(const Data& lord) {
    constexpr std::int64_t usualClothes = 1, usualWings = 201, race = 1000;
    const std::int64_t clothes = lord["fashion"].whole(), wings = lord["wing"].whole();
    // Both numbers are compared without their thousands, which stand for the race: wings 1201 give
    // 201 and clothes 1001 give 1, so the wings stay. With clothes 1005 they become 0.
    return wings % race == usualWings && clothes % race != usualClothes ? 0 : wings;
}

}  // namespace

Data mapPlayer(Caller& caller, const std::string& uid, MapCell cell) {
    const Data lord = lordOf(caller, uid);
    if (!lord) return {};
    // A lord without a guild gets an empty name and the `gid` 0.
    const Data guild = Guilds(caller).of(uid);
    return Data::map({{"x", cell.x},
                      {"y", cell.y},
                      {"u", uid},
                      {"m", mountNumber(lord["mounts"]["on"].text())},
                      {"p", 0},
                      {"w", wingsOf(lord)},
                      {"c", lord["fashion"]},
                      {"wp", lord["weapon"]},
                      {"n", lord["name"]},
                      {"g", guild["g_name"].text()},
                      {"title", lord["title"].text()},
                      {"gid", guild["gid"].whole()},
                      {"vip", lord["vip"].whole()}});
}

}  // namespace localserver
