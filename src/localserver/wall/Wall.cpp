#include "base/Json.h"
#include "localserver/state/Goods.h"

#include <cmath>

namespace localserver {

namespace {

constexpr double secondsPerRepair = 6;

Data wall(const Caller& caller) { return caller.account->state["wall_data"]; }

void addTraps(Caller& caller, const std::string& id, double sum, double hurt) {
    Data traps = wall(caller)["traps_list"];
    if (!traps.has(id)) traps.set(id, Data::map({{"sum", 0}, {"hurt", 0}}));
    traps[id].set("sum", std::max(0.0, traps[id]["sum"].number() + sum));
    traps[id].set("hurt", std::max(0.0, traps[id]["hurt"].number() + hurt));
}

/// Works whose time is over are done.
void finishOld(Caller& caller) {
    Data state = wall(caller);
    const auto finish = [&](const char* work, double hurt) {
        if (!state[work] || state[work]["end_time"].number() > caller.now) return;
        for (const auto& [id, count] : state[work]["traps_list"].entries())
            addTraps(caller, id, count.number(), hurt * count.number());
        state.set(work, {});
    };
    finish("train_data", 0);
    finish("repair_data", -1);
}

Data begin(Caller& caller, const char* work, const Data& traps, double seconds) {
    double num = 0;
    for (const Data& count : traps.values()) num += count.number();
    const double now = std::floor(caller.now);
    Data record = Data::map({{"start_time", now},
                             {"end_time", now + seconds * num},
                             {"total_time", seconds * num},
                             {"num", num},
                             {"traps_list", traps}});
    wall(caller).set(work, record);
    return record;
}

const Action view("City_Wall_View_Data", [](Caller& caller, const Data&) -> Answer {
    finishOld(caller);
    return Data::map({{"wall_data", wall(caller).clone()}});
});

const Action train("Train_Traps", [](Caller& caller, const Data& fields) -> Answer {
    finishOld(caller);
    const std::string id = fields["id"].text();
    const double num = fields["num"].number();
    const Data row = caller.world.tables.row("soldier", id + "_1");
    if (!row || num <= 0 || wall(caller)["train_data"]) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["need_res"], num)) return tooPoor();
    if (fields["quick"].whole() != 1)
        return goods.answer(Data::map({{"train_data", begin(caller, "train_data", Data::map({{id, num}}),
                                                            row["train_time"].number())}}));
    if (!goods.pay(Data::map({{"D", num}}))) return tooPoor();
    addTraps(caller, id, num, 0);
    return goods.answer(
        Data::map({{"traps_list", Data::map({{id, wall(caller)["traps_list"][id].clone()}})}}));
});

const Action repair("Recovery_Traps", [](Caller& caller, const Data& fields) -> Answer {
    finishOld(caller);
    Data traps = Data::map();
    for (const auto& [id, count] : readJson(fields["traps_list"].text()).data.entries())
        traps.set(id, std::min(count.number(), wall(caller)["traps_list"][id]["hurt"].number()));
    if (wall(caller)["repair_data"]) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"W", 50}}))) return tooPoor();
    if (fields["quick"].whole() != 1)
        return goods.answer(
            Data::map({{"repair_data", begin(caller, "repair_data", traps, secondsPerRepair)}}));
    for (const auto& [id, count] : traps.entries()) addTraps(caller, id, count.number(), -count.number());
    return goods.answer();
});

const Action destroy("Destroy_Traps", [](Caller& caller, const Data& fields) -> Answer {
    addTraps(caller, fields["id"].text(), -fields["num"].number(), 0);
    return Data::map();
});

/// What was paid comes back in part.
Answer cancel(Caller& caller, const char* work) {
    if (!wall(caller)[work]) return notAllowed();
    wall(caller).set(work, {});
    Goods goods(caller);
    goods.add("W", 25);
    return goods.answer();
}
const Action cancelTraining("Cancle_Train_Traps",
                            [](Caller& caller, const Data&) { return cancel(caller, "train_data"); });
const Action cancelRepair("Cancle_Recovery_Traps",
                          [](Caller& caller, const Data&) { return cancel(caller, "repair_data"); });

}  // namespace

}  // namespace localserver
