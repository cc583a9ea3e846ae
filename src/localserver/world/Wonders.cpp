/*
 * Runs the fights for wonders and the garrisons that hold them. A garrison is a record in the
 * shared state, under the wonder's id, with its leader as `publisher` and the others in the list
 * `participant`. An army that wins in attackWonder() gives the cell to its guild, becomes a
 * helping march and leads a new garrison. Others are added by joinGarrison() and taken off by
 * leaveGarrison(), while the commands let players withdraw and leaders manage the list. Whether a
 * wonder can be fought for depends on the times that setWonderTimes() writes into its cell.
 */
#include "localserver/world/Wonders.h"

#include "localserver/buffs/LastingBuffs.h"
#include "localserver/chat/News.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/lord/OtherLords.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Gate.h"
#include "localserver/world/Members.h"
#include "localserver/world/kinds/Fight.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace localserver {

namespace {

enum State { Peace = 0, Fight = 1 };

Data garrison(Caller& caller, const std::string& wonder) {
    return mapAt(mapAt(shared(caller), "garrisons"), wonder);
}

void tell(Caller& caller, const std::string& wonder) {
    // The empty list is the default for a wonder without a garrison; a real one overwrites it
    // below. The garrison is cloned so that the push doesn't share its parts.
    Data push =
        Data::map({{"k", caller.account->state["k"]}, {"wonderId", wonder}, {"participant", Data::list()}});
    for (const auto& [name, part] : garrison(caller, wonder).clone().entries()) push.set(name, part);
    caller.push("Ack_Wonder_Army_Data", push);
}

/// The player's armies at this wonder, or on their way there, go home.
void callOwnHome(Caller& caller, const std::string& wonder) {
    for (March& march : marchesOf(caller)) {
        const Data cell = cellAt(caller, march.target());
        // The id alone isn't enough, because fields, monsters and nests have small numbers as ids
        // too. Armies already on their way back are left alone.
        if (march.state() == MarchState::Back || cell["info"]["id"].text() != wonder ||
            cellKindOf(cell) != CellKind::Wonder)
            continue;
        ruleOf(march.kind())->leave(march, std::floor(caller.now));
        tellMarch(march);
    }
}

const Command armies("Req_Wonder_Army_Data",
                     [](Caller& caller, const Data& body) { tell(caller, body["wonderId"].text()); });

const Command withdraw("Req_Wonder_Withdraw_By_Self", [](Caller& caller, const Data& body) {
    callOwnHome(caller, body["wonderId"].text());
    // Comes after the armies have left, so that the client gets the list as it is now.
    tell(caller, body["wonderId"].text());
});

const Command repatriate("Req_Wonder_Repatriate_Army", [](Caller& caller, const Data& body) {
    const Data here = garrison(caller, body["wonderId"].text());
    if (!isLedBySelf(caller, here)) return refuseAtGate(caller, "Only the leader sends others home.");
    removeMember(here, body["uid"].text());
    caller.push("Ack_Wonder_Member_Update", body.clone());
});

const Command dissolve("Req_Wonder_Dissolution", [](Caller& caller, const Data& body) {
    const std::string wonder = body["wonderId"].text();
    if (!isLedBySelf(caller, garrison(caller, wonder)))
        return refuseAtGate(caller, "Only the leader dissolves a garrison.");
    // The leader's own armies go first, then the record is emptied, and the push at the end shows
    // the result.
    callOwnHome(caller, wonder);
    shared(caller)["garrisons"].set(wonder, {});
    tell(caller, wonder);
});

/// The first of the others leads.
const Command changeLeader("Req_Wonder_Change_Leader", [](Caller& caller, const Data& body) {
    const std::string wonder = body["wonderId"].text();
    Data here = garrison(caller, wonder);
    // An empty list has no front, so it gives an empty value, which is refused below.
    const Data next = here["participant"].values().empty() ? Data() : here["participant"].values().front();
    if (!isLedBySelf(caller, here) || !next)
        return refuseAtGate(caller, "Only the leader names another one.");
    // The old leader is kept before `publisher` is overwritten and goes to the end of the list.
    // Leader A with B and C becomes leader B with C and A.
    const Data before = here["publisher"];
    removeMember(here, next["uid"].text());
    here["participant"].append(before);
    here.set("publisher", next);
    caller.push("Ack_Wonder_Change_Laeder",
                Data::map({{"k", body["k"]}, {"wonderId", wonder}, {"name", next["name"]}}));
    tell(caller, wonder);
});

const MarchRow attack{MarchKind::Wonder, {.refuse = refuseWonder, .arrive = attackWonder}};

}  // namespace

void setWonderTimes(const Caller& caller, Data info) {
    constexpr double day = 86'400;
    double open = info["nextOpenTime"].number(), end = info["pkEndTime"].number();
    // Whole days since the stored end, rounded up, and none while that end is still to come. With
    // open 1000, end 4600 and now 90000 it is one day, which gives 87400 to 91000, so the fight is
    // on.
    const double passed = std::max(0.0, std::ceil((caller.now - end) / day)) * day;
    open += passed, end += passed;
    info.set("nextOpenTime", open);
    info.set("pkEndTime", end);
    // The end is never before now at this point, so comparing with the opening is enough.
    info.set("state", int(caller.now >= open ? Fight : Peace));
}

