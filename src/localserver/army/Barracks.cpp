#include "base/Text.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <algorithm>

namespace localserver {

namespace {

Data soldierOf(Caller& caller, const std::string& id) {
    Data list = caller.account->state["soldier_list"];
    if (!list.has(id))
        list.set(id, Data::map({{"soldier_id", id}, {"lv", 1}, {"sum", 0}, {"hurt", 0}, {"march", 0}}));
    return list[id];
}

void addSoldiers(Caller& caller, const std::string& id, double count) {
    Data soldier = soldierOf(caller, id);
    soldier.set("sum", soldier["sum"].number() + count);
    soldier.set("curnum", soldier["sum"].number() - soldier["hurt"].number() - soldier["march"].number());
}

const Action train("TRAIN_SOLDIER", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["soldier_id"].text();
    const double num = fields["num_soldier"].number();
    const Data row = caller.world.tables.row("soldier", id + "_1");
    Data building = City(caller).building(fields["build_idu"]);
    if (!row || !building || num <= 0 || building["train"].size()) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["need_res"], num)) return tooPoor();
    if (fields["quick"].whole() == 1) {
        if (!goods.pay(Data::map({{"D", num}}))) return tooPoor();
        addSoldiers(caller, id, num);
        return goods.answer();
    }
    const double seconds = num * row["train_time"].number(), end = caller.now + seconds;
    building.set("train",
                 Data::map({{"soldier_id", id}, {"time", end}, {"total_time", seconds}, {"num", num}}));
    return goods.answer(Data::map({{"end_time", end}}));
});

const Action finish("TRAIN_SOLDIER_FINSH", [](Caller& caller, const Data& fields) -> Answer {
    Data building = City(caller).building(fields["build_idu"]);
    const Data training = building["train"];
    if (!training.size()) return notAllowed();
    Goods goods(caller);
    const double left = training["time"].number() - caller.now;
    constexpr double secondsPerDiamond = 60;
    if (left > 0 &&
        (fields["type"].whole() != 1 || !goods.pay(Data::map({{"D", 1 + left / secondsPerDiamond}}))))
        return notAllowed();
    addSoldiers(caller, training["soldier_id"].text(), training["num"].number());
    building.set("train", {});
    return goods.answer(Data::map({{"soldier_id", training["soldier_id"]}, {"num", training["num"]}}));
});

const Action list("GET_USER_SOLDIER", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"soldier_list", caller.account->state["soldier_list"].clone()}});
});

/// Tells in any case how long the hospital still heals.
Answer withCure(Caller& caller, Answer answer) {
    for (const Data& building : City(caller).buildings().values())
        if (building["build_id"].text() == "B17")
            answer.info.set("curetime_cd", std::max(0.0, building["curetime"].number() - caller.now));
    return answer;
}

const Action fire("FIRE_SOLDIER", [](Caller& caller, const Data& fields) -> Answer {
    const Data soldier = soldierOf(caller, fields["soldier_id"].text());
    const double num = fields["num_soldier"].number();
    if (num <= 0 || num > soldier["sum"].number() - soldier["march"].number())
        return withCure(caller, notAllowed());
    addSoldiers(caller, fields["soldier_id"].text(), -num);
    return withCure(caller, Data::map());
});

const Action view("TRAIN_SOLDIERVIEW", [](Caller& caller, const Data& fields) -> Answer {
    return Data::map({{"train", City(caller).building(fields["build_idu"])["train"]}});
});

}  // namespace

}  // namespace localserver
