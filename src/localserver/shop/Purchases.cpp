#include "base/Json.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"
#include "localserver/vip/Vip.h"

namespace localserver {

namespace {

const char* tableOf(const std::string& channel) {
    if (channel == "Russia") return "payment_mb_RU";
    return channel == "ZINTTirrel" || channel == "ZINTPasko" ? "payment_mb_PA" : "payment_mb";
}

/// Grants a package once for each purchase, whatever the store says. There is no real store to ask. A buyer
/// who has missed the answer and asks again gets a success with the totals alone, so that the store can let
/// go of it.
Answer grant(Caller& caller, const std::string& purchase, const std::string& key, const Data& product) {
    Data& world = shared(caller);
    if (!world["buyers"]) world.set("buyers", Data::map());
    const Data row = caller.world.tables.row(tableOf(caller.account->channel), key);
    const Data buyer = world["buyers"][purchase];
    if (!row || purchase.empty() || (buyer && buyer.text() != caller.account->token))
        return Answer::refusal("flag_error");
    world["buyers"].set(purchase, caller.account->token);

    const int times = buyer ? 0 : 1;
    Goods goods(caller);
    goods.add("D", (row["diamond"].number() + row["usual_giving_diamond"].number()) * times);
    goods.addAll(row["item"], times);
    Data info = goods.answer(Data::map({{"product_id", product}}));
    if (!buyer) {
        info.set("item_list", row["item"]);
        countDeed(caller, deed::diamondsBought, row["diamond"].whole());
        Vip vip(caller);
        vip.countPurchase(row["diamond"].whole());
        vip.standing(info);
        giveBoxes(caller, row);
    }
    return info;
}

/// The products of Google's store end in the keys of their rows.
const Action google("MobileAction.androidExcPurchase", [](Caller& caller, const Data& fields) -> Answer {
    const Data bought = readJson(fields["purchaseJson"].text()).data["data"];
    const std::string product = bought["productId"].text();
    Answer answer = grant(caller, bought["orderId"].text(), product.substr(product.rfind('_') + 1), product);
    // These clients add the list to the bag: with the totals beside it the items would count twice.
    if (answer.info.has("item_list")) answer.info.set("syncItem", {});
    return answer;
});

const Action apple("MobileAction.ipadExcPurchase", [](Caller& caller, const Data& fields) -> Answer {
    const Data bought = readJson(fields["info"].text()).data;
    return grant(caller, bought["productId"].text(), bought["itemId"].text(), bought["itemId"]);
});

}  // namespace

}  // namespace localserver
