/*
 * Gives items and diamonds when the client's version differs from the one that the account was
 * last rewarded for.
 */
#include "localserver/Actions.h"

namespace localserver {

namespace {

/// Once for each version that follows the player's first one.
const Action take("FeedAction.getUpdateReward", [](Caller& caller, const Data& fields) -> Answer {
    // A copied Data shares its content, so what is set through `state` changes the account.
    Data state = caller.account->state;
    if (state["rewarded_version"] == fields["mb_version"]) return Answer::refusal("update_rewardTaken");
    state.set("rewarded_version", fields["mb_version"]);

    const Data reward = Data::map({{"PW2", 2}, {"EXPH3", 5}});
    Data items = state["bagView"]["item_list"];
    // Adds to the bag: 3 of PW2 become 5.
    reward.each(
        [&](std::string_view id, const Data& count) { items.set(id, items[id].number() + count.number()); });
    Data money = state["user_info"]["score"];
    money.set("D", money["D"].number() + 50);
    return Data::map({{"reward", reward}, {"money", money}});
});

}  // namespace

}  // namespace localserver
