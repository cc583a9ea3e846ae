/*
 * Reads and changes the player's currencies and bag directly in the account's state, and remembers
 * the codes it touched so that the answer can report them. A code is a currency if the account has
 * an entry for it among them, otherwise an item.
 */
#include "localserver/state/Goods.h"

#include "localserver/state/Records.h"

namespace localserver {

Goods::Goods(Caller& caller)
    : money_(caller.account->state["user_info"]["score"]),
      items_(caller.account->state["bagView"]["item_list"]) {}

double Goods::count(const std::string& code) const {
    return (isMoney(code) ? money_ : items_)[code].number();
}

void Goods::add(const std::string& code, double amount) {
    // A currency keeps its entry even at 0, since without it the code would pass for an item.
    const double left = count(code) + amount;
    (isMoney(code) ? money_ : items_).set(code, left > 0 || isMoney(code) ? Data(left) : Data());
    changed_.insert(code);
}

void Goods::addAll(const Data& amounts, double times) {
    for (const auto& [code, amount] : amounts.entries()) add(code, amount.number() * times);
}

bool Goods::pay(const Data& cost, double times) {
    // All prices are checked before any is taken, so a shortage in the last leaves the first
    // untouched.
    for (const auto& [code, amount] : cost.entries())
        if (count(code) < amount.number() * times) return false;
    addAll(cost, -times);
    return true;
}

Data Goods::answer(Data info) const {
    Data money = Data::map(), items = Data::list();
    // An item that is used up is still reported, with a `num` of 0.
    for (const std::string& code : changed_) {
        if (isMoney(code))
            money.set(code, count(code));
        else
            items.append(Data::map({{"itemId", code}, {"num", count(code)}}));
    }
    if (money.size()) info.set("money", money);
    if (items.size()) info.set("syncItem", items);
    return info;
}

Data Goods::answerWithMoney(Data info) const {
    info.set("money", answer()["money"]);
    return info;
}

Data more(const Caller& caller, const char* area) {
    const Data areas = mapAt(caller.account->state, "more");
    return areas.has(area) ? areas[area] : mapAt(areas, area);
}

}  // namespace localserver
