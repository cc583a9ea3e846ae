// The battles of a ladder: the last ones can be read by everybody, and replayed.

#include "localserver/arena/ArenaLogs.h"

#include "base/Text.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

constexpr std::int64_t mostKept = 40, shown = 10, top = 3;

std::string keyOf(std::int64_t number) { return text::of("arena", number); }

Data partyOf(const Data& figure) {
    Data party = Data::map();
    for (const char* field : {"uid", "name", "rank", "npc_id"}) party.set(field, figure[field]);
    return party;
}

bool isOfTheTop(const Data& battle) {
    return battle["offensive"]["rank"].whole() <= top && battle["defensive"]["rank"].whole() <= top;
}

/// Who attacks whom, by their ranks, so that there is something to see.
void fightForTheTop(Caller& caller, const ArenaKind& kind, const Ladder& ladder) {
    for (const auto& [attacker, defender] : {std::pair{2, 1}, {3, 2}}) {
        const Match match{ladder.campAt(attacker), ladder.campAt(defender)};
        const auto fought = fight(caller, recordOf(caller, match, kind.type));
        if (!fought) continue;
        Data video = fought->record.clone();
        for (const auto& [field, value] : fought->outcome().entries()) video.set(field, value);
        logArenaBattle(caller, ladder, ladder.figureAt(attacker), ladder.figureAt(defender), false, video);
    }
}

/// The newest first.
template <class Wanted>
Data listOf(const std::vector<Data>& battles, Wanted isWanted) {
    Data list = Data::list();
    for (auto battle = battles.rbegin(); battle != battles.rend(); ++battle)
        if (std::int64_t(list.size()) < shown && isWanted(*battle)) list.append(battle->clone());
    return list;
}

}  // namespace

void logArenaBattle(const Caller& caller, const Ladder& ladder, const Data& attacker, const Data& defender,
                    bool hasMoved, const Data& video) {
    Data record = ladder.record;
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
    for (const char* list : {"log", "videos"}) record[list].set(keyOf(number - mostKept), {});
}

Data arenaLogsOf(Caller& caller, const ArenaKind& kind, const Ladder& ladder, const std::string& uid) {
    if (!ladder.record["battles"]) fightForTheTop(caller, kind, ladder);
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
