// The chain of goals for a growing lord. The client says which goal it has left behind, and claims those with
// a reward.

#include "localserver/state/Goods.h"

namespace localserver {

namespace {

constexpr int claimed = 3;  ///< the `action` of a goal that pays when it is claimed

/// A claim goal can neither be passed over nor be claimed twice. Telling an older goal again changes nothing.
const Action leave("FeedAction.getTarget", [](Caller& caller, const Data& fields) -> Answer {
    Data player = caller.account->state;
    const Data goals = caller.world.tables.rows("target");
    const std::int64_t id = fields["id"].whole(), last = player["target_id"].whole();
    const Data goal = goals[id];
    const bool pays = goal["action"].whole() == claimed;
    if (!goal || (pays && (id <= last || player["lord"]["lv"].whole() < goal["lord_lv"].whole())))
        return notAllowed();
    for (std::int64_t before = last + 1; before < id; ++before)
        if (goals[before]["action"].whole() == claimed) return notAllowed();
    if (id > last) player.set("target_id", id);
    Goods goods(caller);
    if (pays) goods.addAll(goal["reward"]);
    return goods.answerWithMoney();
});

}  // namespace

}  // namespace localserver
