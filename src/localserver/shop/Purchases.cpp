#include "localserver/shop/Purchases.h"

#include "base/Json.h"
#include "localserver/activity/PaymentRank.h"
#include "localserver/activity/Welfare.h"
#include "localserver/cityfunctions/Ship.h"
#include "localserver/gifts/PaymentGifts.h"
#include "localserver/gifts/Sales.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Day.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"
#include "localserver/vip/Vip.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// Purchases of such a package are forgotten after so many days; 0 is never.
std::int64_t periodOf(const std::string& type) {
    if (type == "daily") return 1;
    return type == "month" ? 30 : 0;
}

/// What a player has bought for real money, and until when he is offered what isn't always for sale.
class Packages {
public:
    explicit Packages(const Caller& caller) : caller_(caller), record_(more(caller, "packages")) {}

    /// How often the player has bought it in the present period.
    std::int64_t countOf(const std::string& key, const std::string& type) const {
        const Data bought = mapAt(record_, "bought")[key];
        const std::int64_t period = periodOf(type);
        const bool isOver = period > 0 && dayOf(caller_.now) >= bought["day"].whole() + period;
        return isOver ? 0 : bought["count"].whole();
    }
    void countPurchase(const std::string& key, const std::string& type) {
        const std::int64_t count = countOf(key, type);
        const Data day = count > 0 ? record_["bought"][key]["day"] : Data(dayOf(caller_.now));
        mapAt(record_, "bought").set(key, Data::map({{"count", count + 1}, {"day", day}}));
    }

    /// Seconds, or nothing for what is always offered. The time begins when the player first sees the offer.
    Data timeLeft(const std::string& key, const Data& row) {
        if (row["type"].text() == "daily") return secondsLeftToday(caller_);
        if (!row.has("duration_time") || row["type"].text() == "month") return {};
        Data ends = mapAt(record_, "ends");
        if (!ends.has(key)) ends.set(key, std::floor(caller_.now) + row["duration_time"].number());
        return ends[key].number() - std::floor(caller_.now);
    }
    /// Flash sales and chests have windows of their own, and the ship sells its packages itself.
    bool isOffered(const std::string& key, const Data& row) {
        const std::string type = row["type"].text();
        if (type == "flash" || type == "random" || type == "ship") return false;
        if (row["limit"].truth() && countOf(key, type) > 0) return false;
        const Data left = timeLeft(key, row);
        return !left || left.number() > 0;
    }

private:
    const Caller& caller_;
    Data record_;
};

/// What is for sale now, for both screens: diamonds under "normal", all else under "special".
Data offersFor(Caller& caller) {
    Packages packages(caller);
    Data offers = Data::map({{"normal", Data::map()}, {"special", Data::map()}});
    for (const auto& [key, row] : packagesFor(caller).entries()) {
        if (!packages.isOffered(key, row)) continue;
        const std::string type = row["type"].text();
        offers[type == "payment" ? "normal" : "special"].set(
            key,
            Data::map({{"count", packages.countOf(key, type)}, {"last_time", packages.timeLeft(key, row)}}));
    }
    return offers;
}

const Action topUp("ShopAction.buyDiamondView",
                   [](Caller& caller, const Data&) -> Answer { return offersFor(caller); });

/// The payment screen has one remaining time for all packages that are sold for a while, and no mark for an
/// offer of the day that has been bought.
const Action payment("Payment_View_Data", [](Caller& caller, const Data&) -> Answer {
    const Data offers = offersFor(caller);
    Data activity = Data::list();
    double left = 0;
    for (const auto& [key, offer] : offers["special"].entries()) {
        const Data row = packagesFor(caller)[key];
        if (row["type"].text() == "daily" && offer["count"].whole() > 0) continue;
        activity.append(Data::map({{"id", key}}));
        if (row.has("duration_time")) left = std::max(left, offer["last_time"].number());
    }
    return Data::map({{"activity", activity}, {"normal", offers["normal"]}, {"last_time", left}});
});

/// Gives what the package holds and returns the items among it. Those of a month card come day by day.
Data bookPackage(const Caller& caller, Goods& goods, const std::string& key, const Data& row) {
    Packages packages(caller);
    const std::string type = row["type"].text();
    const bool hasBonus = packages.countOf(key, type) < row["buy_activity_num"].whole();
    const Data usual = row["usual_giving_diamond"];
    const Data bonus =
        hasBonus && row.has("activity_giving_diamond") ? row["activity_giving_diamond"] : usual;
    Data items = type == "month" ? Data::map() : row["item"].clone();
    goods.add("D", row["diamond"].number() + bonus.number());
    goods.addAll(items);
    if (items.has("D")) items.set("D", {});  // the answer has the total
    packages.countPurchase(key, type);
    // The gift for the first purchase waits from now on.
    Data state = caller.account->state;
    if (!state.has("first_pay_gift")) state.set("first_pay_gift", 0);
    return items;
}

/// Grants a package once for each purchase, whatever the store says. There is no real store to ask. A buyer
/// who has missed the answer and asks again gets a success with the totals alone, so that the store can let
/// go of it.
Answer grant(Caller& caller, const std::string& purchase, const std::string& key, const Data& product) {
    Data& world = shared(caller);
    if (!world["buyers"]) world.set("buyers", Data::map());
    const Data row = packagesFor(caller)[key];
    const Data buyer = world["buyers"][purchase];
    if (!row || purchase.empty() || (buyer && buyer.text() != caller.account->token))
        return Answer::refusal("flag_error");
    world["buyers"].set(purchase, caller.account->token);

    Goods goods(caller);
    const Data told = Data::map({{"product_id", product}});
    if (buyer) {
        goods.add("D", 0);
        goods.addAll(row["item"], 0);
        return goods.answer(told);
    }
    const Data items = bookPackage(caller, goods, key, row);
    Data info = goods.answer(told);
    info.set("item_list", items);
    // These begin their periods when they are first asked, and this purchase may belong to a new one.
    paymentRankOf(caller);
    weekPaymentOf(caller);
    countDeed(caller, deed::diamondsBought, row["diamond"].whole());
    Vip vip(caller);
    vip.countPurchase(row["diamond"].whole());
    vip.standing(info);
    giveBoxes(caller, row);
    extendMonthCard(caller, key, row);
    noteSale(caller, key, row);
    if (row["type"].text() == "ship") sellShipPackage(caller, key);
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

Data packagesFor(const Caller& caller) {
    const std::string& channel = caller.account->channel;
    const bool isPartner = channel == "ZINTTirrel" || channel == "ZINTPasko";
    return caller.world.tables.rows(isPartner ? "payment_mb_PA" : "payment_mb");
}

}  // namespace localserver
