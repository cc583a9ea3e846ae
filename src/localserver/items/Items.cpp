/*
 * Looks up items in the table and takes them from the bag, with diamonds for the missing ones
 * where that is allowed. `spend` does the taking, also for `spendAtGate`, which wraps it for
 * commands without an answer and pushes the new count or the reason instead.
 */
#include "localserver/items/Items.h"

#include "localserver/world/Gate.h"

#include <algorithm>

namespace localserver {

Data itemRow(Caller& caller, const std::string& item) { return caller.world.tables.row("item", item); }

ItemKind kindOf(Caller& caller, const std::string& item) {
    return static_cast<ItemKind>(itemRow(caller, item)["type"].whole());
}

double firstEffect(Caller& caller, const std::string& item) {
    const std::vector<Data> effects = itemRow(caller, item)["effect"].values();
    return effects.empty() ? 0 : effects.front().number();
}

std::optional<Answer> spend(Caller& caller, Goods& goods, const std::string& item, std::int64_t count,
                            Lacking lacking) {
    if (count < 1) return notAllowed();
    // Of 5 wanted with 3 in the bag, 3 are taken and 2 paid in diamonds. The diamonds go first, so
    // when they fall short the bag is still whole.
    const double taken = std::min(double(count), goods.count(item)), missing = double(count) - taken;
    if (missing > 0) {
        const double price = caller.world.tables.row("item_sell", item)["D_purchase"].number();
        if (lacking == Lacking::Refused || price <= 0) return tooFewItems();
        if (!goods.pay(Data::map({{"D", price}}), missing)) return tooFewDiamonds();
    }
    if (taken > 0) goods.add(item, -taken);
    return {};
}

bool spendAtGate(Caller& caller, const std::string& item) {
    Goods goods(caller);
    // Chosen before spending: for a single item either the item or the diamonds change, not both,
    // so one entry tells it all.
    const std::string paidIn = goods.count(item) >= 1 ? item : "D";
    const double before = goods.count(paidIn);
    if (spend(caller, goods, item, 1, Lacking::Bought)) {
        refuseAtGate(caller, "You have neither the item for it nor enough diamonds.");
        return false;
    }
    const double left = goods.count(paidIn);
    const Data change = Data::map({{"itemId", paidIn}, {"num", left}, {"diff", left - before}});
    caller.push("Ack_Item_Num", Data::map({{"resItem", Data::list({change})}}));
    return true;
}

}  // namespace localserver
