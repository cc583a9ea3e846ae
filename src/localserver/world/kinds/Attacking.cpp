// Attacks on places that somebody holds.

#include "base/Text.h"
#include "localserver/cityfunctions/Prison.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Troops.h"
#include "localserver/world/Wilds.h"
#include "localserver/world/Wonders.h"
#include "localserver/world/kinds/Fight.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr double hour = 3600;

/// What the army can carry of it, in equal parts.
Data plunderOf(const March& march, const Data& castle) {
    Data plunder = storesOf(castle);
    // Room that one good doesn't fill isn't passed on to the others. A weight of 12000 gives 2400
    // for each of five goods: a castle of level 10 stores 5000 of each and loses 2400, one of
    // level 3 stores 1500 and loses them all.
    const double room = std::floor(march.record["weight"].number() / double(plunder.size()));
    for (const auto& [code, stored] : plunder.entries())
        plunder.set(code, room > 0 ? Data(std::min(stored.number(), room)) : Data());
    return plunder;
}

/// Whoever beats a castle frees the players' lords who are held there, and earns the rewards for it.
void freeLords(const Caller& caller, const std::string& captor, Data goods) {
    for (auto& [token, account] : caller.world.accounts) {
        const Data lord = account.state["lord"], jail = lord["jail"];
        if (lord["lordState"].whole() != lordState::prison || jail["uid"].text() != captor) continue;
        // Read before bringLordHome(), which empties the jail record.
        if (const double reward = jail["reward"].number(); reward > 0)
            goods.set("G", goods["G"].number() + reward);
        // The freed lord belongs to another account, so his state and his push need a caller of
        // their own.
        Caller held = callerFor(caller, account);
        bringLordHome(held);
    }
}

void winCastle(March& march, Data castle, double when, MarchReport& report) {
    const std::string uid = castle["uid"].text();
    report.goods = plunderOf(march, castle);
    // Must follow the plunder, because that assigns `goods` anew and would drop the rewards.
    freeLords(march.caller, uid, report.goods);
    report.isLordHeld = arrest(march.caller, uid, when);
    castle["info"].set("attack", "2");
    // The mark of the attack lasts an hour from the fight. When an arrival is worked out later
    // than that, it is over already and isn't stored.
    if (when + hour > march.caller.now) changeCell(march.caller, castle, when + hour);
}

/// Its row in the table of lairs.
std::string lairOf(const Data& nest) { return text::of("LAIR", nest["info"]["id"]); }

/// Each of a lair's finds takes a free place of the workshop. What has no room is left behind.
void winNest(March& march, const Data& nest, MarchReport& report) {
    constexpr int places = 3;
    report.goods = Data::map();
    std::vector<std::string> finds;
    // An item with a count of 2 is put in twice, so that each piece can take its own place.
    for (const auto& [item, count] :
         march.caller.world.tables.row("brannock_lair", lairOf(nest))["de_id"].entries())
        finds.insert(finds.end(), std::size_t(count.whole()), item);
    Data workshop = mapAt(march.caller.account->state, "alchemy_data");
    // Pieces are taken from the end of the list. With A, A, B and place 2 in use, B goes to 1, A
    // to 3, and one A is left behind; the report names only what was placed.
    for (int place = 1; place <= places && !finds.empty(); ++place) {
        if (workshop[text::of(place)]) continue;
        workshop.set(text::of(place), Data::map({{"id", finds.back()}}));
        report.goods.set(finds.back(), report.goods[finds.back()].whole() + 1);
        finds.pop_back();
    }
    clearCell(march.caller, march.target(), march.caller.now + regrowth);
}

// Looks at the moment of arrival, while refuse() looks at the moment of the order, so a shield
// raised or a field given up in between turns the army away. A shield that ends exactly on arrival
// no longer protects.
bool isAttackable(const Data& cell, double when) {
    switch (cellKindOf(cell)) {
        case CellKind::Castle:
            return cell["info"]["shield"].number() <= when;
        case CellKind::Camp:
        case CellKind::Field:
            return cell.has("uid");
        default:
            return cellKindOf(cell) == CellKind::Nest;
    }
}

bool isOwn(const Caller& caller, const Data& cell) {
    return cell["uid"].text() == caller.account->state["lord"]["uidk"].text();
}

const char* refuse(Caller& caller, const Data& cell, const Data&) {
    const CellKind kind = cellKindOf(cell);
    // Wonders come first because they have rules of their own, including one for those that the
    // player's guild holds.
    if (kind == CellKind::Wonder) return refuseWonder(caller, cell, {});
    // A player without a guild skips this, or his empty id would match cells that belong to no
    // guild.
    if (const Data guild = Guilds(caller).own(); guild && guild["gid"].text() == cell["gid"].text())
        return "That is your guild's.";
    if (cell["info"]["shield"].number() > caller.now) return "A shield protects this castle.";
    // Castles and nests count as held by their kind alone; other places need somebody's uid on
    // them.
    const bool isHeld = kind == CellKind::Castle || kind == CellKind::Nest || cell.has("uid");
    return !isHeld || isOwn(caller, cell) ? "There is nobody to attack." : nullptr;
}

const MarchRow attack{MarchKind::Attack, {.refuse = refuse, .arrive = attackPlace}};

}  // namespace

void attackPlace(March& march, double when) {
    Data cell = cellMet(march, when);
    // Orders for wonders can come in as ordinary attacks too, so they are passed on before
    // isAttackable(), which would turn them down.
    if (cellKindOf(cell) == CellKind::Wonder) return attackWonder(march, when);
    if (!isAttackable(cell, when)) return turnAway(march, when, cell);

    MarchReport report = march.newReport(when, cell);
    report.other = defenderOf(march.caller, cell, when);
    fight(march, report);
    const bool takesField = report.isWon && cellKindOf(cell) == CellKind::Field;
    if (takesField) {
        // From here on the march follows the rules for gathering, whose leave() later works out
        // the yield and frees the field.
        march.record.set("marchTp", int(MarchKind::Gather));
        beginGathering(march, when, cell);
    } else if (report.isWon) {
        if (cellKindOf(cell) == CellKind::Castle) winCastle(march, cell, when, report);
        if (cellKindOf(cell) == CellKind::Nest) winNest(march, cell, report);
        if (cellKindOf(cell) == CellKind::Camp) clearCell(march.caller, march.target(), when + hour);
        // Only plunder is carried home. A nest's finds are in the workshop already, and loading
        // them too would count them twice.
        if (cellKindOf(cell) == CellKind::Castle) march.load(report.goods);
    }
    // A field that was won keeps the army there; in the other cases, won or lost, it goes home.
    if (!takesField) march.turnBack(when);
    localserver::report(march.caller, report);
}

}  // namespace localserver
