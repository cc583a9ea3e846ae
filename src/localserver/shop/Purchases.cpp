#include "base/Json.h"
#include "localserver/city/City.h"

namespace localserver {

namespace {

/// Grants a package once for each purchase, whatever the store says. There is no real store to ask.
Answer grant(Caller& caller, const std::string& purchase, const std::string& key, const Data& product) {
    Data state = caller.account->state;
    if (!state["purchases"]) state.set("purchases", Data::map());
    const Data row = caller.world.tables.row("payment_mb", key);
    if (!row || purchase.empty() || state["purchases"].has(purchase)) return Answer::refusal("flag_error");
    state["purchases"].set(purchase, caller.now);

    City city(caller);
    city.earn("D", row["diamond"].number() + row["usual_giving_diamond"].number());
    row["item"].each([&](std::string_view id, const Data& count) { city.earn(std::string(id), count.number()); });
    return Data::map({{"product_id", product}, {"item_list", row["item"]}, {"money", city.money()}});
}

/// The products of Google's store end in the keys of their rows.
const Action google("MobileAction.androidExcPurchase", [](Caller& caller, const Data& fields) -> Answer {
    const Data bought = readJson(fields["purchaseJson"].text()).data["data"];
    const std::string product = bought["productId"].text();
    return grant(caller, bought["orderId"].text(), product.substr(product.rfind('_') + 1), product);
});

const Action apple("MobileAction.ipadExcPurchase", [](Caller& caller, const Data& fields) -> Answer {
    const Data bought = readJson(fields["info"].text()).data;
    return grant(caller, bought["productId"].text(), bought["itemId"].text(), bought["itemId"]);
});

}  // namespace

}  // namespace localserver
