/*
 * Turns two camps into a battle record, runs that record to its end and reports what came of it.
 * `recordOf` builds the record with a fresh seed, `fight` runs it through the battle engine and
 * adds the casts as `replay`, and `Fought::outcome` sums up winner, damage and losses.
 * `heroListOf` and `award` serve the answer to the player. In the record the own camp is number 1
 * and the enemy number 2.
 */
#include "localserver/stage/Battles.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "localserver/hero/Heroes.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/task/Tasks.h"

namespace localserver {

namespace {

/// Whether the player's main task is one of the tutorial's.
bool isGuided(Caller& caller) {
    constexpr int lastGuideTask = 151;
    constexpr std::string_view prefix = "MQ_";
    const std::string task = Tasks(caller).mainTask();
    // `MQ_151` is still guided and `MQ_152` is not. A number that can't be read counts as 0 and so
    // as guided, while a task without the prefix never is.
    return task.starts_with(prefix) && text::toWhole(task.substr(prefix.size())).value_or(0) <= lastGuideTask;
}

Data bothOf(const Data& own, const Data& enemy) { return Data::map({{"1", own}, {"2", enemy}}); }

}  // namespace

double Fought::output() const {
    double sum = 0;
    // `sides` counts from 0, so the camp that the record calls 1 is at index 0 here.
    for (const battle::TeamStatistics& team : statistics.sides[0]) sum += team.output.value_or(0);
    return sum;
}

Data Fought::outcome() const {
    const auto lossesOf = [this](int camp) {
        Data losses = Data::map();
        for (const Data& team : record["campList"][camp].values()) {
            const int place = static_cast<int>(team["team_pos"].whole());
            // Losses are keyed by `team_pos`, so record and statistics have to agree on the places
            // of a camp.
            losses.set(text::of(place),
                       Data::map({{"dead", statistics.team(camp, place)->soldierDead.value_or(0)},
                                  {"hurt", 0},
                                  {"num", team["soldier"]["num"].whole()}}));
        }
        return losses;
    };
    const Data sides = statistics.getData();
    return Data::map({{"win", statistics.winner},
                      {"output", bothOf(sides["1"]["output"], sides["2"]["output"])},
                      {"soldier_dead_array", bothOf(lossesOf(1), lossesOf(2))},
                      {"names", record["names"].clone()},
                      {"pk_type", record["pk_type"]}});
}

Data recordOf(Caller& caller, const Match& match, std::optional<BATTLE_TYPE> type) {
    // The draw below 1 becomes a whole seed from 0 to 999,999,999: 0.25 gives 250,000,000.
    constexpr double seeds = 1e9;
    const Data record = Data::map({{"campList", bothOf(match.own.teams, match.enemy.teams)},
                                   {"lord", bothOf(match.own.lord, match.enemy.lord)},
                                   {"names", bothOf(match.own.name, match.enemy.name)},
                                   {"seed", static_cast<std::int64_t>(chance(caller) * seeds)},
                                   {"pk_type", type},
                                   {"guide", isGuided(caller)}});
    // JSON keeps fewer digits than a double has, and both sides must fight with the same numbers.
    return readJson(writeJson(record)).data;
}

std::optional<Fought> fight(Caller& caller, const Data& record) {
    const auto tables = caller.world.tables.forBattle();
    auto [read, error] = battle::readBattleRecord(record, *tables);
    if (!error.empty()) {
        log::warn("the local server refuses a battle: ", error);
        return {};
    }
    battle::BattleBase rerun(tables, std::move(read), {.isReplay = true});
    rerun.runToEnd();
    if (!rerun.skippedCasts().empty()) return {};
    // The clone keeps `replay` out of the caller's record. `notes` stays empty here.
    Fought fought{record.clone(), rerun.statistics()};
    fought.record.set("replay", fought.statistics.getData()["replay"]);
    return fought;
}

Data heroListOf(Caller& caller, const Data& teams) {
    const Heroes heroes(caller);
    Data list = Data::map();
    for (const Data& team : teams.values()) {
        const Data hero = heroes.find(team["heroidu"].text());
        // A hero who isn't found is left out, and two teams with the same hero share one entry.
        if (!hero) continue;
        Data entry = Data::map({{"vip_add_exp", 0}});
        for (const char* field : {"id", "lv", "exp", "sword", "star"}) entry.set(field, hero[field]);
        list.set(hero["id"].text(), entry);
    }
    return list;
}

Data award(Caller& caller, const Data& items, Data verdict) {
    Goods goods(caller);
    // Booked first, so that the money in the answer is the new total, whereas `item_list` holds
    // the amounts won.
    goods.addAll(items);
    verdict.set("item_list", items);
    return goods.answerWithMoney(verdict);
}

}  // namespace localserver
