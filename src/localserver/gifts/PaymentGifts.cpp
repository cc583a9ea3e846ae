// What buying diamonds brings besides: once for the first purchase, and each week for their number. The
// client books the items by itself.

#include "localserver/gifts/PaymentGifts.h"

#include "localserver/hero/Heroes.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

namespace localserver {

namespace {

constexpr std::int64_t weekDays = 7;
constexpr const char* weekGifts = "1";  ///< of `period_payment2`
// Stored as numbers in the account's `first_pay_gift`, so the order must stay: waiting is 0 and
// received is 1.
enum FirstPay { waiting, received };

const Action takeFirst("FeedAction.getFirstPayReward", [](Caller& caller, const Data&) -> Answer {
    Data state = caller.account->state;
    // Anything but waiting is refused, and the mark is set before the goods are given, so a second
    // request gets nothing.
    if (state["first_pay_gift"].asWhole() != waiting) return notAllowed();
    state.set("first_pay_gift", int(received));
    const Data gift = caller.world.tables.rows("payment_first_giving")[1];
    Heroes heroes(caller);
    // The order of the table's `reward` matters: its first entry is the hero, gained with
    // `to_ss_num` instead of the entry's own count, and the entries after it are plain goods.
    Data power;
    bool isHero = true;
    for (const auto& [code, count] : gift["reward"].entries()) {
        if (isHero)
            power = heroes.gain(code, gift["to_ss_num"].whole());
        else
            heroes.goods.add(code, count.number());
        isHero = false;
    }
    // `to_soul` is 1 when `gain` brought no power back. The two sword fields are then read from an
    // empty value.
    Data info = Data::map({{"to_soul", power ? 0 : 1}});
    for (const char* field : {"sword", "lord_sword"}) info.set(field, power[field]);
    return heroes.answer(info);
});

const Action viewWeek("FeedAction.viewWeekAccumulated",
                      [](Caller& caller, const Data&) -> Answer { return weekPaymentOf(caller); });
const LoginPart part([](Caller& caller, Data info) { info.set("week_accumulated", weekPaymentOf(caller)); });

const Action takeWeek("FeedAction.getWeekAccumulated", [](Caller& caller, const Data& fields) -> Answer {
    // Must come first: in a new week this call empties the list of taken gifts, which is checked
    // below.
    const Data week = weekPaymentOf(caller);
    const std::int64_t number = fields["index"].whole(), svip = week["svip"].whole();
    const Data row = caller.world.tables.row("period_payment2", weekGifts)[number];
    // Both ends of the super-VIP range count as inside. A number without a row is never offered,
    // so it is refused.
    const bool isOffered =
        row && row["need_svip_lv_min"].whole() <= svip && svip <= row["need_svip_lv_max"].whole();
    const bool isReached = week["total_buy"].whole() >= row["diamond_prcie"].whole() &&
                           caller.account->state["lord"]["lv"].whole() >= row["need_lord_lv"].whole();
    const std::string key = std::to_string(number);
    if (!isOffered || !isReached || week["list"].has(key)) return notAllowed();
    constexpr int taken = 2;
    // The next `weekPaymentOf` shows this mark in its `list`, and a repeated claim is refused
    // because the key is there, whatever its value.
    mapAt(more(caller, "weekPayment"), "taken").set(key, taken);
    Goods goods(caller);
    goods.addAll(row["reward"]);
    return goods.answerWithMoney(Data::map({{"item_list", row["reward"].clone()}}));
});

}  // namespace

Data weekPaymentOf(Caller& caller) {
    // Whole division groups the days by sevens: days 19999 to 20005 all give week 2857, and day
    // 20006 begins the next one.
    const std::int64_t week = dayOf(caller.now) / weekDays, bought = deedsEver(caller, deed::diamondsBought);
    Data record = more(caller, "weekPayment");
    // Without a noted week the default equals the current one, so nothing is reset. In another
    // week the total so far becomes the new base: with `from` at 500 and 800 bought ever,
    // `total_buy` is 300.
    if (record["week"].whole(week) != week) {
        record.set("from", bought);
        record.set("taken", {});
    }
    record.set("week", week);
    // `last_time` counts the seconds to the start of the next group of seven days. The list is a
    // clone, so changing the answer leaves the record alone.
    return Data::map({{"activity_key", weekGifts},
                      {"svip", caller.account->state["svip_lv"].whole()},
                      {"total_buy", bought - record["from"].whole()},
                      {"last_time", double(startOfDay((week + 1) * weekDays)) - caller.now},
                      {"list", mapAt(record, "taken").clone()}});
}

}  // namespace localserver
