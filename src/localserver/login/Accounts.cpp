#include "localserver/login/Accounts.h"

#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr const char* haveNoLord = "unknownAccountsHaveNoLord";  ///< in what all players share
constexpr std::int64_t heads[] = {1001, 2001, 3001};

/// What an account has before its lord, and keeps.
constexpr const char* ofTheAccount[] = {
    "pw", "k", "w", "zone", "rewarded_version", "client_data", "bound_token", "binding_data"};

/// `player` has the "uid" and the "name".
Data signedBy(const Data& player, Data start) {
    start.set("uid", player["uid"]);
    start["lord"].set("uid", player["uid"]);
    start["lord"].set("uidk", player["uid"]);
    start["lord"].set("name", player["name"]);
    return start;
}

}  // namespace

void setUnknownAccounts(World& world, double now, UnknownAccounts rule) {
    Caller nobody{world, now, nullptr, {}};
    shared(nobody).set(haveNoLord, rule == UnknownAccounts::HaveNoLord);
}

Account* accountOf(World& world, const std::string& uid) {
    for (auto& [token, account] : world.accounts)
        if (account.state["uid"].text() == uid) return &account;
    return nullptr;
}

Caller callerFor(const Caller& asking, Account& account) {
    Caller caller{asking.world, asking.now, &account, asking.push, asking.tell};
    if (&account != asking.account)
        caller.push = [tell = asking.tell, token = account.token](const std::string& name, const Data& body) {
            if (tell) tell(token, name, body);
        };
    return caller;
}

Data newAccount(Caller& caller, const Data& fields) {
    const std::string uid = fields["uid"].text();
    if (!caller.world.shared[haveNoLord].truth() || isNamedAccount(caller.world, uid))
        return signedBy(fields, startOfAccount(caller.world, uid, caller.now));
    Data state = startWithoutLord();
    for (const char* name : {"uid", "name"}) state.set(name, fields[name]);
    return state;
}

bool giveLord(Caller& caller, const Data& head) {
    if (!std::ranges::count(heads, head.whole())) return false;
    Data& state = caller.account->state;
    Data beginner = signedBy(state, startOfBeginner(caller.world, caller.now));
    for (const char* name : ofTheAccount)
        if (state.has(name)) beginner.set(name, state[name]);
    state = beginner;
    Lord(caller).choose(head.whole());
    return true;
}

}  // namespace localserver
