#include "base/Digest.h"
#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/activity/PaymentRank.h"
#include "localserver/activity/Welfare.h"
#include "localserver/arena/Contender.h"
#include "localserver/camelot/KingBoxes.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/city/Production.h"
#include "localserver/cityfunctions/Sanctuary.h"
#include "localserver/gifts/LoginGifts.h"
#include "localserver/gifts/NewServer.h"
#include "localserver/gifts/PaymentGifts.h"
#include "localserver/gifts/Sales.h"
#include "localserver/gifts/ServerStart.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/Password.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Day.h"
#include "localserver/task/Deeds.h"
#include "localserver/task/SevenDays.h"
#include "localserver/task/Tasks.h"
#include "localserver/vip/Vip.h"
#include "localserver/wall/Wall.h"
#include "localserver/world/Marches.h"

namespace localserver {

namespace {

constexpr int usualWorld = 1;

/// The player has a newer version of the game than the last one that was rewarded.
bool hasUpdateReward(const Account& account, const Data& fields) {
    return account.state["rewarded_version"] != fields["mb_version"];
}

/// An account that nobody has yet is made on the spot: guests come without asking for one.
Answer enter(Caller& caller, const Data& fields) {
    const std::string uid = fields["uid"].text();
    if (uid.empty()) return Answer::refusal("word_LoginFailed");
    // A player has a city of his own in every world.
    const auto world = fields["world"].whole(usualWorld);
    const std::string there = world == usualWorld ? "" : text::of(" in ", world);
    const std::string token = md5("token of " + uid + there);
    const std::string pw = passwordDigest(uid, fields["pw"].text());
    const auto [entry, isNew] = caller.world.accounts.try_emplace(token);
    Account& account = entry->second;
    if (isNew) {
        account.token = token;
        account.state = newAccount(caller, fields);
        for (const char* name : {"k", "w", "zone"}) account.state.set(name, world);
        account.state.set("pw", pw);
        account.state.set("rewarded_version", fields["mb_version"]);
    }
    if (account.state["pw"].text() != pw) return Answer::refusal("word_LoginFailed");
    account.channel = fields["channel"].text();
    return Data::map({{"access_token", account.state["bound_token"].text(token)},
                      {"uid_w", uid},
                      {"appsid", "1"},
                      {"up_reward_type", hasUpdateReward(account, fields) ? 1 : 0},
                      {"have_lord", account.state.has("lord") ? 1 : 0}});
}
const Action login("IndexAction.index", enter, Login::NotNeeded);
const Action loginByAddress("login", enter, Login::NotNeeded);

void countLogin(Caller& caller) {
    if (deedsToday(caller, deed::login) == 0) countDeed(caller, deed::login);
}
/// Whoever is there at midnight has logged in on the new day too.
const Chore stay(countLogin);

/// Everything that the game must know before the city opens.
const Action run("IndexAction.run", [](Caller& caller, const Data& fields) -> Answer {
    if (!caller.account->state.has("lord") && !giveLord(caller, fields["lord"]))
        return Answer::refusal("word_LoginFailed");
    moveMarches(caller);
    endHiding(caller);
    Lord(caller).prepareLogin();
    Vip vip(caller);
    vip.prepareLogin();
    prepareLoginGifts(caller);
    prepareKingBoxes(caller);
    noteProduction(caller);
    countLogin(caller);
    const Data ranking = paymentRankOf(caller);  // may bring a mail
    Data info = caller.account->state.clone();
    info.set("vipView", Data::map({{"vip_time", vip.standing()["vip_time"]}}));
    info.set("task_data", Tasks(caller).forLogin());
    for (const int flag : {1, 2}) info.set(text::of("sevenTaskView", flag), sevenDayTimesOf(caller, flag));
    info.set("wall_data", wallOf(caller).clone());
    info.set("dungeonView", campaignOf(caller).clone());
    info.set("ViewAccumulateReward", welfareOf(caller));
    info.set("AccumulatedRankReward", ranking);
    info.set("week_accumulated", weekPaymentOf(caller));
    info.set("month_card", hasMonthCard(caller) ? 1 : 0);
    if (!info["admin"].truth()) info.set("admin", {});
    info.set("pw", {});
    info.set("rewarded_version", {});
    info.set("more", {});
    const Guilds guilds(caller);
    if (guilds.own())
        info.set("group", guilds.answer()["group"]);
    else if (const Data guild = guilds.recommended())
        info.set("recommend_group", Guilds::publicOf(guild));
    addNewServer(caller, info);
    info.set("next_day_time", nextMidnight(caller.now));
    for (const char* name : {"serv_start_time", "s_start_time"}) info.set(name, openingOf(caller));
    addArenas(caller, info);
    addSales(caller, info);
    info.set("gate_url", "127.0.0.1");
    info.set("gate_port", caller.world.ports.gate);
    info.set("chat_url", "127.0.0.1");
    info.set("chat_port", caller.world.ports.side);
    info.set("multiplayer_url", "127.0.0.1");
    info.set("multiplayer_port", caller.world.ports.maps);
    return info;
});

}  // namespace

}  // namespace localserver
