/*
 * Steps the player's own marches from state to state and shows them, with those of other lords, to
 * the client. The same function runs as a chore and as a catch-up before login: it takes each due
 * march through the rule of its kind, tells the result and drops what has ended. Marches of other
 * lords aren't simulated: their shared records stay as they are, and copies are shifted to the
 * round that is running now.
 */
#include "localserver/world/Marches.h"

#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/March.h"
#include "localserver/world/Troops.h"

#include <cmath>

namespace localserver {

namespace {

// Works on a copy, because the march still needs these fields: `goods` is unloaded at home and
// `leaves` decides whether a stay ends.
Data listRecord(const March& march) {
    Data record = march.record.clone();
    for (const char* own : {"goods", "leaves", "allies", "ordered"}) record.set(own, {});
    return record;
}

/// As everybody sees it on the map.
Data mapRecord(const March& march) {
    const Data& state = march.caller.account->state;
    const Data guild = Guilds(march.caller).own();
    return Data::map({{"id", march.record["marchId"]},
                      {"tp", march.record["marchTp"]},
                      {"to", march.record["marchTo"]},
                      {"startTime", march.record["sTime"]},
                      {"endTime", march.record["eTime"]},
                      {"startPosX", march.home().x},
                      {"startPosY", march.home().y},
                      {"endPosX", march.target().x},
                      {"endPosY", march.target().y},
                      {"uid", state["lord"]["uidk"]},
                      {"name", state["lord"]["name"]},
                      {"gName", guild["g_s_name"]},
                      {"gid", guild["gid"]},
                      {"dstUid", march.record["dstUid"]}});
}

/// What the army brings counts only now.
void unload(const March& march) {
    const Data brought = march.record["goods"];
    if (!brought.size()) return;
    Goods goods(march.caller);
    goods.addAll(brought);
    Data counts = Data::list();
    for (const auto& [code, count] : brought.entries())
        counts.append(Data::map({{"itemId", code}, {"num", goods.count(code)}, {"diff", count}}));
    // The goods are added before this, so `num` is the new total and `diff` what this army
    // brought.
    march.caller.push("Ack_Item_Num", Data::map({{"resItem", counts}}));
}

void comeHome(March& march) {
    // End isn't among the states of `isDue`, so this also stops the loop in `moveMarches`.
    march.record.set("marchTo", int(MarchState::End));
    moveTroops(march.caller, march.record["formation"], Way::Home);
    unload(march);
}

bool isDue(const March& march) {
    // A stay without `leaves` has no end of its own, whatever its `eTime` says.
    const bool ends = march.state() == MarchState::Go || march.state() == MarchState::Back ||
                      (march.state() == MarchState::Stay && march.record["leaves"].truth());
    return ends && march.record["eTime"].number() <= march.caller.now;
}

// Steps count from the planned end and not from now, so after a long absence a march due at 100
// turns back as of 100, even if it is handled at 500.
void takeNextStep(March& march) {
    const double when = march.record["eTime"].number();
    const MarchRule* rule = ruleOf(march.kind());
    if (march.state() == MarchState::Back)
        comeHome(march);
    else if (!rule)
        march.turnBack(when);
    else if (march.state() == MarchState::Go)
        rule->arrive(march, when);
    else
        rule->leave(march, when);
}

/// The other lords send out the same marches again and again.
Data asOfNow(Data march, double now) {
    // From 100 to 160 at 250: two whole lengths of 60 have passed, so it runs from 220 to 280. A
    // march without length isn't shifted, which also avoids dividing by zero.
    const double start = march["startTime"].number(), length = march["endTime"].number() - start;
    const double shift = length > 0 ? std::floor((now - start) / length) * length : 0;
    march.set("startTime", start + shift);
    march.set("endTime", start + shift + length);
    return march;
}

/// Armies arrive, work and come home.
void moveMarches(Caller& caller) {
    for (March& march : marchesOf(caller)) {
        if (!isDue(march)) continue;
        while (isDue(march)) takeNextStep(march);
        // Told once after all steps, and before the removal, so that the client still gets the End
        // state.
        tellMarch(march);
        if (march.state() == MarchState::End) more(caller, "marches").set(march.id(), {});
    }
}
const Chore keepMoving(moveMarches);
const CatchUp beforeLogin{CatchUpOrder::Marches, moveMarches};

/// Those that have begun anew leave their targets on the map.
const Chore keepOthersMoving([](Caller& caller) {
    // Without an earlier run this is now, and no start is later than that, so nothing is pushed.
    const double before = caller.account->lastChores.value_or(caller.now);
    Data begun = Data::list();
    for (const Data& march : shared(caller)["marches"].values())
        if (const Data now = asOfNow(march.clone(), caller.now); now["startTime"].number() > before)
            begun.append(now);
    if (begun.size()) caller.push("Ack_Map_March_Synchro_Recv", Data::map({{"marchInfo", begun}}));
});

}  // namespace

void tellMarch(const March& march) {
    march.caller.push("Ack_March_Queue_Data", Data::map({{"marchQueueInfo", listRecord(march)}}));
    march.caller.push("Ack_Map_March_Synchro_Recv",
                      Data::map({{"marchInfo", Data::list({mapRecord(march)})}}));
}

void tellMarches(Caller& caller) {
    Data list = Data::list();
    for (const March& march : marchesOf(caller)) list.append(listRecord(march));
    caller.push("Ack_March_Queue_List_Data", Data::map({{"marchQueueInfo", list}}));
}

void tellMapMarches(Caller& caller) {
    Data shown = Data::list();
    for (const Data& march : shared(caller)["marches"].values())
        shown.append(asOfNow(march.clone(), caller.now));
    for (const March& march : marchesOf(caller)) shown.append(mapRecord(march));
    caller.push("Ack_Map_March_Recv", Data::map({{"marchInfo", shown}}));
}

}  // namespace localserver
