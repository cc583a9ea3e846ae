// Experience that the altar gathers for heroes.

#include "localserver/city/City.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/hero/Heroes.h"
#include "localserver/vip/Vip.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// "stored" is what it holds now. A pool that nobody has looked at yet is full.
Data pool(Caller& caller) {
    constexpr const char* altar = "B16";
    const City city(caller);
    const Data effect = city.row(altar, city.levelOf(altar))["effect"];
    Data pool = more(caller, "expPool");
    // The bonuses are added to each other, not multiplied: 0.2 from the privilege and 0.1 from the
    // guild make 1.3. At a speed of 2, 100 seconds then gather 260, as far as the altar's limit
    // allows.
    const double faster =
        1 + Vip(caller).privilege("add_exp_speed") + guildEffect(caller, GuildEffect::HeroExp);
    const double gathered = effect["add_exp_speed"].number() * faster * (city.now() - pool["time"].number());
    pool.set("stored",
             std::floor(std::min(effect["exp_limit"].number(), pool["stored"].number() + gathered)));
    // The time moves on together with the amount. If it stayed behind, the next call would count
    // the same seconds again.
    pool.set("time", city.now());
    return pool;
}

const Action view("BuildingAction.expPoolView", [](Caller& caller, const Data&) -> Answer {
    Data heroes = Data::map();
    for (const auto& [id, hero] : caller.account->state["heroView"]["had"].entries())
        heroes.set(id, Data::map({{"hero_idu", id}, {"lv", hero["lv"]}, {"exp", hero["exp"]}}));
    return Data::map({{"produce", pool(caller)["stored"]}, {"hero_list", heroes}});
});

const Action use("BuildingAction.expPoolUse", [](Caller& caller, const Data& fields) -> Answer {
    const Heroes heroes(caller);
    const Data hero = heroes.find(fields["hero_idu"].text());
    const std::int64_t amount = countOf(fields["cost"]);
    // Bringing the pool up to date first lets the player spend what has gathered since the last
    // look.
    Data stored = pool(caller);
    const std::int64_t left = stored["stored"].whole() - amount;
    // A hero who has reached the lord's level gets nothing more, and the pool is left untouched by
    // a refusal.
    if (!hero || amount == 0 || left < 0 || hero["lv"].whole() >= caller.account->state["lord"]["lv"].whole())
        return notAllowed();
    stored.set("stored", left);
    heroes.gainExp(hero, amount);
    return heroes.answerWithPower(hero, Data::map({{"left", left}}));
});

}  // namespace

}  // namespace localserver
