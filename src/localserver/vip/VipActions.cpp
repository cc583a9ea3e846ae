/*
 * Answers the client's requests about VIP: time left, gifts, super-VIP rewards, items that add
 * time or points, and the lottery. `Vip` decides what is due and keeps the record, while `Goods`
 * books what is paid or won and builds the answers that carry money. Each request that pays or
 * gives something checks first, and a refusal comes before anything is given.
 */
#include "localserver/items/Items.h"
#include "localserver/items/Prices.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Chance.h"
#include "localserver/state/StartData.h"
#include "localserver/vip/Vip.h"

namespace localserver {

namespace {

// `prepareLogin` compares days, so a further login on the same day adds no points.
const CatchUp beforeLogin{CatchUpOrder::Vip, [](Caller& caller) { Vip(caller).prepareLogin(); }};
const LoginPart part([](Caller& caller, Data info) {
    info.set("vipView", Data::map({{"vip_time", Vip(caller).standing()["vip_time"]}}));
});

const Action timeLeft("FeedAction.vipView", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"vip_time", Vip(caller).standing()["vip_time"]}});
});

const Action superVip("FeedAction.svipView",
                      [](Caller& caller, const Data&) -> Answer { return Vip(caller).superVip(); });

const Action gifts("FeedAction.vipLevelGiftView", [](Caller& caller, const Data&) -> Answer {
    const Vip vip(caller);
    // `last_lotteryNum` carries the draws still left, the count that `draw` lowers.
    return Data::map({{"list", vip.gifts()}, {"last_lotteryNum", vip.record["draws"].whole()}});
});

/// The client adds the items to the bag.
Answer give(Caller& caller, const char* name, const Data& items) {
    // `takeGift` and `takeSuperReward` return nothing when the claim is refused. When they return
    // items, they have already marked them as taken, so these must be booked here.
    if (!items) return notAllowed();
    Goods goods(caller);
    goods.addAll(items);
    return goods.answerWithMoney(Data::map({{name, items}}));
}

const Action takeGift("FeedAction.getVipGift", [](Caller& caller, const Data& fields) -> Answer {
    return give(caller, "item_list", Vip(caller).takeGift(fields["index"].text()));
});

const Action takeReward("FeedAction.getSvipReward", [](Caller& caller, const Data& fields) -> Answer {
    return give(caller, "reward_list", Vip(caller).takeSuperReward(fields["index"].text()));
});

/// Uses items from the bag, or buys and uses them at once. The client takes them out of the bag.
template <class Add>
Answer useItems(Caller& caller, const Data& fields, const char* effect, Add add) {
    const std::string item = fields["item_id"].text();
    const std::int64_t count = countOf(fields["num"]);
    // An item with an effect of 3600 used 3 times gains 10800. An item without this effect gains 0
    // and is refused below, before it is paid for.
    const double gain = itemRow(caller, item)["effect"][effect].number() * double(count);
    if (gain <= 0) return notAllowed();
    const bool buys = fields["type"].whole() == 1;
    const double price = buys ? priceOf(caller, item, count) : 0;
    // Without this check an item that has no price could be had for nothing.
    if (buys && price <= 0) return notAllowed();
    Goods goods(caller);
    // The price or the items themselves go first; if the player lacks them, VIP stays as it was.
    if (!goods.pay(buys ? Data::map({{"D", price}}) : Data::map({{item, count}}))) return tooPoor();
    Vip vip(caller);
    add(vip, gain);
    // Taken after `add`, so the client sees the new level, points and time.
    return goods.answerWithMoney(vip.standing());
}

const Action addTime("FeedAction.activateVip", [](Caller& caller, const Data& fields) -> Answer {
    return useItems(caller, fields, "vip_time", [](Vip& vip, double seconds) { vip.addTime(seconds); });
});

const Action addPoints("FeedAction.addVipPoint", [](Caller& caller, const Data& fields) -> Answer {
    // The gain is a `double`, and its fraction is cut off, since points are whole. They can raise
    // the level, which adds time as well.
    return useItems(caller, fields, "vip_score",
                    [](Vip& vip, double points) { vip.addScore(static_cast<std::int64_t>(points)); });
});

// --- The lottery

Data prizes(Caller& caller, const Data& fields) {
    // Each type has its own set of prizes in the shared data; an unknown type yields nothing,
    // which both actions below refuse.
    return shared(caller)["vipLottery"][fields["type"].text()];
}

const Action showPrizes("FeedAction.vipLotteryView", [](Caller& caller, const Data& fields) -> Answer {
    const Data all = prizes(caller, fields);
    // The client gets a copy, so that the answer can't change the shared prizes.
    return all ? Answer(all.clone()) : notAllowed();
});

const Action draw("FeedAction.vipLottery", [](Caller& caller, const Data& fields) -> Answer {
    Vip vip(caller);
    const std::int64_t draws = vip.record["draws"].whole();
    const Data all = prizes(caller, fields);
    // Both are checked before the count goes down, so an unknown type costs no draw.
    if (draws < 1 || !all) return notAllowed();
    vip.record.set("draws", draws - 1);
    // One prize comes from each draw, and a prize with a greater weight comes up more often. The
    // set isn't changed here, so the same prize can be won again.
    const Data prize = drawByWeight(caller, all);
    Goods goods(caller);
    goods.add(prize["item_id"].text(), prize["item_num"].number());
    return goods.answer(
        Data::map({{"item_list", Data::map({{prize["item_id"].text(), prize["item_num"]}})}}));
});

}  // namespace

}  // namespace localserver
