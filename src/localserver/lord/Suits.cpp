/*
 * Keeps the lord's suits, whose parts and whole rise by stars and give buffs. A part is raised for
 * items, one star ahead of its suit at most; once the suit's parts are there, the suit follows
 * without a price. Both steps work out the buffs before and after the change and answer with the
 * two. The login's late data is put together here too, from the suits and from other areas of the
 * game.
 */
#include "localserver/buffs/Boosts.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/cityfunctions/Ship.h"
#include "localserver/gifts/ServerStart.h"
#include "localserver/login/Binding.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/task/DailyTasks.h"

#include <algorithm>

namespace localserver {

namespace {

Data suits(const Caller& caller) { return more(caller, "suits"); }

/// Stars count from 1: what a suit or a part gives at star 0 is nothing.
Data buffsOf(Caller& caller) {
    // Adds up into a new map, so a result taken before a change keeps its old values after it.
    Tables& tables = caller.world.tables;
    Data shares = Data::map();
    for (const auto& [id, suit] : suits(caller).entries()) {
        addEffects(shares, tables.row("lord_suit_star", id)[suit["star"].whole()]);
        for (const auto& [part, star] : suit["part"].entries())
            addEffects(shares, tables.row("lord_suit_part_advance", part)[star.whole()]);
    }
    return shares;
}

/// What a login brings besides the basic info.
const Action late("Suit_Login_Data", [](Caller& caller, const Data&) -> Answer {
    // A copy, as the sections added below are made for this answer and must not be stored with the
    // account.
    Data info = more(caller, "late").clone();
    info.set("update_buff", lastingBuffs(caller));
    info.set("time_buff", timeBuffs(caller));
    info.set("pokedex", suits(caller).clone());
    info.set("binding_data", Data::map({{"binding_data", bindingsOf(caller)}}));
    info.set("dailyTask", dailyTasksOf(caller));
    info.set("boatView", shipOf(caller).clone());
    info.set("newServerReward", serverStartOf(caller));
    // The blocked players are kept as a map, but the client is sent a plain list of its values.
    info.set("BlackList", Data::list(more(caller, "blocked").clone().values()));
    return info;
});

const Action view("Suit_View", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"pokedex", suits(caller).clone()}});
});

/// A part rises one star above its suit, and waits there for the others.
const Action activate("Suit_Active", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string part = fields["part"].text(), id = lord.row("lord_suit_part", part)["suit_id"].text();
    const Data suit = suits(caller)[id];
    const std::int64_t star = suit["part"][part].whole();
    const Data price = lord.row("lord_suit_part_star", part)[star + 1]["need_item"];
    // No price means that the part has no further star, or that there is no such part. With the
    // suit at star 1, a part at 1 may rise to 2, while a part at 2 has to wait.
    if (!price || star > suit["star"].whole()) return notAllowed();
    if (!lord.goods.pay(price)) return tooPoor();
    const Data before = buffsOf(caller);
    // The first part of a suit finds no entry for it yet, so the path is walked with mapAt and not
    // through `suit`.
    mapAt(mapAt(suits(caller), id), "part").set(part, star + 1);
    return lord.answerWithBuffs(before, buffsOf(caller));
});

const Action advance("Suit_Enhance", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string id = fields["suit"].text();
    Data suit = suits(caller)[id];
    const std::int64_t star = suit["star"].whole() + 1;
    // Parts of other suits pass unseen. To bring a suit from 2 to 3, each of its own parts must
    // stand at 3; they cannot be higher, since Suit_Active stops them one star above the suit.
    const auto isReady = [&](const auto& part) {
        return part.second["suit_id"].text() != id || suit["part"][part.first].whole() == star;
    };
    if (!lord.row("lord_suit_star", id)[star] ||
        !std::ranges::all_of(caller.world.tables.rows("lord_suit_part").entries(), isReady))
        return notAllowed();
    // Must be taken before the star is set, or both sides of the comparison would be the same.
    const Data before = buffsOf(caller);
    suit.set("star", star);
    return lord.answerWithBuffs(before, buffsOf(caller));
});

}  // namespace

}  // namespace localserver
