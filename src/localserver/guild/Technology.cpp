// Members give items to the guild's technologies and get honour for it, which buys goods in the guild's
// store.

#include "base/Text.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// The experience that one gift adds, and the honour that new goods in the store cost. The price is
// both charged by refresh and told to the client by storeOf.
constexpr double expOfGift = 2000, newGoodsPrice = 20;

// The table is keyed by technology and then by level. A level without a row gives nothing, which
// upgrade takes as the end of the line.
Data rowOf(Caller& caller, const std::string& tech, std::int64_t lv) {
    return caller.world.tables.row("union_technology_effect", tech)[lv];
}
/// What a gift takes: dearer with each level.
Data needOf(const Data& tech) { return Data::map({{"RESW1", 1 + tech["lv"].whole()}}); }

/// An upgrade that is due has happened.
Data techsOf(Caller& caller, Data guild) {
    // No timer finishes upgrades; they are settled here, when somebody next asks. Code that needs
    // a level must therefore go through this function instead of reading "techs" directly.
    // Technologies that the guild lacks are filled in at level 1 first.
    Data techs = mapAt(guild, "techs");
    for (const auto& [id, levels] : caller.world.tables.rows("union_technology_effect").entries())
        if (!techs.has(id)) techs.set(id, Data::map({{"id", id}, {"lv", 1}, {"exp", 0}}));
    if (Data tech = techs[guild["upgrades"].text()]; tech && guild["upgrade_end"].number() <= caller.now) {
        tech.set("lv", tech["lv"].whole() + 1);
        tech.set("exp", 0);
        // Clearing this makes the level rise just once for each upgrade, and leaves room for the
        // next.
        guild.set("upgrades", {});
    }
    return techs;
}

const Action view("GroupAction.techView", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    const Data guild = guilds.own();
    if (!guild) return notAllowed();
    constexpr const char* sciences[] = {"baseScience", "battleScience", "advanceScience"};
    Data info = Data::map({{"honor", guilds.purse()["honor"]},
                           {"score", guilds.purse()["score"].number()},
                           {"group_score", guild["group_score"]},
                           {"cool_time", 0},
                           {"cool_cd", 0},
                           {"need_item", Data::map()}});
    // The lists are made beforehand, so that a science without technologies is still sent, as an
    // empty list.
    for (const char* science : sciences) info.set(science, Data::list());
    for (const auto& [id, tech] : techsOf(caller, guild).entries()) {
        // The type in the row of level 1 picks the list: 2 gives index 1, "battleScience". The
        // clamp keeps the index within the array, so a type of 0 falls to "baseScience".
        info[sciences[std::clamp<std::int64_t>(rowOf(caller, id, 1)["type"].whole(), 1, 3) - 1]].append(
            tech.clone());
        info["need_item"].set(id, needOf(tech));
    }
    // Read after techsOf has run, so an upgrade that has just come due is no longer reported as
    // under way.
    info.set("up_tech_id", guild["upgrades"].text());
    // Seconds left, counted from the whole second as upgrade does. With an end of 160 and the time
    // at 130.9, this gives 30.
    info.set("up_cool_time", guild["upgrades"] ? guild["upgrade_end"].number() - std::floor(caller.now) : 0);
    return info;
});

const Action donate("GroupAction.doDonate", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    Data guild = guilds.own(), purse = guilds.purse();
    const Data row = caller.world.tables.row("union_donation", fields["type"].text());
    // techsOf writes to the guild, so it may run only when there is one.
    Data tech = guild ? techsOf(caller, guild)[fields["tech_id"].text()] : Data();
    if (!tech || !row) return notAllowed();
    Goods goods(caller);
    // The price depends on the technology's level and not on the type of donation, which decides
    // the reward alone: at level 3 a gift takes 4 RESW1. Nothing is credited until it is paid.
    if (!goods.pay(needOf(tech))) return tooPoor();
    const Data reward = row["reward"];
    for (const char* count : {"score", "honor"})
        purse.set(count, purse[count].number() + reward[count].number());
    // The score counts twice, for the member and for the guild; the honour goes to the member
    // only.
    guild.set("group_score", guild["group_score"].number() + reward["score"].number());
    tech.set("exp", tech["exp"].number() + expOfGift);
    return goods.answer(Data::map({{"need_item", needOf(tech)},
                                   {"honor", purse["honor"]},
                                   {"score", purse["score"]},
                                   {"group_score", guild["group_score"]},
                                   {"cool_time", 0},
                                   {"tech_id", tech["id"]},
                                   {"tech_exp", tech["exp"]}}));
});
// Gifts have no waiting time here, as the "cool_time" of 0 in the other answers shows, so there is
// nothing to cancel and a member just gets an empty success.
const Action noWait("GroupAction.cancelDonateTime", [](Caller& caller, const Data&) -> Answer {
    return Guilds(caller).own() ? Answer(Data::map()) : notAllowed();
});

