// The king, and what he does for his kingdom. Everybody reads it; only the ruler writes.

#include "localserver/buffs/Boosts.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Titles.h"
#include "localserver/world/Troops.h"
#include "localserver/world/Wonders.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace localserver {

namespace {

// What is set through the result lands in the shared record, as setNotice() relies on; answers
// therefore carry clones of its containers.
Data kingdom(Caller& caller) { return shared(caller)["kingdom"]; }

/// An action of the ruler's.
Action::Handler byRuler(Action::Handler act) {
    // Whether the caller rules is asked at each call and not when the action is registered, since
    // the ruler can change while the server runs. Others are refused before the handler sees their
    // fields.
    return [act = std::move(act)](Caller& caller, const Data& fields) {
        return isRuler(caller) ? act(caller, fields) : notAllowed();
    };
}

/// The leader of the guild that holds the wonder stands for it.
const Action view("Get_King_View_DATA", [](Caller& caller, const Data& fields) -> Answer {
    const Data cell = wonderCell(caller, fields["wonderId"].text()), info = cell["info"];
    if (!cell) return notAllowed();
    Data shown = Data::map({{"k", cell["k"]},
                            {"x", cell["x"]},
                            {"y", cell["y"]},
                            {"status", info["state"]},
                            {"nextOpenTime", info["nextOpenTime"]},
                            {"pkEndTime", info["pkEndTime"]}});
    const Data guild = Guilds(caller).find(cell["gid"].text());
    // Without a holder the answer ends with the place, the state and the times; the fields of
    // guild and leader are absent rather than empty.
    if (!guild) return shown;
    // The guild knows its leader's uid and name, but what he wears is in his own lord record.
    const Data lord = lordRecordOf(caller, guild["cuid"].text());
    for (const auto& [name, value] :
         std::initializer_list<std::pair<const char*, Data>>{{"gid", guild["gid"]},
                                                             {"gName", guild["g_name"]},
                                                             {"gSName", guild["g_s_name"]},
                                                             {"gImg", guild["g_img"]},
                                                             {"uid", guild["cuid"]},
                                                             {"name", guild["cu_name"]},
                                                             {"wingId", lord["wing"]},
                                                             {"fashionId", lord["fashion"]},
                                                             {"weaponId", lord["weapon"]}})
        shown.set(name, value);
    return shown;
});

const Action readNotice("Read_King_Notice", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"message", kingdom(caller)["notice"]}});
});
const Action setNotice("Set_King_Notice", byRuler([](Caller& caller, const Data& fields) -> Answer {
                           kingdom(caller).set("notice", fields["msg"].text());
                           return Data::map();
                       }));

const Action grants("Read_King_Grant", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"rewards", kingdom(caller)["grants"].clone()}});
});

/// Each lord gets a grant once, by mail.
const Action grant("Set_King_Grant", byRuler([](Caller& caller, const Data& fields) -> Answer {
                       const std::string id = fields["id"].text(), uid = fields["uid"].text();
                       const Data row = caller.world.tables.row("brannock_kingdom_reward", id);
                       const Data lord = lordRecordOf(caller, uid);
                       // For each reward id, a list of the lords who have got it. The same lord
                       // may still get a reward with another id.
                       Data all = kingdom(caller)["grants"];
                       if (!all.has(id)) all.set(id, Data::list());
                       const bool has = std::ranges::any_of(
                           all[id].values(), [&](const Data& given) { return given["uid"].text() == uid; });
                       // Refused for an unknown reward, for an unknown lord, and for one who is
                       // already on this reward's list.
                       if (!row || !lord || has) return notAllowed();
                       // This entry is what blocks a second grant. Name and guild are stored as
                       // they are now, so the list doesn't follow later changes.
                       all[id].append(Data::map({{"uid", uid},
                                                 {"name", lord["name"]},
                                                 {"gSName", Guilds(caller).of(uid)["g_s_name"]}}));
                       // The reward travels with the mail; nothing is added to the lord's goods
                       // here.
                       sendSystemMailTo(caller, uid,
                                        {.from = "kingdom_grants",
                                         .title = "kingdom_grant_" + id,
                                         .text = "kingdom_grant_mail",
                                         .reward = row["reward"]});
                       return Data::map();
                   }));

