#include "localserver/city/City.h"

#include <algorithm>

namespace localserver {

namespace {

/// Items that shorten the work of a build queue. The first effect of such an item is its seconds.
const Action use("BuildingAction.buildUseItem", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    const std::string item = fields["item_id"].text();
    const std::int64_t count = fields["num_item"].whole(1);
    Data queue = city.workOn(fields["build_idu"]);
    const Data effect = caller.world.tables.row("item", item)["effect"];
    if (!queue || count < 1 || effect.size() == 0) return Answer::refusal("word_unlockCondition");
    if (!city.pay(Data::map({{"need_item", Data::map({{item, count}})}})))
        return Answer::refusal("castle_resLack");
    const double seconds = effect.values().front().number() * double(count);
    queue.set("time", std::max(city.now(), queue["time"].number() - seconds));
    return Data::map({{"money", city.money()}, {"end_time", queue["time"]}});
});

}  // namespace

}  // namespace localserver
