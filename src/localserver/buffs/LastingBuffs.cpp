#include "localserver/buffs/LastingBuffs.h"

#include "base/Text.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <cmath>

namespace localserver {

namespace {

/// With the next login the client gets them again.
Data totals(const Caller& caller) { return mapAt(more(caller, "late"), "update_buff"); }

}  // namespace

double lastingBuff(const Caller& caller, const std::string& buff) { return totals(caller)[buff].number(); }

double lastingShare(const Caller& caller, const std::string& buff) {
    double share = lastingBuff(caller, buff);
    for (const Data& group : caller.account->state["lord"]["lord_buff"].values())
        share += group[buff].number();
    return share;
}

Data changeLastingBuffs(const Caller& caller, const Data& before, const Data& after) {
    Data changed = Data::map();
    const auto add = [&](const Data& shares, int sign) {
        for (const auto& [buff, share] : shares.entries())
            changed.set(buff, changed[buff].number() + sign * share.number());
    };
    add(before, -1);
    add(after, 1);
    Data told = Data::map();
    for (const auto& [buff, change] : changed.entries()) {
        if (std::abs(change.number()) < 1e-9) continue;
        // Rounded, so that what is taken away leaves a clean 0.
        const double total = std::round((lastingBuff(caller, buff) + change.number()) * 1e9) / 1e9;
        totals(caller).set(buff, total);
        told.set(buff, total);
    }
    return told;
}

void addEffects(Data shares, const Data& rows) {
    for (const Data& row : rows.values())
        for (const auto& [name, share] : row["effect"].entries()) {
            const std::string buff = text::of(row["target_f"].text(), "_", name);
            shares.set(buff, shares[buff].number() + share.number());
        }
}

}  // namespace localserver
