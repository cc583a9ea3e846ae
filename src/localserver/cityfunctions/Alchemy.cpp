/*
 * Keeps the alchemy slots: the client looks at them, starts a timed change in one, collects its
 * result or empties the slot. They live in the account's alchemy_data under their position, and a
 * slot's end_time marks a change that is under way or waits to be collected. One such slot blocks
 * a new change in any of them.
 */
#include "localserver/state/Goods.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

Data slots(const Caller& caller) { return caller.account->state["alchemy_data"]; }

/// An item may give one of several; here each gives one kind.
Data resultOf(const std::string& item) { return Data::map({{item == "ORE2" ? "H2S" : "H1S", 2}}); }

const Action view("Alchemy_View", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"alchemy_data", slots(caller).clone()}});
});

/// A finished change also keeps the next one waiting, until its result is collected.
bool isBusy(const Caller& caller) {
    return std::ranges::any_of(slots(caller).values(), [](const Data& slot) { return slot.has("end_time"); });
}

const Action change("Alchemy_Change_Item", [](Caller& caller, const Data& fields) -> Answer {
    Data slot = slots(caller)[fields["pos_id"].text()];
    const Data row = caller.world.tables.row("brannock_lair_de", slot["id"].text());
    if (!row || isBusy(caller)) return notAllowed();
    slot.set("end_time", std::floor(caller.now) + row["change_time"].number());
    return Data::map({{"pos", fields["pos_id"]}, {"id", slot["id"]}, {"end_time", slot["end_time"]}});
});

const Action take("Alchemy_Get_Item", [](Caller& caller, const Data& fields) -> Answer {
    const std::string pos = fields["pos_id"].text();
    const Data slot = slots(caller)[pos];
    // A slot whose change was never started has no end_time. It needs its own test, since a
    // missing time would pass as one long gone.
    if (!slot["end_time"] || slot["end_time"].number() > caller.now) return notAllowed();
    const Data items = resultOf(slot["id"].text());
    slots(caller).set(pos, {});
    Goods goods(caller);
    goods.addAll(items);
    return goods.answer(Data::map({{"item_list", items}}));
});

// A change under way is dropped as well, without any result, and this lets the next one start.
const Action remove("Alchemy_Delete_Item", [](Caller& caller, const Data& fields) -> Answer {
    slots(caller).set(fields["pos_id"].text(), {});
    return Data::map({{"pos", fields["pos_id"]}});
});

}  // namespace

}  // namespace localserver