const Action upgrade("GroupAction.techUpgrade", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    Data guild = guilds.own();
    // techsOf also settles an upgrade that is due. It must come before the test of "upgrades"
    // below, or a finished one would still block the next.
    const Data tech = guild ? techsOf(caller, guild)[fields["tech_id"].text()] : Data();
    const Data next = tech ? rowOf(caller, tech["id"].text(), tech["lv"].whole() + 1) : Data();
    // The experience needed stands in the row of the level to be reached: going from 3 to 4 reads
    // "exp_need" of row 4.
    if (guilds.status() < grade::deputy || !next || guild["upgrades"] ||
        tech["exp"].number() < next["exp_need"].number())
        return notAllowed();
    guild.set("upgrades", tech["id"]);
    // Only the end is noted here. The level and the experience stay as they are until techsOf
    // finds that this time has passed.
    guild.set("upgrade_end", std::floor(caller.now) + next["cool_time"].number());
    return Data::map(
        {{"up_cool_time", next["cool_time"]}, {"up_tech_id", tech["id"]}, {"need_item", needOf(tech)}});
});

/// All accounts of the guild, in no order.
Answer ranking(Caller& caller, const Data& fields, const char* name) {
    const Data guild = Guilds(caller).own();
    if (!guild) return notAllowed();
    Data rank = Data::map();
    for (auto& [token, account] : caller.world.accounts) {
        if (!guild["members"].has(account.state["uid"].text())) continue;
        // The purse belongs to whoever asks, so each member's score is read through a caller made
        // for his account.
        Caller member = callerFor(caller, account);
        rank.set(account.state["uid"].text(), Data::map({{"name", account.state["lord"]["name"]},
                                                         {"num", Guilds(member).purse()["score"].number()}}));
    }
    return Data::map({{"type", fields["type"]}, {name, rank}});
}
const Action rank("GroupAction.donateRank",
                  [](Caller& caller, const Data& fields) { return ranking(caller, fields, "rank"); });
// The same ranking as above; only the key that holds it differs.
const Action donors("GroupAction.donateRanking", [](Caller& caller, const Data& fields) {
    return ranking(caller, fields, "donate_rank");
});

// --- The store

Data storeOf(Caller& caller, const Data& purse) {
    // Sends the whole table of goods, with "rand_type" telling which of the two sets is on show. A
    // purse that has no "goods" yet counts as set 1.
    return Data::map({{"item_list", Data::list(caller.world.tables.rows("union_store_item").values())},
                      {"last_time", secondsLeftToday(caller)},
                      {"honor_num", purse["honor"]},
                      {"r_need_honor", newGoodsPrice},
                      {"rand_type", purse["goods"].whole(1)}});
}
const Action store("GroupAction.groupStore", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    return guilds.own() ? Answer(storeOf(caller, guilds.purse())) : notAllowed();
});
const Action refresh("GroupAction.refreshStore", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    Data purse = guilds.purse();
    if (!guilds.own() || purse["honor"].number() < newGoodsPrice) return notAllowed();
    purse.set("honor", purse["honor"].number() - newGoodsPrice);
    // Switches between the two sets: 1 % 2 + 1 is 2, and 2 % 2 + 1 is 1. The first refresh of a
    // new purse thus leads to set 2.
    purse.set("goods", purse["goods"].whole(1) % 2 + 1);
    return storeOf(caller, purse);
});

}  // namespace

// Gives the effect of the first technology of the wanted kind that is above level 1. Effects
// aren't added up, and without a guild or a match the result is 0. The values of GuildEffect must
// agree with the "type" numbers in the table.
double guildEffect(Caller& caller, GuildEffect wanted) {
    const Data guild = Guilds(caller).own();
    if (!guild) return 0;
    for (const auto& [id, tech] : techsOf(caller, guild).entries()) {
        const std::int64_t lv = tech["lv"].whole();
        const Data effect = rowOf(caller, id, lv)["effect"];
        if (lv > 1 && effect["type"].whole() == int(wanted)) return effect["number"].number();
    }
    return 0;
}

}  // namespace localserver
