/*
 * Pays a one-time reward, gathered from consecutive table rows, into the city, and marks the
 * account so that a second request is refused.
 */
#include "localserver/city/City.h"

namespace localserver {

namespace {

/// Once, for players who have fetched the full package of resources.
const Action take("FeedAction.getDownloadReward", [](Caller& caller, const Data&) -> Answer {
    constexpr int taken = 2;
    Data state = caller.account->state;
    if (state["download"].whole() == taken) return Answer::refusal("update_rewardTaken");
    state.set("download", taken);

    City city(caller);
    Data rewards = Data::map();
    // The rows must be numbered from 1 without a gap, since the first missing one ends the loop.
    for (int place = 1;
         const Data row = caller.world.tables.row("complete_res_reward", std::to_string(place)); ++place)
        row.each([&](std::string_view code, const Data& count) {
            city.earn(std::string(code), count.number());
            rewards.set(code, count);
        });
    return Data::map({{"reward_list", rewards}, {"money", city.money()}});
});

}  // namespace

}  // namespace localserver
