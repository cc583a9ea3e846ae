#include "localserver/login/Binding.h"

#include "localserver/login/Accounts.h"
#include "localserver/login/Password.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

/// By the account of another service: the `player` whose cities it opens, and the `type` of the service.
Data bindings(Caller& caller) { return mapAt(shared(caller), "bindings"); }

bool hasLord(const World& world, const std::string& player) {
    return std::ranges::any_of(world.accounts, [&](const auto& entry) {
        return entry.second.state.has("lord") && playerOf(entry.second) == player;
    });
}

const Action view("UserAction.MbAccountsBindingView", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"binding_data", bindingsOf(caller)}});
});

/// Only who has proved that the account is his can bind it, or take it away again.
bool isProved(const Data& fields) {
    return !fields["bind_uid"].text().empty() && !fields["pf_access_token"].text().empty();
}

const Action bind("UserAction.MbAccountsBinding", [](Caller& caller, const Data& fields) -> Answer {
    const std::string account = fields["bind_uid"].text(), type = fields["type"].text();
    if (!isProved(fields)) return Answer::refusal("word_LoginFailed");
    if (bindingsOf(caller).has(type)) return notAllowed();
    if (bindings(caller).has(account) || hasLord(caller.world, account))
        return Answer::refusal("binding_hasCity");
    bindings(caller).set(account, Data::map({{"player", playerOf(*caller.account)}, {"type", type}}));
    return Data::map();
});

const Action unbind("UserAction.MbAccountsUnbinding", [](Caller& caller, const Data& fields) -> Answer {
    const std::string account = fields["bind_uid"].text();
    if (!isProved(fields)) return Answer::refusal("word_LoginFailed");
    if (boundPlayer(caller, account) != playerOf(*caller.account))
        return Answer::refusal("binding_isAnother");
    bindings(caller).set(account, {});
    return Data::map();
});

/// For developers: from now on their account opens the city of another player. Any token and any password of
/// the team will do here.
Answer bindToPlayer(Caller& caller, const Data& fields) {
    Account* account = accountOf(caller.world, fields["uid_mb"].text());
    const Account* player = accountOf(caller.world, fields["bind_uid"].text());
    const bool isOfTeam = !fields["access_token"].text().empty() && !fields["bind_pw"].text().empty();
    if (!isOfTeam || !account || !player ||
        account->state["pw"].text() != passwordDigest(fields["uid_mb"].text(), fields["pw"].text()))
        return Answer::refusal("word_LoginFailed");
    account->state.set("bound_token", player->token);
    return Data::map();
}
const Action bindForTest("ClientAction2.MbAccountsBinding", bindToPlayer, Login::NotNeeded);

}  // namespace

std::string boundPlayer(Caller& caller, const std::string& serviceAccount) {
    return bindings(caller)[serviceAccount]["player"].text();
}

Data bindingsOf(Caller& caller) {
    Data bound = Data::map();
    for (const Data& binding : bindings(caller).values())
        if (binding["player"].text() == playerOf(*caller.account)) bound.set(binding["type"].text(), true);
    return bound;
}

}  // namespace localserver
