// The player's castle, as everybody sees it on the map.

#include "localserver/Chores.h"
#include "localserver/city/City.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/wall/Wall.h"
#include "localserver/world/Cells.h"

#include <algorithm>

namespace localserver {

namespace {

// The latest end of all shields counts, and 0 stands for none.
double shieldOf(const Caller& caller) {
    double end = 0;
    for (const auto& [item, boost] : more(caller, "boosts").entries())
        if (item.starts_with("SHIELD_")) end = std::max(end, boost["endTime"].number());
    return end;
}

// Regular comparison also notices changes that nobody reports, such as a shield that runs out.
const Chore keepShowing(showOwnCastle);

}  // namespace

Place ownPlace(const Caller& caller) { return placeOf(caller.account->state); }

Data ownCastle(Caller& caller) {
    const Data& state = caller.account->state;
    Data info = Data::map(
        {{"id", 1}, {"attack", isWallBurning(caller) ? "2" : "0"}, {"jail", more(caller, "prison").size()}});
    // An expired shield is left out, so the record differs from the one last shown and the castle
    // is told anew.
    if (const double end = shieldOf(caller); end > caller.now) info.set("shield", end);
    if (const std::int64_t title = state["lord"]["titleId"].whole(); title > 0) info.set("title", title);
    Data cell = Data::map({{"uid", state["lord"]["uidk"]},
                           {"k", state["k"]},
                           {"x", state["x"]},
                           {"y", state["y"]},
                           {"lv", City(caller).levelOf("B1")},
                           {"tp", int(CellKind::Castle)},
                           {"uN", state["lord"]["name"]},
                           {"info", info}});
    // Without a guild both fields are missing rather than empty.
    if (const Data guild = Guilds(caller).own()) {
        cell.set("gN", guild["g_s_name"]);
        cell.set("gid", guild["gid"]);
    }
    return cell;
}

void tellOwnPlace(Caller& caller) {
    caller.push("Ack_Castle_Point", Data::map({{"mapCellData", ownCastle(caller)}}));
}

// Compares the castle with the one last shown and tells the cell only when something differs, so
// it can be called after any change.
void showOwnCastle(Caller& caller) {
    if (!caller.account->state["maincity"]) return;  // he has no lord yet
    Data shown = more(caller, "castle");
    const Data castle = ownCastle(caller);
    if (shown["cell"] == castle) return;
    // The first time there is nothing to compare with: the castle is only remembered. This must be
    // read before `cell` is set.
    const bool isNews = shown.has("cell");
    shown.set("cell", castle);
    if (isNews) tellCell(caller, placeOf(castle));
}

}  // namespace localserver
