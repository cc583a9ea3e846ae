/*
 * Keeps the sum of a player's permanent shares per buff and works out which sums a change has
 * moved. The stored totals hold everything except what comes from the lord's own record and his
 * title; those two are added anew on each reading. Changes of the first kind are booked as
 * differences, so a source must be taken away with the same shares it was added with.
 */
#include "localserver/buffs/LastingBuffs.h"

#include "base/Text.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <cmath>

namespace localserver {

namespace {

/// Of all but what the lord wears and his title.
Data totals(const Caller& caller) { return mapAt(more(caller, "late"), "update_buff"); }

/// Rounded, so that what is taken away leaves a clean 0.
void add(Data shares, const std::string& buff, double share) {
    // Writes through to the map that was passed. In floating point 0.1 + 0.2 - 0.3 leaves about
    // 5.6e-17; rounding to nine decimals at each step makes it 0.
    shares.set(buff, std::round((shares[buff].number() + share) * 1e9) / 1e9);
}

}  // namespace

Data lastingBuffs(const Caller& caller) {
    Data shares = totals(caller).clone();
    for (const Data& group : caller.account->state["lord"]["lord_buff"].values())
        for (const auto& [buff, share] : group.entries()) add(shares, buff, share.number());
    addHonour(caller, shares, caller.account->state["lord"]["titleId"].text());
    return shares;
}

double lastingBuff(const Caller& caller, const std::string& buff) {
    return lastingBuffs(caller)[buff].number();
}

Data changeLastingBuffs(const Caller& caller, const Data& before, const Data& after) {
    // Must be read before the totals change, or there would be no difference to tell.
    const Data known = lastingBuffs(caller);
    for (const auto& [buff, share] : before.entries()) add(totals(caller), buff, -share.number());
    for (const auto& [buff, share] : after.entries()) add(totals(caller), buff, share.number());
    return changedSince(caller, known);
}

Data changedSince(const Caller& caller, const Data& buffsBefore) {
    Data told = lastingBuffs(caller);
    // A buff that has vanished is told as 0, or the client would keep the old share.
    for (const auto& [buff, share] : buffsBefore.entries())
        if (!told.has(buff)) told.set(buff, 0);
    for (const auto& [buff, share] : told.entries())
        if (share.number() == buffsBefore[buff].number()) told.set(buff, {});
    return told;
}

void addHonour(const Caller& caller, Data shares, const std::string& titleOrWonder) {
    // Rows judged 2 are subtracted.
    constexpr int burden = 2;
    for (const Data& row : caller.world.tables.row("brannock_kingdom_title", titleOrWonder).values())
        for (const auto& [name, share] : row["effect_show"].entries())
            add(shares, name == "spd_march" ? "10_spd_march" : text::of(row["target_f"].text(), "_", name),
                row["judge"].whole() == burden ? -share.number() : share.number());
}

void addEffects(Data shares, const Data& rows) {
    for (const Data& row : rows.values())
        for (const auto& [name, share] : row["effect"].entries())
            add(shares, text::of(row["target_f"].text(), "_", name), share.number());
}

}  // namespace localserver
