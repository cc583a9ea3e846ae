// What the player orders his armies to do. A refused order costs nothing.

#include "localserver/items/Items.h"
#include "localserver/lord/Lord.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Gate.h"
#include "localserver/world/March.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Members.h"
#include "localserver/world/Shield.h"
#include "localserver/world/Troops.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// Scouts and carts need no soldiers.
bool takesSoldiers(MarchKind kind) { return kind != MarchKind::Scout && kind != MarchKind::Transport; }

bool takesHeroes(MarchKind kind) { return kind != MarchKind::Help && kind != MarchKind::JoinRally; }

// Goes through the soldiers one kind at a time, then judges the sum. An empty list passes only for
// kinds that need no soldiers.
const char* refuseSoldiers(Caller& caller, MarchKind kind, const Data& formation) {
    const Data soldiers = countsOf(formation["soldier"]);
    double sum = 0;
    for (const auto& [id, count] : soldiers.entries()) {
        // An entry that counts as 0 refuses the whole order; it isn't skipped.
        if (countOf(count) == 0 || count.number() > atHome(caller, id))
            return "Not so many soldiers are at home.";
        sum += count.number();
    }
    if (sum == 0 && takesSoldiers(kind)) return "Nobody marches.";
    // The heroes raise the limit before anybody has checked them. That does no harm to the answer,
    // because refuse() calls refuseLeaders next and a hero who can't go still ends the order.
    if (sum > soldierLimit(caller, idsOf(formation["hero"]))) return "The army is too large.";
    return nullptr;
}

const char* refuseLeaders(Caller& caller, MarchKind kind, const Data& formation) {
    const std::vector<std::string> heroes = idsOf(formation["hero"]);
    const Data had = caller.account->state["heroView"]["had"];
    if (!heroes.empty() && !takesHeroes(kind)) return "Heroes don't go there.";
    if (double(heroes.size()) > castleEffect(caller, "hero_limit")) return "Too many heroes.";
    // A hero must be owned, not on a march, and named once. The search covers only the names
    // before this one, so in a, b, a the third entry finds the first and is refused.
    for (auto hero = heroes.begin(); hero != heroes.end(); ++hero)
        if (!had[*hero] || had[*hero]["march"].whole() != 0 || std::find(heroes.begin(), hero, *hero) != hero)
            return "The hero isn't at home.";
    // The lord's state matters only when the order takes him along.
    if (formation["lord"].whole() > 0 && Lord(caller).record["lordState"].whole() != lordState::normal)
        return "The lord isn't at home.";
    return nullptr;
}

/// Why the order can't be carried out; null when it can.
const char* refuse(Caller& caller, const Data& order, const Data& cell) {
    const auto kind = static_cast<MarchKind>(order["tp"].whole());
    // Null for a kind without a rule, so it is tested before the rule is asked at the end.
    const MarchRule* rule = ruleOf(kind);
    if (!rule || !isOnMap(placeOf(order)) || placeOf(order) == ownPlace(caller))
        return "Nobody can march there.";
    // The new march would be one more, so with a limit of 3 the order is refused when 3 are
    // already away.
    if (double(marchesOf(caller).size()) >= castleEffect(caller, "array_limit"))
        return "Too many armies are away.";
    // What holds for every kind is checked first; the kind's own rule sees only orders whose
    // soldiers and leaders can go.
    if (const char* reason = refuseSoldiers(caller, kind, order["formation"])) return reason;
    if (const char* reason = refuseLeaders(caller, kind, order["formation"])) return reason;
    return rule->refuse(caller, cell, order);
}

// Counts up before use: a stored 4 becomes 5 and gives "march5". The number isn't lowered when a
// march ends, so an id doesn't come back.
std::string newMarchId(Caller& caller) {
    Data numbers = more(caller, "numbers");
    numbers.set("march", numbers["march"].whole() + 1);
    return text::of("march", numbers["march"].whole());
}

March newMarch(Caller& caller, const Data& order, const Data& cell) {
    // A copy, so that filling in missing lists leaves the order as it came. Both lists then exist
    // for all who read the formation later.
    Data formation = order["formation"] ? order["formation"].clone() : Data::map();
    for (const char* list : {"hero", "soldier"})
        if (!formation[list]) formation.set(list, Data::list());
    const Place from = ownPlace(caller), to = placeOf(order);
    const Data record = Data::map({{"marchId", newMarchId(caller)},
                                   {"marchTp", order["tp"].whole()},
                                   {"mapTp", cell["tp"].whole()},
                                   {"mapInfoId", cell["info"]["id"]},
                                   {"startPosX", from.x},
                                   {"startPosY", from.y},
                                   {"endPosX", to.x},
                                   {"endPosY", to.y},
                                   {"kid", caller.account->state["k"]},
                                   {"lv", cell["lv"]},
                                   {"name", cell["uN"]},
                                   {"gName", cell["gN"]},
                                   {"dstUid", cell["uid"]},
                                   {"massId", order["massId"]},
                                   {"ordered", std::floor(caller.now)},
                                   {"formation", formation}});
    // The March is made before its record is complete, because the soldiers and the kind are read
    // through it to reckon the load and the time. setOut then adds the state and both times.
    March march(caller, record);
    const Data soldiers = march.soldiers();
    march.record.set("weight", std::floor(loadOf(caller, soldiers)));
    march.setOut(MarchState::Go, std::floor(caller.now),
                 marchSeconds(caller, from, to, march.kind(), soldiers));
    return march;
}

