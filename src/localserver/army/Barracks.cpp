#include "base/Text.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace localserver {

namespace {

Data soldierOf(Caller& caller, const std::string& id) {
    Data list = caller.account->state["soldier_list"];
    if (!list.has(id))
        list.set(id, Data::map({{"soldier_id", id}, {"lv", 1}, {"sum", 0}, {"hurt", 0}, {"march", 0}}));
    return list[id];
}

void countReady(Data& soldier) {
    soldier.set("curnum", soldier["sum"].number() - soldier["hurt"].number() - soldier["march"].number());
}

void addSoldiers(Caller& caller, const std::string& id, double count) {
    Data soldier = soldierOf(caller, id);
    soldier.set("sum", soldier["sum"].number() + count);
    countReady(soldier);
}

/// A job ends before its time only for diamonds, which a `type` of 1 offers. They are taken here.
std::optional<Answer> refuseEarlyEnd(City& city, double end, const Data& fields) {
    const double left = std::floor(end) - city.now();
    if (left <= 0) return {};
    if (fields["type"].whole() != 1) return notAllowed();
    if (!city.payForTime(left)) return Answer::refusal("word_diamondsIn");
    return {};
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
    City city(caller);
    Data building = city.building(fields["build_idu"]);
    const Data training = building["train"];
    if (!training.size()) return notAllowed();
    if (const auto refusal = refuseEarlyEnd(city, training["time"].number(), fields)) return *refusal;
    addSoldiers(caller, training["soldier_id"].text(), training["num"].number());
    building.set("train", {});
    return Data::map(
        {{"money", city.money()}, {"soldier_id", training["soldier_id"]}, {"num", training["num"]}});
});

/// Any hospital ends the cure of all. Those who were in it, the "cnum" of each kind, are well again.
const Action finishCure("BuildingAction.finishCure", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    Data hospital = city.cure();
    if (!hospital || city.building(fields["build_idu"])["build_id"].text() != "B17") return notAllowed();
    if (const auto refusal = refuseEarlyEnd(city, hospital["curetime"].number(), fields)) return *refusal;
    for (Data& soldier : caller.account->state["soldier_list"].values()) {
        soldier.set("hurt", std::max(0.0, soldier["hurt"].number() - soldier["cnum"].number()));
        soldier.set("cnum", 0);
        countReady(soldier);
    }
    hospital.set("curetime", {});
    return Data::map({{"money", city.money()}});
});

const Action list("GET_USER_SOLDIER", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"soldier_list", caller.account->state["soldier_list"].clone()}});
});

/// Tells in any case how long the hospital still heals.
Answer withCure(Caller& caller, Answer answer) {
    answer.info.set("curetime_cd", std::max(0.0, City(caller).cure()["curetime"].number() - caller.now));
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
