// Rallies: a leader waits at home for others, and then all march together. They lie under the shared
// "rallies" as clients get them. The other lords call theirs again and again.

#include "localserver/Chores.h"
#include "localserver/chat/News.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Gate.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Members.h"
#include "localserver/world/Troops.h"
#include "localserver/world/kinds/Fight.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace localserver {

namespace {

Data rallies(Caller& caller) { return mapAt(shared(caller), "rallies"); }

// Empty once the rally has been ended or dissolved, which callers have to expect.
Data rallyOf(const March& march) { return rallies(march.caller)[march.record["massId"].text()]; }

/// A player's army gathers where only he sees his castle, so nobody joins him there.
bool canBeJoined(Caller& caller, const Data& rally) {
    return isFixed(caller, rally["publisher"]["uid"].text());
}

// Relies on the stored `sum` of the leader being his own soldiers only.
double sizeOfRally(const Data& rally) {
    double sum = rally["publisher"]["sum"].number();
    for (const Data& member : rally["participant"].values()) sum += member["sum"].number();
    return sum;
}

/// Clients take the leader's `sum` for that of the whole rally, and count his own soldiers by their kinds.
Data forClients(const Data& record) {
    // The copy matters: with a leader's 1000 and a member's 500 the total is 1500, and written
    // into the stored record it would make the next count 2000.
    const Data rally = record.clone();
    Data leader = rally["publisher"];
    // Has to come before `sum` is overwritten, as it needs the leader's own number.
    if (!leader["soldier"].size())
        leader.set("soldier", Data::list({Data::map({{"k", "S1"}, {"v", leader["sum"]}})}));
    leader.set("sum", sizeOfRally(rally));
    return rally;
}

/// Who can join or is meant hears of it, and a line in the guild's chat leads there.
void tellCalled(Caller& caller, const Data& rally) {
    const Data leader = rally["publisher"], target = rally["beAttack"];
    const std::string gid = leader["gId"].text();
    const bool isForAll = canBeJoined(caller, rally);
    if (isForAll)
        for (const std::string& guild : std::set{gid, target["gId"].text(gid)})
            tellEverybody(caller, "Ack_Mass_Publisher", forClients(rally), guild);
    else
        caller.push("Ack_Mass_Publisher", forClients(rally));
    const auto tell = [&](int notice, const Data& against) {
        const Data arguments = Data::list({leader["name"], against, rally["massId"]});
        isForAll ? announce(caller, notice, arguments, gid) : pushNotice(caller, notice, arguments);
    };
    // `targetOf` sets `wonder` or `bossId` only for such cells, so these fields choose the notice;
    // everything else is named by its lord.
    if (target["wonder"]) return tell(notice::rally, Data::map({{"wonder_id", target["wonder"]}}));
    target["bossId"] ? tell(notice::rallyOnLair, target["bossLv"]) : tell(notice::rally, target["name"]);
}

/// It has set out, and its lord rests before he calls the next one.
bool isOver(Caller& caller, const Data& rally) {
    // The player's own rally is never over in this sense: it stays listed on the march too, until
    // it arrives or is dissolved.
    return canBeJoined(caller, rally) && rally["publisher"]["isGo"].whole() == 1;
}

/// The other lords rest three times as long as they have waited, and then call again, without those who had
/// joined.
void renew(Caller& caller) {
    // Works on the shared records directly and can run at any time: a rally that still waits is
    // skipped, and one that rests is told as cancelled just once.
    for (Data& rally : rallies(caller).values()) {
        Data leader = rally["publisher"];
        const double length = leader["lastTime"].number(), end = rally["endTime"].number(), turn = 4 * length;
        if (!canBeJoined(caller, rally) || end > caller.now || length <= 0) continue;
        // The end of the next wait. With a wait of 300 that ended at 1000, a turn is 1200: at 1100
        // the next end is 2200 and the lord rests until 1900. However many turns were missed, this
        // lands in the current one.
        const double next = end + (std::floor((caller.now - end) / turn) + 1) * turn;
        const bool isResting = next - length > caller.now;
        if (isResting) {
            // `endTime` keeps its old value during the rest, so the same `next` comes out each
            // time; `isGo` remembers that the cancelling was told.
            if (isOver(caller, rally)) continue;
            leader.set("isGo", 1);
            tellEverybody(caller, "Ack_Mass_Cancle", Data::map({{"massId", rally["massId"]}}));
            continue;
        }
        rally.set("endTime", next);
        leader.set("isGo", 0);
        leader.set("startTime", next - length);
        leader.set("endTime", next);
        // Members still listed count as arrived from the start of the new wait.
        for (Data& member : rally["participant"].values()) member.set("endTime", next - length);
        tellCalled(caller, rally);
    }
}
const Chore callAgain(renew);

void tellRallies(Caller& caller) {
    // Brings the rallies up to date first, or the list could show waits that have already ended.
    renew(caller);
    Data all = Data::list();
    for (const Data& called : rallies(caller).values()) {
        // Left out are resting lords, and rallies nobody can join unless the player leads them
        // himself.
        if (isOver(caller, called) || (!canBeJoined(caller, called) && !isLedBySelf(caller, called)))
            continue;
        all.append(forClients(called));
    }
    caller.push("Ack_Mass_View_Data", Data::map({{"massList", all}}));
}
const Command list("Req_Mass_List_DATA", [](Caller& caller, const Data&) { tellRallies(caller); });

// --- The player's own

const char* refuseCall(Caller& caller, const Data& cell, const Data& order) {
    constexpr double least = 60, most = 3600;
    if (!Guilds(caller).own()) return "Only guilds call rallies.";
    const double length = order["lastTime"].number();
    if (length < least || length > most) return "A rally waits for up to an hour.";
    // The target decides whose rules apply: a rally on a nest or a wonder must be allowed just as
    // a single march there, and any other cell follows the rules of an attack.
    const auto kind = cellKindOf(cell);
    const MarchKind attack = kind == CellKind::Nest     ? MarchKind::Nest
                             : kind == CellKind::Wonder ? MarchKind::Wonder
                                                        : MarchKind::Attack;
    return ruleOf(attack)->refuse(caller, cell, order);
}

Data targetOf(Caller& caller, const Data& cell) {
    const std::string uid = cell["uid"].text();
    Data target = Data::map({{"uid", uid},
                             {"name", cell["uN"]},
                             {"head", lordRecordOf(caller, uid)["head"]},
                             {"gId", cell["gid"]},
                             {"gName", Guilds(caller).find(cell["gid"].text())["g_name"]},
                             {"SgName", cell["gN"]},
                             {"k", cell["k"]},
                             {"x", cell["x"]},
                             {"y", cell["y"]}});
    switch (cellKindOf(cell)) {
        case CellKind::Nest:
            target.set("bossId", cell["info"]["id"]);
            target.set("bossLv", cell["lv"]);
            break;
        case CellKind::Wonder:
            target.set("wonder", cell["info"]["id"]);
            break;
        default:
            break;
    }
    return target;
}

// Turns the new march into a wait at home and files the rally under the next number, so ids aren't
// used twice: after 7 comes 8.
void call(March& march, const Data& order) {
    Data all = shared(march.caller);
    const std::int64_t number = all["lastRally"].whole() + 1;
    all.set("lastRally", number);
    const std::string id = text::of(number);
    march.record.set("massId", id);
    // Must come before `leaderOf` and the rally's own `endTime`, since both copy the march's
    // times.
    march.stayFor(march.record["sTime"].number(), order["lastTime"].number());
    Data leader = leaderOf(march);
    leader.set("isGo", 0);
    // The length of the wait, not a point in time.
    leader.set("lastTime", order["lastTime"]);
    const Data rally =
        Data::map({{"massId", id},
                   {"endTime", march.record["eTime"]},
                   {"publisher", leader},
                   {"participant", Data::list()},
                   {"beAttack", targetOf(march.caller, cellAt(march.caller, march.target()))}});
    rallies(march.caller).set(id, rally);
    tellCalled(march.caller, rally);
}

// Runs when the wait is over. The march gets new times for the way, which the client hears along
// with the rally's id.
void setOut(March& march, double when) {
    march.setOut(MarchState::Go, when,
                 marchSeconds(march.caller, march.home(), march.target(), march.kind(), march.soldiers()));
    if (Data leader = rallyOf(march)["publisher"]) leader.set("isGo", 1);
    march.caller.push("Ack_Mass_Set_Out", Data::map({{"massId", march.record["massId"]},
                                                     {"startTime", march.record["sTime"]},
                                                     {"endTime", march.record["eTime"]}}));
}

void end(March& march) {
    rallies(march.caller).set(march.record["massId"].text(), {});
    tellRallies(march.caller);
}

void arrive(March& march, double when) {
    // The rally is gone from the list before the attack begins.
    end(march);
    attackPlace(march, when);
}

const MarchRow calling{MarchKind::CallRally,
                       {.refuse = refuseCall, .arrive = arrive, .leave = setOut, .depart = call}};

const Command cancel("Req_Mass_Cancle_By_Publisger", [](Caller& caller, const Data& body) {
    const std::string id = body["massId"].text();
    // This refuses unknown ids as well, and so rallies that have already arrived.
    if (!isLedBySelf(caller, rallies(caller)[id]))
        return refuseAtGate(caller, "Only its leader dissolves a rally.");
    const double now = std::floor(caller.now);
    for (March& march : marchesOf(caller)) {
        if (march.record["massId"].text() != id) continue;
        // Who still waits at home has no way to go.
        march.state() == MarchState::Go ? march.turnBack(now) : march.setOut(MarchState::Back, now, 0);
        tellMarch(march);
    }
    rallies(caller).set(id, {});
    caller.push("Ack_Mass_Cancle",
                Data::map({{"massId", id}, {"uid", caller.account->state["lord"]["uidk"]}}));
});

const Command sendHome("Req_Publisher_Repatriate", [](Caller& caller, const Data& body) {
    const Data rally = rallies(caller)[body["massId"].text()];
    if (!isLedBySelf(caller, rally)) return refuseAtGate(caller, "Only its leader sends others home.");
    // Changes the shared list; a uid that isn't in it leaves the list as it was.
    removeMember(rally, body["uid"].text());
    caller.push("Ack_Publisher_Repatriate", body.clone());
});

// --- Those of other lords

const char* refuseJoining(Caller& caller, const Data&, const Data& order) {
    // A lord whose rest has just ended calls again here, so that his rally isn't refused as over.
    renew(caller);
    const Data rally = rallies(caller)[order["massId"].text()], leader = rally["publisher"];
    // The order has to lead to the leader's castle, because the army gathers there first.
    if (!leader || isOver(caller, rally) || placeOf(leader) != placeOf(order)) return "The rally is over.";
    const double size = double(sizeOf(countsOf(order["formation"]["soldier"])));
    // Exactly full is allowed: with 9000 listed and room for 10000, 1000 more may come, but 1001
    // may not.
    if (sizeOfRally(rally) + size > leader["total"].number()) return "The rally has no room for so many.";
    return Guilds(caller).own()["members"].has(leader["uid"].text()) ? nullptr
                                                                     : "It isn't your guild's rally.";
}

void joinRally(March& march, const Data&) {
    // Listed from the moment of departure, so an army on its way already takes up room.
    join(rallyOf(march), march);
    tellRallies(march.caller);
}

// `leaveWithRally` moves the march's end to the target, so this tells the first arrival from the
// second.
bool isAtLeader(const March& march) { return placeOf(rallyOf(march)["publisher"]) == march.target(); }

/// First at the leader's castle, then with him at the target.
void arriveAtRally(March& march, double when) {
    const Data rally = rallyOf(march);
    // The rally was dissolved while the army was on its way.
    if (!rally) return turnAway(march, when, cellMet(march, when));
    if (!isAtLeader(march)) return attackPlace(march, when);
    // Waits for what is left: arriving at 940 for an end at 1000 it stays 60 seconds, and arriving
    // late it leaves at once.
    march.stayFor(when, std::max(0.0, rally["endTime"].number() - when));
}

// Ends the stay at the leader's castle, either onward to the target or back home if the army isn't
// staying or the rally is gone.
void leaveWithRally(March& march, double when) {
    const Data rally = rallyOf(march);
    // Must come before `powerOf`: `allies` is the strength of the others, and the player's own
    // soldiers would count twice.
    removeMember(rally, march.caller.account->state["lord"]["uidk"].text());
    if (march.state() != MarchState::Stay || !rally) return march.turnBack(when);
    // Read before the loop below overwrites the march's positions: the second leg starts where the
    // first one ended.
    const Place from = march.target(), to = placeOf(rally["beAttack"]);
    const Data target = rally["beAttack"];
    march.record.set("allies", powerOf(rally));
    for (const auto& [field, value] :
         std::initializer_list<std::pair<const char*, Data>>{{"startPosX", from.x},
                                                             {"startPosY", from.y},
                                                             {"endPosX", to.x},
                                                             {"endPosY", to.y},
                                                             {"name", target["name"]},
                                                             {"gName", target["SgName"]},
                                                             {"dstUid", target["uid"]}})
        march.record.set(field, value);
    // Uses the two places directly, and the player's own soldiers rather than those of the whole
    // rally.
    march.setOut(MarchState::Go, when, marchSeconds(march.caller, from, to, march.kind(), march.soldiers()));
}

const MarchRow joining{
    MarchKind::JoinRally,
    {.refuse = refuseJoining, .arrive = arriveAtRally, .leave = leaveWithRally, .depart = joinRally}};

}  // namespace

}  // namespace localserver