const Command launch("Req_March", [](Caller& caller, const Data& order) {
    const Data cell = cellAt(caller, placeOf(order));
    // Stands before newMarch, which uses up a march number, and before the shield and the troops
    // are touched.
    if (const char* reason = refuse(caller, order, cell)) return refuseAtGate(caller, reason);
    March march = newMarch(caller, order, cell);
    if (endsShield(march.kind(), cell)) dropShield(caller);
    moveTroops(caller, march.record["formation"], Way::Out);
    more(caller, "marches").set(march.id(), march.record);
    // The rule exists, since refuse() has turned down kinds without one. depart may still change
    // the march, so the client is told after it.
    ruleOf(march.kind())->depart(march, order);
    tellMarch(march);
});

std::optional<March> find(Caller& caller, const Data& body) {
    const Data record = more(caller, "marches")[body["mId"].text()];
    return record ? std::optional(March(caller, record)) : std::nullopt;
}

bool isMoving(const March& march) {
    return march.state() == MarchState::Go || march.state() == MarchState::Back;
}

// Leaves the way home to the rule of the kind, which by default just turns back; a kind without a
// rule turns back too. The client is told last, with the new times.
void callHome(March& march) {
    const MarchRule* rule = ruleOf(march.kind());
    const double now = std::floor(march.caller.now);
    rule ? rule->leave(march, now) : march.turnBack(now);
    tellMarch(march);
}

/// Also the march of a guild member to a rally or a wonder.
const Command hurry("Req_March_Accelerate", [](Caller& caller, const Data& body) {
    const std::string item = body["itemId"].text();
    auto march = find(caller, body);
    // An id that isn't among the player's own marches may belong to a guild member's. An own march
    // that stays at its target can't be hurried.
    const bool isKnown = march ? isMoving(*march) : isMemberOnItsWay(caller, body["mId"].text());
    if (!isKnown || kindOf(caller, item) != ItemKind::MarchSpeedUp)
        return refuseAtGate(caller, "This march can't go faster.");
    // The item is spent only after the march and the item's kind have been checked, so a refusal
    // keeps it.
    if (!spendAtGate(caller, item)) return;
    const double seconds = firstEffect(caller, item);
    // Called for the player's own marches as well, hence before the return.
    hurryMember(caller, body["mId"].text(), seconds);
    if (!march) return;
    const double end = march->record["eTime"].number() - seconds;
    // Never earlier than now: with an end at 500, 60 seconds off and the time 450.7, the end
    // becomes 450 and not 440.
    march->record.set("eTime", std::max(std::floor(caller.now), end));
    tellMarch(*march);
});

const Command recall("Req_March_Recall", [](Caller& caller, const Data& body) {
    const std::string item = body["itemId"].text();
    auto march = find(caller, body);
    // Only an army on its way out can be recalled with an item. One that stays at its target comes
    // home through the commands below, which cost nothing.
    if (!march || march->state() != MarchState::Go || march->kind() == MarchKind::CallRally ||
        kindOf(caller, item) != ItemKind::MarchRecall)
        return refuseAtGate(caller, "This march can't turn back.");
    if (!spendAtGate(caller, item)) return;
    callHome(*march);
});

/// From where an army stays.
Command::Handler homeFrom(std::initializer_list<MarchKind> kinds) {
    // The kinds are copied into a vector because the array behind an initializer_list is gone once
    // homeFrom has returned, while the handler lives on.
    return [kinds = std::vector(kinds)](Caller& caller, const Data& body) {
        // Calls home the first army that fits and stops, so one request moves one army even if
        // several stay at the place.
        for (March& march : marchesOf(caller))
            if (march.state() == MarchState::Stay && march.target() == placeOf(body) &&
                std::ranges::count(kinds, march.kind()))
                return callHome(march);
        refuseAtGate(caller, "No army of yours is there.");
    };
}
// The kind has to fit the request: a camp at the same place isn't called home by this one.
const Command homeFromField("Req_GoBack_Collect_Res", homeFrom({MarchKind::Gather}));
const Command homeFromGarrison("Req_GoBack_Stationed", homeFrom({MarchKind::Garrison}));
const Command homeFromFriend("Req_GoBack_Reinforce", homeFrom({MarchKind::Help}));
const Command homeFromCamp("Req_GoBack_Camp", homeFrom({MarchKind::Camp}));

}  // namespace

}  // namespace localserver
