// The ancient expedition. A round lasts until the day ends; within it heroes keep their wounds and anger, and
// fallen soldiers leave the pool.

#include "localserver/campaign/Expedition.h"

#include "localserver/campaign/Units.h"
#include "localserver/lord/Lord.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr int opened = 2;  ///< in `open_box`

Data ruleOf(Caller& caller, const char* name) { return caller.world.tables.row("expedition_general", name); }
Data stagesOf(Caller& caller) { return caller.world.tables.rows("themeactivity_expedition_formation"); }

/// `pass`, `open_box`, `soldier_num` and "heroes". The round of the start data counts as today's.
Data roundOf(Caller& caller) {
    Data round = mapAt(mapAt(caller.account->state, "more"), "expedition");
    // Read before isNewDay is given the record. A round with a `pass` but no `day` comes from the
    // start data and must keep its progress; without this test the reset below would wipe it.
    const bool isGiven = round["pass"] && !round["day"];
    if (isNewDay(caller, round) && !isGiven) {
        round.set("pass", 0);
        round.set("soldier_num", ruleOf(caller, "soldier_num"));
        for (const char* list : {"open_box", "heroes"}) round.set(list, Data::map());
    }
    return round;
}

bool isBoxWaiting(const Data& round) {
    // Only the box of the latest stage passed is looked at: with `pass` 3 it waits until
    // `open_box` has the opened mark under "3". That is enough, since admit lets nobody on to
    // stage 4 before then. With `pass` 0 there is no box.
    return round["pass"].whole() > 0 && round["open_box"][round["pass"].text()].whole() != opened;
}

bool hasFallen(const Data& round, const std::string& hero) {
    // A hero without an entry has not fought in this round and counts as being at full health.
    return round["heroes"][hero]["rate_hp"].number(1) <= 0;
}

/// Health and anger of those who have fought, with the soldiers and rows that were chosen for them.
Data heroesOf(Caller& caller) {
    // Cloned because the soldiers and rows added below belong in the answer alone. Written into
    // the round itself, they would lie among the wounds and outlive a change of formation.
    Data heroes = roundOf(caller)["heroes"].clone();
    for (const auto& [hero, choice] : Formations(caller).heroesIn(expeditionForm).entries())
        for (const char* field : {"soldier_id", "hero_pos"})
            if (choice[field]) mapAt(heroes, hero).set(field, choice[field]);
    return heroes;
}

/// The stronger half of the fixed lords have come through every day.
Data namesOfFinishers(Caller& caller) {
    const std::vector<std::string> lords = fixedLords(caller);
    Data names = Data::list();
    // The division rounds down, so of 5 lords 2 are named.
    for (std::size_t i = 0; i < lords.size() / 2; ++i) names.append(lordRecordOf(caller, lords[i])["name"]);
    // The player joins them once no stage follows the last one he passed.
    if (!stagesOf(caller)[roundOf(caller)["pass"].whole() + 1])
        names.append(caller.account->state["lord"]["name"]);
    return names;
}

const Action view("AttackExpeditionAction.themeView", [](Caller& caller, const Data&) -> Answer {
    const Data round = roundOf(caller);
    return Data::map({{"pass", round["pass"]},
                      {"open_box", round["open_box"].clone()},
                      {"soldier_num", round["soldier_num"]},
                      {"hero_list", heroesOf(caller)},
                      {"pass_info", namesOfFinishers(caller)},
                      {"residue", secondsLeftToday(caller)}});
});

const Action openBox("AttackExpeditionAction.themeOpenBox", [](Caller& caller, const Data&) -> Answer {
    const Data round = roundOf(caller);
    if (!isBoxWaiting(round)) return notAllowed();
    // The mark is set before the goods are given, and a repeated request then fails the test
    // above. It stands under the number of the stage, so the next stage has a box of its own.
    round["open_box"].set(round["pass"].text(), opened);
    const Data content = stagesOf(caller)[round["pass"].whole()]["must_reward"].clone();
    Goods goods(caller);
    goods.addAll(content);
    return goods.answer(Data::map({{"reward_list", content}}));
});

