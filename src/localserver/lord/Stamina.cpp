/*
 * Tells the lord's stamina and raises it by potions, which come from the bag or are bought with
 * diamonds on the spot. A drink passes its checks first, then pays, and changes the stamina and
 * the day's counts last, so a refusal leaves them as they were.
 */
#include "localserver/items/Prices.h"
#include "localserver/lord/Lord.h"
#include "localserver/vip/Vip.h"

namespace localserver {

namespace {

const Action reflash("LordAction.reflashLordStamina", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"stamina", Lord(caller).record["power"]}});
});
const Idle watched("LordAction.reflashLordStamina");

/// Type 0 takes the potions from the bag, 1 buys them.
const Action drink("LordAction.addLordStamina", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string item = fields["item_id"].text();
    const std::int64_t count = countOf(fields["item_num"]);
    const double gain = lord.row("item", item)["effect"]["P"].number() * double(count);
    if (count < 1 || gain <= 0) return notAllowed();

    const bool buys = fields["type"].whole() == 1;
    const Data limits = lord.row("lord_power", "PW");
    Data bought = boughtToday(caller), today = caller.account->state["user_info"];
    // The whole gain must fit: with 90 of at most 100, a potion of 20 is refused and not cut to
    // 10.
    if (lord.record["power"].number() + gain > limits["power_max"].number())
        return Answer::refusal("lord_staminaFull");
    // Purchases are limited per potion, this order included: with 3 bought today and a privilege
    // of 5, 2 more pass and 3 do not.
    if (today["p_i_l"].number() > limits["power_item"].number() ||
        (buys && double(bought[item].whole() + count) > Vip(caller).privilege("power_time")))
        return Answer::refusal("lord_staminaUsedUp");
    if (!lord.goods.pay(buys ? Data::map({{"D", priceOf(caller, item, count)}}) : Data::map({{item, count}})))
        return tooPoor();

    lord.record.set("power", lord.record["power"].number() + gain);
    today.set("p_i_l", today["p_i_l"].number() + gain);
    if (buys) countPotions(caller, item, count);
    return lord.goods.answerWithMoney(Data::map({{"stamina", lord.record["power"]}}));
});

}  // namespace

}  // namespace localserver
