#include "localserver/Actions.h"

namespace localserver {

namespace {

constexpr int worlds = 2;

Data describe(std::int64_t world) { return Data::map({{"back_id", world}, {"front_id", world}}); }

const Action serverInfo("UserAction.serverInfo", [](Caller& caller, const Data&) -> Answer {
    Data own = Data::list(), all = Data::list();
    for (const auto& [token, account] : caller.world.accounts) {
        if (account.state["uid"] != caller.account->state["uid"]) continue;
        Data world = describe(account.state["w"].whole());
        world.set("lv", account.state["lord"]["lv"]);
        own.append(world);
    }
    for (int world = worlds; world > 0; --world) all.append(describe(world));
    return Data::map({{"user_server", own}, {"server", all}});
});

}  // namespace

}  // namespace localserver
