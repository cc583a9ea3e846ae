#include "base/Digest.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"
#include "localserver/Actions.h"

#include <stdexcept>

namespace localserver {

namespace {

/// Texts such as "now-600" become the time that they mean.
Data withTimes(const Data& data, double now) {
    if (data.isContainer()) {
        Data copy = data.isList() && data.size() ? Data::list() : Data::map();
        data.each([&](std::string_view key, const Data& value) { copy.set(key, withTimes(value, now)); });
        return copy;
    }
    const std::string text = data.text();
    if (!data.isText() || !text.starts_with("now")) return data;
    const std::size_t start = text.starts_with("now+") ? 4 : 3;
    return static_cast<std::int64_t>(now) + text::toWhole(text.substr(start)).value_or(0);
}

Data newPlayer(const Caller& caller, const Data& fields) {
    const auto json = files::read(caller.world.assets + "/localserver/newPlayer.json");
    const auto [player, error] = readJson(json.value_or(""));
    if (!error.empty()) throw std::runtime_error("newPlayer.json: " + error);
    Data state = withTimes(player, caller.now);
    state.set("uid", fields["uid"]);
    state["lord"].set("uid", fields["uid"]);
    state["lord"].set("uidk", fields["uid"]);
    state["lord"].set("name", fields["name"]);
    return state;
}

/// The player has a newer version of the game than the last one that was rewarded.
bool hasUpdateReward(const Account& account, const Data& fields) {
    return account.state["rewarded_version"] != fields["mb_version"];
}

/// To a player who had none yet and has chosen one.
void giveLord(const Caller& caller, const Data& head) {
    Data& state = caller.account->state;
    const Data pw = state["pw"];
    state = newPlayer(caller, state);
    state["lord"].set("head", head);
    state.set("pw", pw);
}

/// An account that nobody has yet is made on the spot: guests come without asking for one.
Answer enter(Caller& caller, const Data& fields) {
    const std::string uid = fields["uid"].text();
    if (uid.empty()) return Answer::refusal("word_LoginFailed");
    const std::string token = md5("token of " + uid);
    const auto [entry, isNew] = caller.world.accounts.try_emplace(token);
    Account& account = entry->second;
    if (isNew) {
        account.token = token;
        account.state = newPlayer(caller, fields);
        account.state.set("pw", fields["pw"]);
        account.state.set("rewarded_version", fields["mb_version"]);
    }
    if (account.state["pw"] != fields["pw"]) return Answer::refusal("word_LoginFailed");
    return Data::map({{"access_token", token},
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
        if (!fields.has("lord")) return Answer::refusal("word_LoginFailed");
        giveLord(caller, fields["lord"]);
    }
    Data info = caller.account->state.clone();
    info.set("pw", {});
    info.set("rewarded_version", {});
    info.set("gate_url", "127.0.0.1");
    info.set("gate_port", caller.world.ports.gate);
    return info;
});

}  // namespace

}  // namespace localserver
