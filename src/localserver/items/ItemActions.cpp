#include "base/Text.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr double itemPrice = 30;

/// What one item saves, in seconds. Speed-ups are numbered by their strength.
double secondsOf(const std::string& item) {
    const auto digit = item.find_last_not_of("0123456789") + 1;
    return 300 * text::toNumber(item.substr(digit)).value_or(1);
}

/// Moves the end of whatever the item was used on; nothing when there is no such work.
Data hurry(Caller& caller, const Data& fields, double seconds) {
    const double now = std::floor(caller.now);
    const auto move = [&](Data work, const char* end) -> Data {
        if (!work || !work[end]) return {};
        work.set(end, std::max(now, work[end].number() - seconds));
        return work[end];
    };
    const std::string object = fields["object"].text();
    const Data city = caller.account->state["maincity"], wall = caller.account->state["wall_data"];
    if (fields["queue"]) return move(city["queue"][fields["queue"].text()], "time");
    if (object == "train") return move(wall["train_data"], "end_time");
    if (object == "repair") return move(wall["repair_data"], "end_time");
    const Data building = city["building_list"][object];
    if (building["build_id"].text() == "B2") return move(wall["wall_info"], "end_time");
    return building["train"].size() ? move(building["train"], "time") : move(building, "end_time");
}

const Action use("Use_All_Item", [](Caller& caller, const Data& fields) -> Answer {
    const std::string item = fields["itemId"].text();
    const double num = fields["itemNum"].number();
    if (num <= 0) return notAllowed();
    Goods goods(caller);
    const double missing = std::max(0.0, num - goods.count(item));
    const double price = missing * itemPrice;
    if (missing > 0 && (fields["isDiamond"].whole() != 2 || goods.count("D") < price)) return tooPoor();
    Data info = Data::map();
    if (fields["object"]) {
        const Data end = hurry(caller, fields, secondsOf(item) * num);
        if (!end) return notAllowed();
        info.set("extra", Data::map({{"endTime", end}}));
    }
    goods.add(item, missing - num);
    if (price > 0) goods.add("D", -price);
    Data answer = goods.answer(info);
    const Data effect = caller.world.tables.row("item", item)["effect"];
    for (const char* code : {"R", "W", "S", "I", "G"}) {
        if (!effect[code]) continue;
        goods.add(code, effect[code].number() * num);
        answer["syncItem"].append(Data::map({{"itemId", code}, {"num", goods.count(code)}}));
    }
    return answer;
});

const Action useForBuilding("Build_Use_Item", [](Caller& caller, const Data& fields) -> Answer {
    const std::string item = fields["item_id"].text();
    const double num = fields["num_item"].number();
    Goods goods(caller);
    if (num <= 0 || goods.count(item) < num) return tooPoor();
    const Data end = hurry(caller, fields, secondsOf(item) * num);
    if (end) goods.add(item, -num);
    return end ? Answer(Data::map({{"end_time", end}})) : notAllowed();
});

const Action buy("Buy_Item_By_Diamond", [](Caller& caller, const Data& fields) -> Answer {
    const double num = fields["item_num"].number();
    Goods goods(caller);
    if (num <= 0 || !goods.pay(Data::map({{"D", num * itemPrice}}))) return tooPoor();
    goods.add(fields["item_id"].text(), num);
    return goods.answer();
});

const Action bag("Request_Bag_Item", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"item_list", caller.account->state["bagView"]["item_list"].clone()}});
});

const Action money("Update_Money", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"money", caller.account->state["user_info"]["score"].clone()}});
});

}  // namespace

}  // namespace localserver
