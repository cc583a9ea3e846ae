// The list of timed events, from what each of them knows of the player.

#include "localserver/activity/Points.h"
#include "localserver/arena/BossField.h"
#include "localserver/guild/BossState.h"
#include "localserver/state/Records.h"

#include <cmath>

namespace localserver {

namespace {

enum Open { locked, open, closed };
constexpr int available =
    2;  ///< always: an arena without free battles has its shop, its ranking and more battles

/// The ranks settle with the day.
void addArena(Caller& caller, Data entry) { entry.set("last_time", secondsLeftToday(caller)); }

/// A round lasts until the day ends.
void addExpedition(Caller& caller, Data entry) {
    const double now = std::floor(caller.now);
    entry.set("time",
              Data::map({{"time_part", 1}, {"start", now}, {"end", now + double(secondsLeftToday(caller))}}));
}

void addGuildBoss(Caller& caller, Data entry) {
    BossState boss(caller);
    if (!boss.guilds().own()) return;
    boss.catchUp();
    const Data told = boss.told();
    if (boss.isHere()) entry.set("last_time", told["boss_time"]);
    if (told["revive_time"].number() > 0) entry.set("revive_time", told["revive_time"]);
}

/// The event's bosses take turns.
void addWorldBosses(Caller& caller, Data entry) {
    Data stays = Data::map();
    BossField field(caller);
    field.catchUp();
    for (const auto& [number, boss] : field.bossList().entries())
        stays.set(number, Data::map({{"on", boss["on"]}, {"last_time", boss["last_time"]}}));
    entry.set("time", stays);
}

void addPoints(Caller& caller, Data entry) {
    for (const auto& [field, value] : pointsOf(caller).entries()) entry.set(field, value);
}

/// Clients know the guild's boss by its slot. There is no guild war, which would have the sixth.
struct Event {
    const char *slot, *key;
    void (*add)(Caller& caller, Data entry);
};
constexpr Event events[] = {
    {"1", "ARENA", addArena},
    {"2", "DUNGEON", nullptr},
    {"3", "CROSS_ARENA", addArena},
    {"4", "EXPEDITION_A", addExpedition},
    {"5", "UNIONBARRIER", addGuildBoss},
    {"7", "WORLDBOSS", addWorldBosses},
    {"8", "PERSONAL_ACTIVITY", addPoints},
};

const Action view("AttackAction.ActivityView", [](Caller& caller, const Data&) -> Answer {
    Data entries = Data::map();
    for (const Event& event : events) {
        const std::int64_t lv = caller.world.tables.row("f_funtion_unlock_mb", event.key)["lord_lv"].whole(1);
        const bool isUnlocked = caller.account->state["lord"]["lv"].whole() >= lv;
        const Data entry = Data::map(
            {{"key", event.key}, {"open", isUnlocked ? open : locked}, {"fn", available}, {"lv", lv}});
        if (isUnlocked && event.add) event.add(caller, entry);
        entries.set(event.slot, entry);
    }
    return Data::map({{"data", entries}});
});

}  // namespace

}  // namespace localserver
