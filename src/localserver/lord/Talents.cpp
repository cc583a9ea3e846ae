/*
 * Keeps the lord's talents: their levels, the free points and the buffs they give. Studying and
 * unlocking both end in raise(), which takes the points and answers with the buffs before and
 * after. A level costs one point, and the reset relies on this when it gives back the sum of the
 * levels.
 */
#include "localserver/lord/Lord.h"

#include <algorithm>

namespace localserver {

namespace {

Data talents(const Caller& caller) { return more(caller, "talents"); }
// Looked up afresh at each call, because a reset puts a new map in its place; a handle kept across
// the reset would point to the old one.
Data levels(const Caller& caller) { return talents(caller)["genius"]; }
std::int64_t points(const Caller& caller) { return talents(caller)["genius_point"].whole(); }

Data rowOf(Caller& caller, const std::string& id, std::int64_t level) {
    return caller.world.tables.row("brannock_genius", "sourceData")[id][std::to_string(level)];
}

// Shares of the same buff add up: 0.05 from one talent and 0.03 from another give 0.08.
Data buffsOf(Caller& caller) {
    Data shares = Data::map();
    for (const auto& [id, level] : levels(caller).entries())
        for (const auto& [buff, share] : rowOf(caller, id, level.whole())["buff_effect"].entries())
            shares.set(buff, shares[buff].number() + share.number());
    return shares;
}

/// One met requirement opens a talent.
bool isOpen(Caller& caller, const std::string& id, std::int64_t level) {
    const auto needed = rowOf(caller, id, level)["need_tech"].entries();
    // A talent without requirements is open. A required talent that was not learnt has no entry
    // and does not count as met.
    return needed.empty() || std::ranges::any_of(needed, [&](const auto& need) {
               const Data held = levels(caller)[need.first];
               return held && held.whole() >= need.second.whole();
           });
}

Answer tooFewPoints() { return Answer::refusal("lord_talents_13"); }
Answer isLocked() { return Answer::refusal("lord_talents_10"); }

/// Raises talents to these levels, a point a level.
Answer raise(Caller& caller, const Data& wanted) {
    Lord lord(caller);
    std::int64_t cost = 0;
    // Wanted levels are absolute, so the cost is the difference: from 2 to 5 and from 0 to 1 costs
    // 3 + 1 = 4 points.
    for (const auto& [id, level] : wanted.entries()) cost += level.whole() - levels(caller)[id].whole();
    if (cost > points(caller)) return tooFewPoints();
    // Must come before the levels change, as the answer needs the old buffs beside the new ones.
    const Data before = buffsOf(caller);
    for (const auto& [id, level] : wanted.entries()) levels(caller).set(id, level);
    talents(caller).set("genius_point", points(caller) - cost);
    return lord.answerWithBuffs(before, buffsOf(caller), Data::map({{"genius_point", points(caller)}}));
}

/// Raises whatever a locked talent needs, but not the talent itself.
Answer unlock(Caller& caller, const std::string& id) {
    Data missing = Data::map();
    for (const auto& [needed, level] : rowOf(caller, id, 1)["need_tech"].entries()) {
        // Goes one step deep: if a needed talent is itself locked, the request is refused and
        // nothing is raised.
        if (!isOpen(caller, needed, level.whole())) return isLocked();
        if (levels(caller)[needed].whole() < level.whole()) missing.set(needed, level);
    }
    // With nothing missing there is nothing to unlock, and the talent is studied in the usual way.
    return missing.size() ? raise(caller, missing) : notAllowed();
}

const Action all("GET_All_Talent_Data",
                 [](Caller& caller, const Data&) -> Answer { return talents(caller).clone(); });

const Action study("Study_Talent", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["genius_id"].text();
    if (fields["unlock"].whole() == 1) return unlock(caller, id);
    const std::int64_t level = levels(caller)[id].whole();
    // An unknown talent has a top level of 0 and so is refused like one that is fully learnt.
    const std::int64_t left =
        caller.world.tables.row("brannock_genius", "geniusLv")[id]["maxLv"].whole() - level;
    if (left <= 0) return notAllowed();
    if (!isOpen(caller, id, level)) return isLocked();
    if (points(caller) <= 0) return tooFewPoints();
    // With "max" it goes as far as levels and points allow: at level 4 of 10 with 3 points it
    // takes min(6, 3) = 3 steps, to 7. Both are at least 1 here, so the level does rise.
    const std::int64_t steps = fields["max"].whole() == 1 ? std::min(left, points(caller)) : 1;
    return raise(caller, Data::map({{id, level + steps}}));
});

const Action reset("Reset_All_Talent", [](Caller& caller, const Data& fields) -> Answer {
    constexpr const char* item = "SR1";
    std::int64_t learnt = 0;
    // Counted before the levels are cleared below, since the points to give back are worked out
    // from them.
    for (const Data& level : levels(caller).values()) learnt += level.whole();
    if (learnt == 0) return Answer::refusal("lord_talents_noneLearnt");
    Lord lord(caller);
    const Data price = lord.row("item_sell", item)["D_purchase"];
    const bool hasItem = fields["type"].whole() == 1;
    // Type 1 uses up the item; otherwise its price is paid in diamonds.
    if (!lord.goods.pay(hasItem ? Data::map({{item, 1}}) : Data::map({{"D", price}})))
        return hasItem ? tooPoor() : tooFewDiamonds();
    const Data before = buffsOf(caller);
    const std::int64_t back = points(caller) + learnt;
    talents(caller).set("genius", Data::map());
    talents(caller).set("genius_point", back);
    // No talent is left, so the buffs afterwards are simply empty.
    return lord.answerWithBuffs(before, {}, Data::map({{"genius_point", back}}));
});

}  // namespace

}  // namespace localserver
