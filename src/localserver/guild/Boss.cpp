// The guild's boss: every fight pays its drops, and the damage is ranked among the fixed lords.

#include "base/Text.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

std::optional<Answer> meetBoss(Caller& caller, const Data&, Match& match) {
    match.enemy = fixedCamp(caller, "boss");
    return {};
}

Data countDamage(Caller& caller, const Fought& fought, Data verdict) {
    more(caller, "battles").set("bossOutput", std::llround(fought.output()));
    return award(caller, dropsOf(fought.record["campList"][2]), verdict);
}

const BattleEntry boss(BATTLE_TYPE::PVE_BOSS, {meetBoss, countDamage});

/// A fixed lord's damage is as much as his power.
const Action ranking("GroupAction.groupBossOutputRank", [](Caller& caller, const Data&) -> Answer {
    const auto rowOf = [](const Data& lord, const Data& output) {
        return Data::map({{"name", lord["name"]}, {"output_num", output.whole()}});
    };
    const Data own = rowOf(caller.account->state["lord"], more(caller, "battles")["bossOutput"]);
    std::vector<Data> rows{own};
    for (const Data& lord : shared(caller)["lords"].values()) rows.push_back(rowOf(lord, lord["sword"]));
    std::ranges::stable_sort(rows, std::greater(), [](const Data& row) { return row["output_num"].whole(); });

    Data info = Data::map();
    int place = 0;
    for (const Data& row : rows) {
        info.set(text::of(++place), row);
        if (row.isSame(own)) info.set("my_rank", place);
    }
    return info;
});

}  // namespace

}  // namespace localserver
