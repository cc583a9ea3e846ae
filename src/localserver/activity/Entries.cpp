// The list of timed events, from what each of them knows of the player.

#include "localserver/Actions.h"
#include "localserver/guild/BossState.h"

namespace localserver {

namespace {

enum Open { locked, open, closed };
enum { nothingToDo = 1, available = 2 };

Data entryOf(Caller& caller, const char* key) {
    const std::int64_t lv = caller.world.tables.row("f_funtion_unlock_mb", key)["lord_lv"].whole(1);
    const bool isUnlocked = caller.account->state["lord"]["lv"].whole() >= lv;
    return Data::map({{"key", key}, {"open", isUnlocked ? open : locked}, {"fn", available}, {"lv", lv}});
}

Data guildBoss(Caller& caller) {
    Data entry = entryOf(caller, "UNIONBARRIER");
    BossState boss(caller);
    if (!boss.guilds().own()) return entry;
    boss.catchUp();
    const Data told = boss.told();
    if (boss.isHere()) entry.set("last_time", told["boss_time"]);
    if (told["revive_time"].number() > 0) entry.set("revive_time", told["revive_time"]);
    return entry;
}

/// The client knows the guild's boss by its slot. There is no guild war, which would have the sixth.
const Action view("AttackAction.ActivityView", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"data", Data::map({{"1", entryOf(caller, "ARENA")},
                                          {"2", entryOf(caller, "DUNGEON")},
                                          {"3", entryOf(caller, "CROSS_ARENA")},
                                          {"4", entryOf(caller, "EXPEDITION_A")},
                                          {"5", guildBoss(caller)}})}});
});

}  // namespace

}  // namespace localserver
