#include "localserver/items/Prices.h"
#include "localserver/lord/Lord.h"

namespace localserver {

namespace {

const Action reflash("LordAction.reflashLordStamina", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"stamina", Lord(caller).record["power"]}});
});

/// How many of the potion his VIP level lets him buy in a day; that of level 0 while VIP rests.
std::int64_t dailyLimit(Caller& caller, const std::string& item) {
    const Data state = caller.account->state;
    const std::int64_t vip =
        state["vipView"]["vip_time"].number() > 0 ? state["user_info"]["vip_lv"].whole() : 0;
    for (const Data& row : caller.world.tables.rows("lord_power_price").values())
        if (row["need_vip_lv"].whole() == vip) return row["item_price"][item]["num"].whole();
    return 0;
}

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
    if (lord.record["power"].number() + gain > limits["power_max"].number())
        return Answer::refusal("lord_staminaFull");
    if (today["p_i_l"].number() > limits["power_item"].number() ||
        (buys && bought[item].whole() + count > dailyLimit(caller, item)))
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
