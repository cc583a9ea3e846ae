// The battles of a ladder: the last ones can be read by everybody, and replayed.

#include "localserver/arena/ArenaLogs.h"

#include "base/Text.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

// Keeps the recent battles of a ladder with their videos and makes the lists that a player reads.
// logArenaBattle numbers a battle and stores it under the same key in "log" and "videos".
// arenaLogsOf first has some battles fought if they are due, through fightFor, which logs them the
// same way, and then filters the log.
constexpr std::int64_t mostKept = 40, shown = 10, top = 3;

std::string keyOf(std::int64_t number) { return text::of("arena", number); }

Data partyOf(const Data& figure) {
    Data party = Data::map();
    // A few fields are copied, so an entry keeps the names and ranks as they were when it was
    // logged.
    for (const char* field : {"uid", "name", "rank", "npc_id"}) party.set(field, figure[field]);
    return party;
}

bool isOfTheTop(const Data& battle) {
    return battle["offensive"]["rank"].whole() <= top && battle["defensive"]["rank"].whole() <= top;
}

/// A battle in which nobody can rise, so that there is something to see.
void fightFor(Caller& caller, const ArenaKind& kind, const Ladder& ladder, std::int64_t attacker,
              std::int64_t defender) {
    const Match match{ladder.campAt(attacker), ladder.campAt(defender)};
    const auto fought = fight(caller, recordOf(caller, match, kind.type));
    // Without a fight nothing is logged.
    if (!fought) return;
    Data video = fought->record.clone();
    // The outcome is merged into the copy, as logArenaBattle takes "win" from the video.
    for (const auto& [field, value] : fought->outcome().entries()) video.set(field, value);
    logArenaBattle(caller, ladder, ladder.figureAt(attacker), ladder.figureAt(defender), false, video);
}

/// The start data can name a `challenger` by his place, who has attacked the player from above.
void meetChallenger(Caller& caller, const ArenaKind& kind, const Ladder& ladder, const std::string& uid) {
    Data own = mapAt(mapAt(caller.account->state, "more"), kind.name);
    const std::int64_t place = own["challenger"].whole();
    if (place == 0) return;
    // Cleared before the fight, so a challenger attacks once and not at every look at the logs.
    own.set("challenger", {});
    fightFor(caller, kind, ladder, place, ladder.rankOf(uid));
}

/// The newest first.
template <class Wanted>
Data listOf(const std::vector<Data>& battles, Wanted isWanted) {
    Data list = Data::list();
    // Runs from the back, where the newest are. Only wanted battles count towards the ten, so a
    // player's own can lie further back.
    for (auto battle = battles.rbegin(); battle != battles.rend(); ++battle)
        if (std::int64_t(list.size()) < shown && isWanted(*battle)) list.append(battle->clone());
    return list;
}

}  // namespace

void logArenaBattle(const Caller& caller, const Ladder& ladder, const Data& attacker, const Data& defender,
                    bool hasMoved, const Data& video) {
    Data record = ladder.record;
    // The count only grows, so no key is used twice, even after old battles are dropped.
    const std::int64_t number = record["battles"].whole() + 1;
    record.set("battles", number);
    mapAt(record, "log")
        .set(keyOf(number), Data::map({{"time", static_cast<std::int64_t>(caller.now)},
                                       {"pk_key", keyOf(number)},
                                       {"win", video["win"]},
                                       {"rank_change", hasMoved ? 2 : 1},
                                       {"offensive", partyOf(attacker)},
                                       {"defensive", partyOf(defender)}}));
    mapAt(record, "videos").set(keyOf(number), video);
    // Battle 45 drops battle 5 and leaves 6 to 45, which are 40. Up to battle 40 the key names
    // none that exists. Both lists lose the same key, so a logged battle keeps its replay.
    for (const char* list : {"log", "videos"}) record[list].set(keyOf(number - mostKept), {});
}

Data arenaLogsOf(Caller& caller, const ArenaKind& kind, const Ladder& ladder, const std::string& uid) {
    // Second attacks first, then third attacks second. Once one is logged, the count is set and
    // this doesn't happen again.
    if (!ladder.record["battles"])
        for (const auto& [attacker, defender] : {std::pair{2, 1}, {3, 2}})
            fightFor(caller, kind, ladder, attacker, defender);
    // Must come before the log is read, or the challenger's battle would be missing from the
    // lists.
    meetChallenger(caller, kind, ladder, uid);
    const std::vector<Data> battles = ladder.record["log"].values();
    const auto isOwn = [&](const Data& battle) {
        return battle["offensive"]["uid"].text() == uid || battle["defensive"]["uid"].text() == uid;
    };
    return Data::map({{"uid", uid},
                      {"arenaLog", listOf(battles, isOwn)},
                      {"top3_log", listOf(battles, isOfTheTop)},
                      {"new10_log", listOf(battles, [](const Data&) { return true; })}});
}

}  // namespace localserver