Data wonderCell(Caller& caller, const std::string& id) {
    // The position is written as x|y. Anything that doesn't split into two parts gives an empty
    // cell, and a part that isn't a number counts as 0.
    const Data row = caller.world.tables.row("brannock_wonder_coordinate", id.empty() ? "100" : id);
    const std::string pos = row["pos"].text();
    const auto place = text::split(pos, '|');
    if (place.size() != 2) return {};
    return cellAt(caller, {text::toWhole(place[0]).value_or(0), text::toWhole(place[1]).value_or(0)});
}

std::vector<Data> wondersOf(Caller& caller, const std::string& gid) {
    std::vector<Data> held;
    for (const auto& [id, row] : caller.world.tables.rows("brannock_wonder_coordinate").entries()) {
        const Data cell = wonderCell(caller, id);
        // Without this check, a player who has no guild would be given the wonders that nobody
        // holds, since both ids are empty then.
        if (!gid.empty() && cell["gid"].text() == gid) held.push_back(cell);
    }
    return held;
}

/// They hold at least until the next fight.
Boost wondersBoost(Caller& caller) {
    // Starts at the largest number so that the first wonder sets the end; without any wonder the
    // effect is empty and has no end.
    Boost boost{Data::map(), 0, std::numeric_limits<double>::max()};
    for (const Data& cell : wondersOf(caller, Guilds(caller).own()["gid"].text())) {
        const Data info = cell["info"];
        addHonour(caller, boost.effect, info["id"].text());
        // The moment when this wonder's state changes next: the end of a running fight, or the
        // opening of the next one. The earliest of these over the guild's wonders counts.
        const double next = info[info["state"].whole() == Fight ? "pkEndTime" : "nextOpenTime"].number();
        boost.end = std::min(boost.end, next);
    }
    return boost;
}

// Asked when the march is ordered and again by attackWonder() on arrival, as the fight may be over
// by then or the wonder may have gone to the player's own guild.
const char* refuseWonder(Caller& caller, const Data& cell, const Data&) {
    const Data guild = Guilds(caller).own();
    if (cellKindOf(cell) != CellKind::Wonder) return "There is no wonder.";
    if (!guild) return "Wonders are fought for by guilds.";
    if (cell["info"]["state"].whole() != Fight) return "The wonder is at peace.";
    return cell["gid"].text() == guild["gid"].text() ? "Your guild holds the wonder." : nullptr;
}

const char* refuseWonderHelp(Caller& caller, const Data& cell) {
    const Data guild = Guilds(caller).own();
    // The guild must exist first, or two empty ids would match at a wonder that nobody holds.
    return guild && cell["gid"].text() == guild["gid"].text() ? nullptr
                                                              : "Your guild doesn't hold the wonder.";
}

void attackWonder(March& march, double when) {
    Data cell = cellMet(march, when);
    if (refuseWonder(march.caller, cell, {})) return turnAway(march, when, cell);
    const std::string wonder = cell["info"]["id"].text();
    MarchReport report = march.newReport(when, cell);
    // Has to be filled in before fight(), which reads the enemy's power from the report, and
    // before the cell changes hands.
    report.other = defenderOf(march.caller, cell, when);
    fight(march, report);
    if (report.isWon) {
        const Data guild = Guilds(march.caller).own();
        cell.set("gid", guild["gid"]);
        changeCell(march.caller, cell);
        // Now it is one of the armies that help there, wherever it had set out for.
        march.record.set("marchTp", int(MarchKind::Help));
        march.record.set("mapTp", int(CellKind::Wonder));
        march.record.set("mapInfoId", cell["info"]["id"]);
        march.stay(when);
        // Replaces the whole record, so nobody of the beaten garrison stays on the list.
        shared(march.caller)["garrisons"].set(wonder, Data::map({{"publisher", leaderOf(march)}}));
        tell(march.caller, wonder);
        announce(march.caller, notice::wonder,
                 Data::list({guild["g_name"], cell["k"], cell["x"], cell["y"]}));
    } else {
        march.turnBack(when);
    }
    // Qualified because the local variable hides the function of the same name.
    localserver::report(march.caller, report);
}

double garrisonPower(Caller& caller, const Data& cell, double when) {
    constexpr double shareSent = 0.25;
    double power = powerOf(garrison(caller, cell["info"]["id"].text()));
    // The lords of the start data have no armies on the list, so a quarter of their power is added
    // here. A list worth 100000 and two such lords of 40000 each make 120000.
    for (const auto& [uid, member] : Guilds(caller).find(cell["gid"].text())["members"].entries())
        if (isFixed(caller, uid)) power += shareSent * powerAt(caller, uid, when);
    return power;
}

void joinGarrison(const March& march) {
    // The wonder's id comes from the march's record, where attackWonder() puts it for the winner.
    const std::string wonder = march.record["mapInfoId"].text();
    join(garrison(march.caller, wonder), march);
    tell(march.caller, wonder);
}

void leaveGarrison(March& march) {
    const std::string wonder = march.record["mapInfoId"].text();
    const std::string uid = march.caller.account->state["lord"]["uidk"].text();
    Data here = garrison(march.caller, wonder);
    removeMember(here, uid);
    if (isLedBySelf(march.caller, here)) {
        // The first of the others takes over.
        const auto others = here["participant"].values();
        here.set("publisher", others.empty() ? Data() : others.front());
        // The new leader must leave the list, or he would be in the garrison twice. `others` is a
        // copy, so it is still valid after the removal.
        if (!others.empty()) removeMember(here, others.front()["uid"].text());
    }
    march.caller.push("Ack_Wonder_Member_Update",
                      Data::map({{"k", march.record["kid"]}, {"wonderId", wonder}, {"uid", uid}}));
}

}  // namespace localserver
