#include "localserver/Actions.h"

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

}  // namespace

}  // namespace localserver