const Action buySoldiers(
    "AttackExpeditionAction.buySoldier", [](Caller& caller, const Data& fields) -> Answer {
        const std::int64_t count = countOf(fields["num"]);
        if (count == 0) return notAllowed();
        Goods goods(caller);
        // The table holds the price of one soldier, and the count goes in as the factor. The pool
        // grows only after the payment succeeds.
        if (!goods.pay(Data::map({{"D", ruleOf(caller, "soldier_unit_price")}}), double(count)))
            return tooPoor();
        Data round = roundOf(caller);
        round.set("soldier_num", round["soldier_num"].whole() + count);
        return goods.answer(Data::map({{"add_num", count}}));
    });

/// A record's anger of 0 would stand for the usual start, which is more.
void bringWounds(Data property, const Data& kept) {
    // 1000 health at a rate of 0.336 becomes 336. At 0.0003 it would round to 0, and a hero who
    // survived would enter the battle dead; hence the lower bound of 1.
    property.set("hp", std::max(1.0, std::round(property["hp"].number() * kept["rate_hp"].number())));
    property.set("anger", std::max(1.0, kept["anger"].number()));
}

std::optional<Answer> admit(Caller& caller, const Data&, Match& match) {
    const Data round = roundOf(caller), stage = stagesOf(caller)[round["pass"].whole() + 1];
    // Asked before the stage, so a player who has passed the last one is still told of its box and
    // not merely refused.
    if (isBoxWaiting(round)) return Answer::refusal("Expedition_boxWaits");
    if (!stage) return notAllowed();

    // A local count that shares the pool out among the teams in their order: with 500 soldiers and
    // squads of 300, 300 and 200 they get 300, 200 and 0. The round keeps its number here, for
    // only the dead are taken off, in keepWounds.
    std::int64_t pool = round["soldier_num"].whole();
    for (const Data& team : match.own.teams.values()) {
        const std::string hero = team["heroidu"].text();
        if (hasFallen(round, hero)) return Answer::refusal("Expedition_tips13");
        if (const Data kept = round["heroes"][hero]) bringWounds(team["property"], kept);
        const std::int64_t squad = std::min(pool, team["soldier"]["num"].whole());
        team["soldier"].set("num", squad);
        pool -= squad;
    }
    match.enemy = campOfUnits(caller, stage["formation"], stage["power"].whole());
    // Lets settle tell whether the round in which the battle began is still running.
    match.notes.set("day", round["day"]);
    return {};
}

void keepWounds(Caller& caller, Data round, const Fought& fought) {
    for (const Data& team : fought.record["campList"][1].values()) {
        const battle::TeamStatistics& left = *fought.statistics.team(1, int(team["team_pos"].whole()));
        // A team without a residual value counts as fallen. Otherwise the rate is taken of the
        // full health and not of what the hero brought along: 450 left of 1500 is 0.3, whatever he
        // started with. It is capped at 1.
        const double health = left.residualHP.value_or(0) / team["property"]["hp_max"].number();
        round["heroes"].set(
            team["heroidu"].text(),
            Data::map({{"rate_hp", std::min(health, 1.0)},
                       {"anger", std::max(0L, std::lround(left.residualAnger.value_or(0)))}}));
        round.set("soldier_num", round["soldier_num"].whole() - left.soldierDead.value_or(0));
    }
    Formations formations(caller);
    LineUp living = formations.stored(expeditionForm);
    // Must follow the loop above, since hasFallen reads the rates just stored. A fallen hero left
    // in the formation would make admit refuse the next battle.
    std::erase_if(living, [&](const Squad& squad) { return hasFallen(round, squad.hero); });
    formations.keep(expeditionForm, living);
}

/// A battle that outlasts its round counts for nothing.
Data settle(Caller& caller, const Fought& fought, Data verdict) {
    Data round = roundOf(caller);
    // roundOf may just have begun a new round. Wounds and losses of an older battle must not fall
    // on its fresh heroes and full pool.
    if (round["day"].number() == fought.notes["day"].number()) {
        keepWounds(caller, round, fought);
        // Wounds are kept after a defeat as well; only a victory moves the player on and thereby
        // makes a box wait for him.
        if (fought.isWon()) round.set("pass", round["pass"].whole() + 1);
    }
    return award(caller, Data::map(), verdict);
}

const BattleEntry stages(BATTLE_TYPE::PVE_ANCIENT_EP, {admit, settle});

}  // namespace

Data withExpedition(Caller& caller, Data store) {
    store.set("soldier_num", roundOf(caller)["soldier_num"]);
    store.set("theme_expedition_herolist", heroesOf(caller));
    return store;
}

}  // namespace localserver
