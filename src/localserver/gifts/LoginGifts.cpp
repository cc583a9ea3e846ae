// A newcomer's gifts, one for each day of login, and those for many days or a VIP level. Their records stand
// in the account as the login tells them.

#include "localserver/hero/Heroes.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Records.h"
#include "localserver/vip/Vip.h"

namespace localserver {

namespace {

enum State { notReached, claimable, taken };

bool isReached(Caller& caller, const Data& row) {
    return row["condition_day"].whole() <= caller.account->state["login_days"].whole() ||
           row["condition_vip"].whole() <= Vip(caller).level();
}

/// The client books the items by itself.
const Action takeNovice("FeedAction.getNoobReward", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t day = fields["index"].whole();
    const Data row = caller.world.tables.rows("payment_login_novice")[day];
    const Data novice = caller.account->state["noobView"];
    Data states = mapAt(novice, "state");
    const std::string key = std::to_string(day);
    if (!row || day > novice["login_days"].whole() || states[key].whole() == taken) return notAllowed();
    states.set(key, int(taken));
    Goods goods(caller);
    goods.addAll(row["reward"]);
    return goods.answerWithMoney();
});

/// Here the bag's counts come with the answer, except for soul stones, which the hero's card brings.
const Action takeTotal("FeedAction.getAccuLoginReward", [](Caller& caller, const Data& fields) -> Answer {
    const std::string key = std::to_string(fields["index"].whole());
    const Data row = caller.world.tables.rows("payment_login")[key];
    Data states = caller.account->state["login_days_fn"];
    if (!row || states[key].whole() == taken || !isReached(caller, row)) return notAllowed();
    states.set(key, int(taken));
    Goods goods(caller);
    goods.addAll(row["reward"]);
    Data info = goods.answer();
    const std::string hero = row["giving_hero"].text();
    if (hero.empty()) return info;
    const std::int64_t stones = row["to_ss_num"].whole();
    const Data power = Heroes(caller).gain(hero, stones);
    info.set("h_list", power ? Data::map({{"hero_idu", hero}, {"id", hero}, {"sword", power["sword"]}})
                             : Data::map({{"hero", hero}, {"num", stones}}));
    info.set("lord_sword", power["lord_sword"]);
    return info;
});

/// Counts the days on which the player has logged in, and notes what they have earned him.
void countDays(Caller& caller) {
    Data state = caller.account->state, record = more(caller, "loginGifts");
    Data novice = mapAt(state, "noobView");
    const bool hasDay = record.has("day");
    // Start data that tell of days count the first login among them.
    if (isNewDay(caller, record))
        for (Data days : {state, novice})
            if (hasDay || !days.has("login_days")) days.set("login_days", days["login_days"].whole() + 1);
    Data states = mapAt(state, "login_days_fn");
    for (const auto& [key, row] : caller.world.tables.rows("payment_login").entries())
        if (states[key].whole() != taken)
            states.set(key, int(isReached(caller, row) ? claimable : notReached));
}
const CatchUp beforeLogin{CatchUpOrder::LoginGifts, countDays};

}  // namespace

}  // namespace localserver
