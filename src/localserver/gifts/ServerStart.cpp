// On some of its first days a new server has a reward for everybody, which waits for that one day.

#include "localserver/gifts/ServerStart.h"

#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

// These numbers go to the client in the view's `list`, so their order must stay.
enum State { notYet, claimable, taken, expired };

/// The numbers of the rewards that the player has taken.
Data takenOf(const Caller& caller) { return more(caller, "serverStart"); }

// Taken is asked first, or a reward already taken would turn into an expired one on the next day.
// Days count from 1: if the server opened on day 100 and it is day 102, today is 3, so a reward
// for day 3 is claimable, one for day 2 expired and one for day 5 not yet due.
State stateOf(Caller& caller, const std::string& number) {
    if (takenOf(caller).has(number)) return taken;
    const std::int64_t today = dayOf(caller.now) - dayOf(openingOf(caller)) + 1;
    const std::int64_t day = caller.world.tables.row("server_start", number)["day"].whole();
    if (today == day) return claimable;
    return today < day ? notYet : expired;
}

const Action view("FeedAction.newServerRewardView",
                  [](Caller& caller, const Data&) -> Answer { return serverStartOf(caller); });

// Both names carry the same midnight.
const LoginPart part([](Caller& caller, Data info) {
    for (const char* name : {"serv_start_time", "s_start_time"}) info.set(name, openingOf(caller));
});

const Action claim("FeedAction.getNewServerReward", [](Caller& caller, const Data& fields) -> Answer {
    const std::string number = fields["index"].text();
    const Data reward = caller.world.tables.row("server_start", number)["reward"];
    // An unknown number has no reward and is refused before its state is worked out.
    if (!reward || stateOf(caller, number) != claimable) return notAllowed();
    // The key alone makes the reward count as taken.
    takenOf(caller).set(number, 1);
    Goods goods(caller);
    goods.addAll(reward);
    return goods.answerWithMoney(Data::map({{"item_list", reward}}));
});

}  // namespace

// The shared opening time is cut down to its midnight, so a server opened late in the evening
// still has that whole day as its first.
std::int64_t openingOf(Caller& caller) { return startOfDay(dayOf(shared(caller)["opened"].number())); }

Data serverStartOf(Caller& caller) {
    Data list = Data::map();
    for (const auto& [number, row] : caller.world.tables.rows("server_start").entries())
        list.set(number, int(stateOf(caller, number)));
    // `overTime` is what is left of today, after which a claimable reward expires.
    return Data::map({{"list", list}, {"overTime", secondsLeftToday(caller)}});
}

}  // namespace localserver
