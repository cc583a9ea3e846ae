/*
 * Lists for the client the worlds where the player has accounts, his current one first, and then
 * the worlds that can be chosen, from the highest number down.
 */
#include "localserver/login/Accounts.h"

namespace localserver {

namespace {

constexpr int worlds = 2;

Data describe(std::int64_t world) { return Data::map({{"back_id", world}, {"front_id", world}}); }

Data describe(const Account& account) {
    Data world = describe(account.state["w"].whole());
    world.set("lv", account.state["lord"]["lv"]);
    return world;
}

/// The world on which the player is comes first.
const Action serverInfo("UserAction.serverInfo", [](Caller& caller, const Data&) -> Answer {
    Data own = Data::list({describe(*caller.account)}), all = Data::list();
    // Each world has its own account, so they are matched by player; the current one already heads
    // the list.
    for (const auto& [token, account] : caller.world.accounts)
        if (&account != caller.account && playerOf(account) == playerOf(*caller.account))
            own.append(describe(account));
    for (int world = worlds; world > 0; --world) all.append(describe(world));
    return Data::map({{"user_server", own}, {"server", all}});
});

}  // namespace

}  // namespace localserver
