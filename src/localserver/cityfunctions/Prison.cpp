// The lords whom the player holds, and the altar that gains by their deaths. Each waits for his sentence,
// then a day for his execution, and then goes free. Nobody pays a ransom.

#include "localserver/cityfunctions/Prison.h"

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/city/City.h"
#include "localserver/guild/Guilds.h"
#include "localserver/items/Items.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

#include <cmath>

namespace localserver {

namespace {

constexpr double daysGrace = 86'400;
constexpr double blessing = 2 * 3600;
constexpr const char *prison = "B25", *altarBuilding = "B16";

Data effectOfPrison(Caller& caller) {
    const City city(caller);
    return city.row(prison, city.levelOf(prison))["effect"];
}

// The prisoner is a handle on his record, so the caller sees the change. Both times are rounded
// down to whole seconds.
void beginState(Data prisoner, int state, double start, double seconds) {
    prisoner.set("state", state);
    prisoner.set("sTime", std::floor(start));
    prisoner.set("eTime", std::floor(start + seconds));
}

/// By their uids, as they are now.
Data prisoners(Caller& caller) {
    Data held = more(caller, "prison");
    const auto isOver = [&](const Data& prisoner, int state) {
        return prisoner["state"].whole() == state && prisoner["eTime"].number() <= caller.now;
    };
    const std::size_t before = held.size();
    for (const auto& [uid, prisoner] : held.entries()) {
        // The day of grace starts when the sentence's wait ended, not when somebody looks, so a
        // late call gives the same times. The next test follows in the same pass, so both periods
        // may run out at once: if the wait ended at 1000, the grace ends at 87400, and a call at
        // 90000 frees him directly.
        if (isOver(prisoner, jailState::killWait))
            beginState(prisoner, jailState::kill, prisoner["eTime"].number(), daysGrace);
        if (isOver(prisoner, jailState::kill)) held.set(uid, {});
    }
    // Moving on to the next state doesn't change the number of prisoners, so the client is told
    // only when somebody went free.
    if (held.size() != before) tellPrisoners(caller);
    return held;
}

// Lets prisoners go free in time even if the player never opens the prison.
const Chore watchTime([](Caller& caller) { prisoners(caller); });

const Action view("Prison_View_Data", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"jailList", Data::list(prisoners(caller).clone().values())}});
});

const Action release("Prison_Release_Lord", [](Caller& caller, const Data& fields) -> Answer {
    const std::string uid = fields["uid"].text();
    if (!prisoners(caller).has(uid)) return notAllowed();
    prisoners(caller).set(uid, {});
    return Data::map();
});

const Action ransom("Prison_Set_Ransom", [](Caller& caller, const Data& fields) -> Answer {
    Data prisoner = prisoners(caller)[fields["uid"].text()];
    // A missing number reads as -1 and is refused, while a ransom of 0 is accepted.
    const std::int64_t amount = fields["num"].whole(-1);
    if (!prisoner || amount < 0) return notAllowed();
    prisoner.set("ransom", amount);
    return Data::map();
});

// --- The altar

void bless(Caller& caller) {
    // Without an altar an execution brings no blessing. With one, a further execution starts the
    // two hours afresh instead of adding to them: blessed at 1000 it ends at 8200, and blessed
    // again at 5000 it ends at 12200.
    if (City(caller).levelOf(altarBuilding) == 0) return;
    const double now = std::floor(caller.now);
    Data altar = more(caller, "altar");
    altar.set("startTime", now);
    altar.set("endTime", now + blessing);
}

/// Who can't wait for the sentence pays with an item.
const Action execute("Prison_Executed", [](Caller& caller, const Data& fields) -> Answer {
    const std::string uid = fields["uid"].text();
    Data held = prisoners(caller);
    const std::int64_t state = held[uid]["state"].whole();
    if (state != jailState::killWait && state != jailState::kill) return notAllowed();
    Goods goods(caller);
    // The item is needed only while the sentence is still awaited. A refusal returns before the
    // prisoner is removed, so he stays if it can't be paid.
    if (state == jailState::killWait)
        if (const auto refusal = spend(caller, goods, "FLASH_KILL", 1, Lacking::Bought)) return *refusal;
    held.set(uid, {});
    // The blessing is stored before the answer is put together, so that time_buff is read with the
    // new period in place.
    bless(caller);
    return goods.answer(Data::map({{"time_buff", timeBuffs(caller)}}));
});

const Action altar("Prison_Altar", [](Caller& caller, const Data&) -> Answer {
    const Data period = more(caller, "altar");
    return Data::map({{"startTime", period["startTime"]},
                      {"endTime", period["endTime"]},
                      {"time_buff", timeBuffs(caller)}});
});

}  // namespace

void tellPrisoners(const Caller& caller) {
    caller.push("Ack_Arrest_Lord", Data::map({{"num", more(caller, "prison").size()}}));
}

bool arrest(Caller& caller, const std::string& uid, double when) {
    const Data lord = lordRecordOf(caller, uid), effect = effectOfPrison(caller);
    // Those whose time is over are let go first, so their places count as free when the room is
    // checked.
    Data held = prisoners(caller);
    if (!lord || held.has(uid) || std::int64_t(held.size()) >= effect["capture_limit"].whole()) return false;
    const Data guild = Guilds(caller).of(uid);
    Data prisoner = Data::map({{"uid", uid},
                               {"fashionId", lord["fashion"]},
                               {"weaponId", lord["weapon"]},
                               {"wingId", lord["wing"]},
                               {"gid", guild["gid"]},
                               {"gName", guild["g_name"]},
                               {"gSName", guild["g_s_name"]}});
    for (const char* field : {"name", "head", "lv", "k", "x", "y"}) prisoner.set(field, lord[field]);
    // The wait counts from the given moment, which may lie before the present one. Its length
    // comes from the prison's level.
    beginState(prisoner, jailState::killWait, when, effect["execute_time"].number());
    held.set(uid, prisoner);
    tellPrisoners(caller);
    return true;
}

// The effect depends on the altar's level now, not on that at the execution. The period is passed
// on without a test whether it still runs, and that is left to whoever uses the boost.
Boost altarBoost(Caller& caller) {
    const std::string level = text::of(City(caller).levelOf(altarBuilding));
    const Data period = more(caller, "altar");
    Data shares = Data::map();
    addEffects(shares, caller.world.tables.row("building_buff", altarBuilding)[level]);
    return {shares, period["startTime"].number(), period["endTime"].number()};
}

/// It holds at least as long as his sentence.
Boost prisonBoost(Caller& caller) {
    const City city(caller);
    Boost boost{Data::map(), 0, 0};
    std::int64_t highest = 0;
    // If the table has a row for the next level, the prison isn't at its top yet and gives
    // nothing.
    if (city.row(prison, city.levelOf(prison) + 1)) return boost;
    // Of several prisoners with the same highest level, the first one met sets the end, since a
    // later one has to be higher to replace him. With levels 12, 20 and 20 it is the first 20.
    for (const Data& prisoner : prisoners(caller).values())
        if (prisoner["lv"].whole() > highest) {
            highest = prisoner["lv"].whole();
            boost.end = prisoner["eTime"].number();
        }
    // Both ends of a band belong to it. The highest level alone picks the band, so further
    // prisoners of lower levels add nothing.
    for (const Data& band : caller.world.tables.rows("brannock_imprison_effect").values())
        if (band["imprison_low_lv"].whole() <= highest && highest <= band["imprison_limit_lv"].whole())
            boost.effect.set("9_atk_a", band["effect"]["atk_a"]);
    return boost;
}

}  // namespace localserver
