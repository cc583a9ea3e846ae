/*
 * Keeps the player's climb in his account: lasting grades for each difficulty, counters for the
 * day and the run under way. Constructing a Tower fetches that record and empties the counters on
 * a new day, so they are current before any method reads them. Each floor won goes through climb,
 * which ends the run when no floor follows. Table keys are joined from difficulty, floor and
 * grade, as in "_1_1".
 */
#include "localserver/campaign/Tower.h"

#include "base/Text.h"
#include "localserver/state/Records.h"
#include "localserver/vip/Vip.h"

#include <algorithm>
#include <cmath>

namespace localserver {

Tower::Tower(Caller& caller)
    : record(mapAt(mapAt(caller.account->state, "more"), "tower")),
      rules(caller.world.tables.rows("dungeon_chanllenge")),
      caller_(caller) {
    if (isNewDay(caller, record)) record.set("today", Data::map());
}

std::string Tower::floorKey(std::int64_t floor) const { return text::of(type(), "_", floor); }

Data Tower::row(const char* table, std::int64_t floor, std::int64_t grade) const {
    return caller_.world.tables.row(table, text::of(floorKey(floor), "_", grade));
}

Data Tower::box(std::int64_t floor) const {
    return caller_.world.tables.row("dungeon_reward_target", floorKey(floor))["reward"].clone();
}

Data Tower::difficulty(const std::string& id) const { return mapAt(mapAt(record, "difficulties"), id); }

Data Tower::bestGrades(const std::string& id) const { return mapAt(difficulty(id), "grades"); }

bool Tower::isOpen(const std::string& id) const {
    Tables& tables = caller_.world.tables;
    const Data shown = tables.row("dungeon_show", id);
    // A difficulty with a `condition` also needs the one named there to have been climbed to
    // `barrier_num`.
    return shown && tables.row("dungeon", id + "_1_1") &&
           caller_.account->state["lord"]["lv"].whole() >= shown["lord_lv"].whole() &&
           (!shown["condition"] || bestFloor(shown["condition"].text()) >= rules["barrier_num"].whole());
}

void Tower::countToday(const char* counter) const { mapAt(record, "today").set(counter, today(counter) + 1); }

std::int64_t Tower::resetsADay() const {
    // A privilege of 0 still leaves one reset.
    return std::max<std::int64_t>(1, std::llround(Vip(caller_).lastingPrivilege("dungeon_num")));
}

void Tower::climb(std::int64_t grade) {
    const std::string floor = text::of(reached() + 1);
    Data best = bestGrades(type()), own = difficulty(type());
    // The lasting grade never falls, while the run notes what was won now: a 2 after an earlier 3
    // leaves 3 here and 2 there.
    best.set(floor, std::max(best[floor].whole(), grade));
    mapAt(run(), "grades").set(floor, grade);
    run().set("lv", reached() + 1);
    if (row("dungeon", reached() + 1, 1)) return;
    // Only a reward not yet earned becomes ready, so finishing again cannot bring back one that
    // has moved on.
    if (own["reward"].whole() == notEarned) own.set("reward", int(ready));
    endRun();
}

void Tower::endRun() {
    difficulty(type()).set("attack", 1);
    record.set("run", {});
}

}  // namespace localserver
