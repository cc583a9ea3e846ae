#include "localserver/Actions.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/Password.h"

namespace localserver {

namespace {

/// Which accounts of other services open this one, by "FB", "GP", "VK" and "GC".
Data bindingsOf(const Caller& caller) {
    Data& state = caller.account->state;
    if (!state["binding_data"].isContainer()) state.set("binding_data", Data::map());
    return state["binding_data"];
}

const Action view("UserAction.MbAccountsBindingView", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"binding_data", bindingsOf(caller)}});
});

/// Only who has proved that the account is his can bind it, or take it away again.
template <bool bound>
Answer change(Caller& caller, const Data& fields) {
    if (fields["bind_uid"].text().empty() || fields["pf_access_token"].text().empty())
        return Answer::refusal("word_LoginFailed");
    bindingsOf(caller).set(fields["type"].text(), bound);
    return Data::map();
}
const Action bind("UserAction.MbAccountsBinding", change<true>);
const Action unbind("UserAction.MbAccountsUnbinding", change<false>);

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

}  // namespace localserver
