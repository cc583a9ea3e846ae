#include "localserver/state/Goods.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// The two free summons: how many are left, and the seconds until the next one may be taken.
const Action view("FeedAction.viewLottery", [](Caller& caller, const Data&) -> Answer {
    Data info = Data::map();
    for (const auto& [kind, summon] : more(caller, "tavern").entries()) {
        const double wait = std::max(0.0, summon["free_from"].number() - std::floor(caller.now));
        info.set(kind, Data::map({{"num", summon["num"]}, {"time", wait}}));
    }
    return info;
});

}  // namespace

}  // namespace localserver
