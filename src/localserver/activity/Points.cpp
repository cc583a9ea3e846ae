// The personal points event. Nothing that a player does here changes his points; every day brings the next
// period of his band.

#include "localserver/activity/Points.h"

#include "localserver/state/Day.h"
#include "localserver/state/Goods.h"

namespace localserver {

Data pointsOf(const Caller& caller) {
    const Data own = more(caller, "points");
    const std::int64_t section = own["section"].whole(1), today = dayOf(caller.now);
    const auto periods =
        static_cast<std::int64_t>(caller.world.tables.rows("personal_activity_reward")[section].size());
    if (periods == 0) return {};
    return Data::map({{"section", section},
                      {"rewardID", today % periods + 1},
                      {"scores", own["scores"].whole()},
                      {"endTime", nextMidnight(caller.now)}});
}

static const Action view("Single_Activity",
                         [](Caller& caller, const Data&) -> Answer { return pointsOf(caller); });

}  // namespace localserver
