#include "base/Digest.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/Binding.h"
#include "localserver/login/LoginPart.h"
#include "localserver/login/Password.h"
#include "localserver/state/Day.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

namespace localserver {

namespace {

/// The player has a newer version of the game than the last one that was rewarded.
bool hasUpdateReward(const Account& account, const Data& fields) {
    return account.state["rewarded_version"] != fields["mb_version"];
}

/// The first login of a day greets the player, also when he has seen the day begin in the open game.
void noteLogin(const Account& account, double now) {
    Data state = account.state, record = mapAt(mapAt(state, "more"), "login");
    const std::int64_t today = dayOf(now);
    state.set("isFirstLogin", int(record["day"].whole(today) != today));
    record.set("day", today);
}

/// An account that nobody has yet is made on the spot: guests come without asking for one. Who comes through
/// another service has proved there that he is the player to whom it is bound.
Answer enter(Caller& caller, const Data& fields) {
    const std::string name = fields["uid"].text(), bound = boundPlayer(caller, name);
    const std::string& player = bound.empty() ? name : bound;
    if (player.empty()) return Answer::refusal("word_LoginFailed");
    const std::string uid = uidIn(fields["world"].whole(usualWorld), player);
    const std::string token = md5("token of " + uid);
    const auto [entry, isNew] = caller.world.accounts.try_emplace(token);
    Account& account = entry->second;
    if (isNew) {
        account.token = token;
        account.state = newAccount(caller, player, fields);
        account.state.set("rewarded_version", fields["mb_version"]);
    }
    if (bound.empty()) {
        const std::string pw = passwordDigest(player, fields["pw"].text());
        if (!account.state.has("pw")) account.state.set("pw", pw);
        if (account.state["pw"].text() != pw) return Answer::refusal("word_LoginFailed");
    }
    noteLogin(account, caller.now);
    account.channel = fields["channel"].text();
    return Data::map({{"access_token", account.state["bound_token"].text(token)},
                      {"uid_w", uid},
                      {"appsid", "1"},
                      {"up_reward_type", hasUpdateReward(account, fields) ? 1 : 0},
                      {"have_lord", account.state.has("lord") ? 1 : 0}});
}
const Action login("IndexAction.index", enter, Login::NotNeeded);
const Action loginByAddress("login", enter, Login::NotNeeded);

/// Everything that the game must know before the city opens.
const Action run("IndexAction.run", [](Caller& caller, const Data& fields) -> Answer {
    if (!caller.account->state.has("lord")) {
        if (!giveLord(caller, fields["lord"])) return Answer::refusal("word_LoginFailed");
        noteLogin(*caller.account, caller.now);
        countLogin(caller);
    }
    catchUp(caller);
    Data info = caller.account->state.clone();
    for (const char* unsent : {"pw", "player", "rewarded_version", "more"}) info.set(unsent, {});
    if (!info["admin"].truth()) info.set("admin", {});
    addLoginParts(caller, info);
    info.set("next_day_time", nextMidnight(caller.now));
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
