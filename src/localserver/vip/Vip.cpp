/*
 * Keeps a player's VIP points, level and running time, and what these earn him. Points flow
 * through `addScore`, which raises the level, and each level gained feeds `addTime` and opens a
 * gift; purchases and the day's first login enter by the same two methods. The super-VIP level
 * grows apart from this, from the diamonds paid for. All of it is written straight into the
 * account's state, so a `Vip` can be made anew for each request.
 */
#include "localserver/vip/Vip.h"

#include "localserver/buffs/LastingBuffs.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr double day = 86400;
// The client gets these numbers as `fn`, so their order matters: 0, 1, 2.
enum GiftState { notReached, ready, taken };

}  // namespace

Vip::Vip(Caller& caller)
    : record(more(caller, "vip")), caller_(caller), player_(caller.account->state["user_info"]) {}

/// The first row is that of level 0.
Data Vip::row(std::int64_t level) const {
    // Level 3 is therefore read from row "4"; the super-VIP and buff tables are read by the level
    // itself.
    return caller_.world.tables.row("payment_vip_effect", std::to_string(level + 1));
}
Data Vip::superRow(std::int64_t level) const {
    return caller_.world.tables.row("payment_svip", std::to_string(level));
}

bool Vip::isRunning() const { return vipEndOf(*caller_.account) > caller_.now; }

double Vip::privilege(const char* name) const {
    const Data held = row(isRunning() ? level() : 0);
    // A value under "vip_effect" goes before one of the same name under "effect", which is the
    // fallback.
    return held["vip_effect"][name].number(held["effect"][name].number());
}
double Vip::lastingPrivilege(const char* name) const { return row(level())["effect"][name].number(); }

Boost Vip::boost() const {
    Data shares = Data::map();
    addEffects(shares, caller_.world.tables.row("payment_vip_buff", std::to_string(level())));
    return {shares, record["since"].number(), vipEndOf(*caller_.account)};
}

// One gain can pass several levels. If the next two need 100 and 300 points, a rise from 0 to 350
// takes both, and each gives its own time and gift. The loop ends at the last level, where no next
// row exists.
void Vip::addScore(std::int64_t points) {
    player_.set("vip_score", player_["vip_score"].whole() + points);
    for (Data next = row(level() + 1); next && next["need_score"].whole() <= player_["vip_score"].whole();
         next = row(level() + 1)) {
        player_.set("vip_lv", level() + 1);
        addTime(next["giving_time"].number());
        // A gift without a duration gets an empty record, which `gift` reads as one that doesn't
        // run out.
        const auto lasts = next["gift_duration_time"].asNumber();
        mapAt(record, "gifts")
            .set(std::to_string(level()),
                 lasts ? Data::map({{"end", std::floor(caller_.now + *lasts)}}) : Data::map());
    }
}

void Vip::addTime(double seconds) {
    // This must come before the new end is set, because `isRunning` reads that end. An extension
    // keeps the old `since`.
    if (!isRunning()) record.set("since", std::floor(caller_.now));
    // Time is added to what is left: with an end of 1000 at time 400, a day leads to 87400. After
    // an end of 100 it counts from 400.
    const double from = std::max(vipEndOf(*caller_.account), std::floor(caller_.now));
    mapAt(caller_.account->state, "vipView").set("vip_end", from + seconds);
}

void Vip::countPurchase(std::int64_t diamonds) {
    addScore(diamonds);
    addTime(day);
    record.set("paid", record["paid"].whole() + diamonds);
    // The search starts at the present level, so the super-VIP level never falls here, and a large
    // payment can climb several.
    std::int64_t reached = superLevel();
    while (superRow(reached + 1) && superRow(reached + 1)["D_payment"].whole() <= record["paid"].whole())
        ++reached;
    caller_.account->state.set("svip_lv", reached);
}

Data Vip::standing(Data info) const {
    info.set("vip_lv", player_["vip_lv"]);
    info.set("vip_score", player_["vip_score"]);
    // Rounded up, so 9.6 seconds left are told as 10, and 0 comes only when VIP has ended.
    info.set("vip_time", std::max(0.0, std::ceil(vipEndOf(*caller_.account) - caller_.now)));
    info.set("time_buff", timeBuffs(caller_));
    return info;
}

void Vip::prepareLogin() {
    // Without a stored day, today stands in for it, so the first call gives no points.
    const std::int64_t today = dayOf(caller_.now), last = record["day"].whole(today);
    record.set("day", today);
    if (last != today) {
        // Login on day 11 after day 10 turns a run of 3 into 4, which pays `login_score` plus 3
        // times `continue_score`. After a missed day the run is 1 again and pays `login_score`
        // alone.
        const std::int64_t inARow = last == today - 1 ? player_["vip_login"].whole() + 1 : 1;
        player_.set("vip_login", inARow);
        const Data held = row(level());
        addScore(held["login_score"].whole() + held["continue_score"].whole() * (inARow - 1));
        if (superLevel() > 0) addTime(superRow(superLevel())["vip_time"].number());
    }
    // Read again, since the points above may have raised the level. This foretells tomorrow's
    // points if the run goes on.
    const Data held = row(level());
    player_.set("vip_next_score",
                held["login_score"].whole() + held["continue_score"].whole() * player_["vip_login"].whole());
}

// --- Gifts and rewards

/// As the client reads it.
Data Vip::gift(std::int64_t level) const {
    const Data kept = record["gifts"][std::to_string(level)];
    if (level > this->level()) return Data::map({{"fn", notReached}});
    if (kept["taken"]) return Data::map({{"fn", taken}, {"last_time", 0}});
    if (!kept["end"]) return Data::map({{"fn", ready}});
    const double left = std::max(0.0, std::ceil(kept["end"].number() - caller_.now));
    // A gift whose time is up looks to the client like one not reached yet.
    return Data::map({{"fn", left > 0 ? ready : notReached}, {"last_time", left}});
}

Data Vip::gifts() const {
    Data list = Data::map();
    for (std::int64_t level = 1; row(level); ++level) list.set(std::to_string(level), gift(level));
    return list;
}

Data Vip::takeGift(const std::string& level) {
    const std::int64_t number = Data(level).whole();
    // The list shows a gift as ready even while VIP rests, but taking it needs running VIP.
    if (number < 1 || !isRunning() || gift(number)["fn"].whole() != ready) return {};
    mapAt(mapAt(record, "gifts"), std::to_string(number)).set("taken", 1);
    return row(number)["item"];
}

Data Vip::superVip() const {
    // The rewards are copied, so the answer doesn't share the account's own map.
    return Data::map({{"svip_lv", superLevel()},
                      {"diamond_charge", record["paid"].whole()},
                      {"reward_state", mapAt(record, "rewards").clone()}});
}

Data Vip::takeSuperReward(const std::string& level) {
    const std::int64_t number = Data(level).whole();
    Data rewards = mapAt(record, "rewards");
    if (number < 1 || number > superLevel() || rewards[number]) return {};
    rewards.set(std::to_string(number), taken);
    return superRow(number)["reward"];
}

}  // namespace localserver
