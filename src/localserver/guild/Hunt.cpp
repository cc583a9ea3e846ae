// The treasure hunt: a few times a day a member turns the wheel for guild honour.

#include "localserver/guild/Guilds.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <algorithm>

namespace localserver {

namespace {

// Lets a member pay guild honour for a draw from a pool, a limited number of times a day. The
// honour and the day's count both lie in his purse, so the draw changes them there and `tell`
// reads them back for the answer.
constexpr std::int64_t drawsADay = 5;
constexpr auto pool = "60";

Data drawsOf(const Caller& caller, const Guilds& guilds) {
    Data draws = mapAt(guilds.purse(), "hunt");
    // The count is reset when it is first looked at on a new day, so read it through here and not
    // from the purse.
    if (isNewDay(caller, draws)) draws.set("num", 0);
    return draws;
}
Data tell(const Caller& caller, const Guilds& guilds) {
    return Data::map({{"honor", guilds.purse()["honor"].number()},
                      {"today_num", drawsOf(caller, guilds)["num"]},
                      {"max", drawsADay}});
}

const Action view("GroupAction.lotteryView", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    return guilds.own() ? Answer(tell(caller, guilds)) : notAllowed();
});

const Action draw("GroupAction.lottery", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    Data purse = guilds.purse(), draws = drawsOf(caller, guilds);
    // Worked out before the checks, but stored only after them, so a refused draw costs nothing.
    const double left =
        purse["honor"].number() - caller.world.tables.row("union_lottery_general", "price").number();
    if (!guilds.own()) return notAllowed();
    if (draws["num"].whole() >= drawsADay) return Answer::refusal("msg_code_224");
    if (left < 0) return Answer::refusal("msg_code_222");
    purse.set("honor", left);
    draws.set("num", draws["num"].whole() + 1);

    const auto wheel = caller.world.tables.row("f_lottery_list", pool).values();
    const Data won = drawFromPool(caller, pool);
    // The client needs the place on the wheel, which is found by "r1" and counted from 1: the
    // third entry has offset 2 and is sent as 3.
    const auto place = std::ranges::find(wheel, won["r1"], [](const Data& entry) { return entry["r1"]; });
    Goods goods(caller);
    goods.addAll(won["item"]);
    // Built after paying and counting, so it shows the new values.
    Data answer = tell(caller, guilds);
    answer.set("index", place - wheel.begin() + 1);
    answer.set("item_list", won["item"].clone());
    return goods.answerWithMoney(answer);
});

}  // namespace

}  // namespace localserver