const Action enhancements("Read_King_Enhance", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"enhance", Data::list(kingdom(caller)["enhancements"].clone().values())}});
});
const Action enhance("Set_King_Enhance", byRuler([](Caller& caller, const Data& fields) -> Answer {
                         constexpr double duration = 86400;
                         const std::string id = fields["id"].text();
                         const Data row = caller.world.tables.row("brannock_kingdom_buff", id);
                         if (!row) return notAllowed();
                         Goods goods(caller);
                         // The ruler pays from his own goods, and only after the row is known to
                         // exist.
                         if (!goods.pay(row["consume"])) return tooPoor();
                         // One that still runs goes on for another day.
                         const Data before = kingdom(caller)["enhancements"][id].clone();
                         const double now = std::floor(caller.now), end = before["eTime"].number();
                         // With now at 1000, one that ends at 5000 keeps its start and then ends
                         // at 91400; one that is over, or never ran, starts at 1000 and ends at
                         // 87400.
                         kingdom(caller)["enhancements"].set(
                             id, Data::map({{"id", id},
                                            {"sTime", end > now ? before["sTime"] : Data(now)},
                                            {"eTime", std::max(end, now) + duration}}));
                         return goods.answer(Data::map({{"time_buff", timeBuffs(caller)}}));
                     }));

/// All lords in the kingdom's prisons are free.
const Action amnesty("King_Amnesty", byRuler([](Caller& caller, const Data&) -> Answer {
                         // Prisoners are noted in two places, so there are two passes: first the
                         // accounts of players, then the records of all lords.
                         for (auto& [token, account] : caller.world.accounts) {
                             // An account whose "more" isn't a container yet has no prison to
                             // empty.
                             if (!account.state["more"].isContainer()) continue;
                             account.state["more"].set("prison", Data::map());
                             // The push and the way home must concern the account's own player,
                             // not the ruler who gave the order.
                             Caller player = callerFor(caller, account);
                             player.push("Ack_Arrest_Lord", Data::map({{"num", 0}}));
                             // Only a lord who is himself a prisoner is brought home; one in
                             // another state stays as he is.
                             if (account.state["lord"]["lordState"].whole() == lordState::prison)
                                 bringLordHome(player);
                         }
                         for (const std::string& uid : allLords(caller)) {
                             Data lord = lordRecordOf(caller, uid);
                             // Lords without prisoners are passed over, which also spares a push
                             // for each of their castles.
                             if (!lord["prison"].size()) continue;
                             lord.set("prison", {});
                             // A castle's cell shows the number of its prisoners, so it is sent
                             // again after the prison has been emptied.
                             tellCell(caller, placeOf(lord));
                         }
                         return Data::map();
                     }));

/// The castles of the guild's lords and the wonders that it holds, as {kingdom, x, y}.
Data guildPlaces(Caller& caller, const Data& guild) {
    // Turns lords or cells into bare places; whatever has no "k" stands nowhere and is left out.
    const auto list = [](const std::vector<Data>& all) {
        Data places = Data::list();
        for (const Data& at : all)
            if (at["k"]) places.append(Data::list({at["k"], at["x"], at["y"]}));
        return places;
    };
    std::vector<Data> castles;
    for (const auto& [uid, member] : guild["members"].entries()) castles.push_back(lordOf(caller, uid));
    // The client tells the two lists apart by key: "1" has the castles, "2" the wonders. Either
    // may be empty.
    return Data::map({{"1", list(castles)}, {"2", list(wondersOf(caller, guild["gid"].text()))}});
}

/// Each player chooses whether he sees his guild there.
const Action overview("Thumbnail_Data", [](Caller& caller, const Data&) -> Answer {
    // Until the player has chosen, 1 holds and his guild is shown.
    const std::int64_t view = more(caller, "overview")["view"].whole(1);
    const Data guild = Guilds(caller).own();
    // With the view at 0, or without a guild, "pos" is an empty map; the time of the next opening
    // is sent in any case.
    return Data::map({{"view", view},
                      {"openTime", wonderCell(caller, "")["info"]["nextOpenTime"]},
                      {"pos", view && guild ? guildPlaces(caller, guild) : Data::map()}});
});
const Action setOverview("Thumbnail_Set_Guild_Data", [](Caller& caller, const Data& fields) -> Answer {
    // Stored with this player alone, so his choice doesn't change what other members of the guild
    // see.
    more(caller, "overview").set("view", fields["view"].whole());
    return Data::map();
});

}  // namespace

}  // namespace localserver
