/*
 * Keeps the merchant ship's offer in the player's "ship" record and serves the requests about it.
 * No timer renews the offer: the actions reach it through shipOf, which first draws a new one if
 * the old one's time is over. What they then set lands in the player's record, since copies of
 * Data share their contents. Goods are paid for here; packages are marked from outside through
 * sellShipPackage.
 */
#include "localserver/cityfunctions/Ship.h"

#include "localserver/shop/Purchases.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <cmath>
#include <string>
#include <vector>

namespace localserver {

namespace {

constexpr double stay = 4 * 3600;
constexpr std::size_t ordinaryGoods = 3, packages = 1;

enum State { Offered = 1, Bought = 2, Locked = 3 };

/// Locked goods stay; the others make room for some that were not there before.
Data renewed(Caller& caller, const Data& before, std::vector<std::string> all, std::size_t count) {
    Data goods = Data::map();
    // Bought and merely offered goods are dropped here. With one of three locked, the loop below
    // draws two.
    for (const auto& [id, state] : before.entries())
        if (state.whole() == Locked) goods.set(id, state);
    // What was just aboard can't be drawn again at once. When too few others are left, the offer
    // stays shorter than `count`.
    std::erase_if(all, [&](const std::string& id) { return before.has(id); });
    while (goods.size() < count && !all.empty()) {
        const auto drawn = all.begin() + std::ptrdiff_t(chance(caller) * double(all.size()));
        goods.set(*drawn, int(Offered));
        all.erase(drawn);
    }
    return goods;
}

Answer change(Caller& caller, const Data& fields, State from, State to) {
    const std::string id = fields["id"].text();
    const Data ship = shipOf(caller);
    for (Data goods : {ship["normal"], ship["special"]})
        if (goods[id].whole() == from) {
            goods.set(id, int(to));
            return Data::map();
        }
    return notAllowed();
}

const Action view("Ship_View_Data",
                  [](Caller& caller, const Data&) -> Answer { return shipOf(caller).clone(); });
const Action lock("Ship_Item_Lock",
                  [](Caller& caller, const Data& fields) { return change(caller, fields, Offered, Locked); });
const Action unlock("Ship_Item_Unlock", [](Caller& caller, const Data& fields) {
    return change(caller, fields, Locked, Offered);
});

const Action buy("Ship_Buy_Item", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["id"].text();
    const Data row = caller.world.tables.row("brannock_boat", id);
    Data offered = shipOf(caller)["normal"];
    // A locked good can be bought too. A bought one stays listed until the next renewal, which
    // keeps it from being sold twice.
    if (!row || !offered.has(id) || offered[id].whole() == Bought) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["consume"])) return tooPoor();
    goods.addAll(row["exchange"]);
    offered.set(id, int(Bought));
    return goods.answer();
});

}  // namespace

Data shipOf(Caller& caller) {
    Data ship = more(caller, "ship");
    if (ship["endTime"].number() > caller.now) return ship;
    std::vector<std::string> goods, offers;
    for (const auto& [id, row] : caller.world.tables.rows("brannock_boat").entries()) goods.push_back(id);
    for (const auto& [id, row] : packagesFor(caller).entries())
        if (row["type"].text() == "ship") offers.push_back(id);
    ship.set("normal", renewed(caller, ship["normal"], goods, ordinaryGoods));
    ship.set("special", renewed(caller, ship["special"], offers, packages));
    // Counts from this request, not from the old end, so a long absence leads to one renewal and a
    // full stay.
    ship.set("endTime", std::floor(caller.now) + stay);
    return ship;
}

void sellShipPackage(Caller& caller, const std::string& package) {
    // shipOf may renew the offer first; a package that is then no longer aboard is passed over.
    if (Data offered = shipOf(caller)["special"]; offered.has(package)) offered.set(package, int(Bought));
}

}  // namespace localserver
