/*
 * Makes accounts, gives them a lord, and finds them again by uid. A new account starts either with
 * a lord or without one, by the rule that `setUnknownAccounts` leaves in the shared state; in the
 * second case `giveLord` later puts a beginner's state in place of the bare one. A uid is built
 * from the player and the world, and `renewUid` brings accounts with another uid into that form.
 */
#include "localserver/login/Accounts.h"

#include "base/Text.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"
#include "localserver/world/MarchKind.h"
#include "localserver/world/Place.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr const char* haveNoLord = "unknownAccountsHaveNoLord";  ///< in what all players share
constexpr std::int64_t heads[] = {1001, 2001, 3001};

/// What an account has before its lord, and keeps.
constexpr const char* ofTheAccount[] = {"pw",   "player",           "k",           "w",
                                        "zone", "rewarded_version", "client_data", "bound_token"};

Data signedBy(const Data& uid, const Data& name, Data start) {
    start.set("uid", uid);
    start["lord"].set("uid", uid);
    start["lord"].set("uidk", uid);
    start["lord"].set("name", name);
    return start;
}

/// Wherever the lord stands in a record, as himself or as who wrote or got a letter.
void rename(Data record, const std::string& uid, const Data& renewed) {
    constexpr std::string_view fields[] = {"uid", "uidk", "sender", "receiver"};
    for (const auto& [field, value] : record.entries()) {
        if (value.isContainer())
            rename(value, uid, renewed);
        else if (value.text() == uid && std::ranges::count(fields, field))
            record.set(field, renewed);
    }
}

}  // namespace

void setUnknownAccounts(World& world, double now, UnknownAccounts rule) {
    Caller nobody{world, now, nullptr, {}};
    shared(nobody).set(haveNoLord, rule == UnknownAccounts::HaveNoLord);
}

std::string uidIn(std::int64_t world, const std::string& player) {
    // Player "p7" gets "p7 in 3" in world 3, and just "p7" in the usual world.
    return world == usualWorld ? player : text::of(player, " in ", world);
}

std::string playerOf(const Account& account) {
    return account.state["player"].text(account.state["uid"].text());
}

void renewUid(const World& world, const Account& account) {
    Data state = account.state;
    const std::string player = playerOf(account), uid = uidIn(state["w"].whole(usualWorld), player);
    if (state["uid"].text() == uid) return;
    rename(state, player, uid);
    state.set("player", player);
    for (const Data& march : state["more"]["marches"].values()) {
        const Place place{march["endPosX"].whole(), march["endPosY"].whole()};
        // The lord of a march that stays is renamed in the shared record of the place as well,
        // which the renaming of the account's own state doesn't reach.
        if (march["marchTo"].whole() == int(MarchState::Stay))
            rename(world.shared["changes"][place.key()], player, uid);
    }
}

Account* accountOf(World& world, const std::string& uid) {
    for (auto& [token, account] : world.accounts)
        if (account.state["uid"].text() == uid) return &account;
    return nullptr;
}

Caller callerFor(const Caller& asking, Account& account) {
    Caller caller{asking.world, asking.now, &account, asking.push, asking.tell};
    // Messages for another player go through `tell` under his token; with the copied `push` they
    // would take the way of the one who asks. The lambda holds copies, so it doesn't depend on how
    // long `asking` and `account` last.
    if (&account != asking.account)
        caller.push = [tell = asking.tell, token = account.token](const std::string& name, const Data& body) {
            if (tell) tell(token, name, body);
        };
    return caller;
}

Data newAccount(Caller& caller, const std::string& player, const Data& fields) {
    const auto world = fields["world"].whole(usualWorld);
    const std::string uid = uidIn(world, player);
    Data state;
    // A named account gets its lord even when the rule withholds one from unknown accounts.
    if (!caller.world.shared[haveNoLord].truth() || isNamedAccount(caller.world, player)) {
        state = signedBy(uid, fields["name"], startOfAccount(caller.world, player, caller.now));
    } else {
        state = startWithoutLord();
        state.set("uid", uid);
        state.set("name", fields["name"]);
    }
    state.set("player", player);
    for (const char* name : {"k", "w", "zone"}) state.set(name, world);
    return state;
}

bool giveLord(Caller& caller, const Data& head) {
    if (!std::ranges::count(heads, head.whole())) return false;
    Data& state = caller.account->state;
    Data beginner = signedBy(state["uid"], state["name"], startOfBeginner(caller.world, caller.now));
    for (const char* name : ofTheAccount)
        if (state.has(name)) beginner.set(name, state[name]);
    // Replaces the whole state, so what is to outlast it has been copied into `beginner` before.
    // The head is chosen afterwards, or the choice would be lost with the old state.
    state = beginner;
    Lord(caller).choose(head.whole());
    return true;
}

}  // namespace localserver
