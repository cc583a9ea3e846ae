/*
 * Puts a battle into words. A table of lines is indexed by where the battle is told, who won and
 * whether places changed; each line names a text and the facts for its gaps. `fill` looks up those
 * facts through `tell` and hands them to the language manager. How a fighter is named is passed in
 * as a function, since the two public texts differ in what they call a robot.
 */
#include "game/arena/ArenaTexts.h"

#include "core/language/LangManager.h"
#include "game/arena/ArenaTables.h"

namespace {

/// Which of a battle's facts fill a text's {1}, {2} and {3}.
enum Fact { None, A, D, RankOfA, RankOfD };  // the attacker and the defender

// Facts that a line doesn't name are `None`, which `tell` turns into empty text.
struct Line {
    const char* key = nullptr;
    Fact facts[3] = {};
};
constexpr Line ticker{"arena_tips23", {A, D, RankOfA}};

// By place, by the winner, by whether they have changed places.
constexpr Line lines[3][2][2] = {
    {{{"arena_tips19", {D}}, {"arena_tips12", {D, RankOfA}}},
     {{"arena_tips13", {D, A}}, {"arena_tips35", {A, D, RankOfD}}}},
    {{{"arena_tips26", {A, D}}, {"arena_tips27", {A, D, RankOfA}}},
     {{"arena_tips35", {A, D, RankOfD}}, {"arena_tips28", {D, A}}}},
    {{{"arena_tips26", {A, D}}, {"arena_tips27", {A, D, RankOfA}}},
     {{"arena_tips28", {D, A}}, {"arena_tips35", {A, D, RankOfD}}}},
};

// As the player tells it, by whether he has attacked: places kept, places changed, the attacker beaten.
constexpr Line ownWords[2][3] = {
    {{"arena_tips20", {A}}, {"arena_tips15", {A, RankOfD}}, {"arena_tips14", {A}}},
    {{"arena_tips19", {D}}, {"arena_tips12", {D, RankOfA}}, {"arena_tips13", {D, A}}},
};

using NameOf = Finished(const ArenaFighter&);

std::string tell(Fact fact, const ArenaBattle& battle, NameOf* nameOf) {
    // `None` falls to the defender here, but the next check returns before he is used. A party
    // that the record lacks also gives empty text.
    const bool isAttackers = fact == A || fact == RankOfA;
    const auto& party = isAttackers ? battle.offensive : battle.defensive;
    if (fact == None || !party) return "";
    return fact == A || fact == D ? nameOf(*party).text : text::of(party->rank);
}

std::string fill(const Line& line, const ArenaBattle& battle, NameOf* nameOf) {
    const auto& [first, second, third] = line.facts;
    return _TM(line.key, tell(first, battle, nameOf), tell(second, battle, nameOf),
               tell(third, battle, nameOf))
        .text;
}

// Guards the indices: the tables are entered with these values less 1, so anything but 1 and 2
// would read outside them.
bool isEither(int value) { return value == 1 || value == 2; }

}  // namespace

Finished shownName(const ArenaFighter& fighter) {
    if (!fighter.isRobot()) return {fighter.name};
    // The name depends on the rank in this very record, so one robot may be named differently in
    // two battles.
    return _T(text::of("Arena_NPC_", arena_refresh_rule::getSectionByRank(fighter.rank)));
}

std::string battleText(const ArenaBattle& battle, ArenaLogPlace place) {
    // Must come first: `Ticker` has no entry in `lines`, and its text depends on neither the
    // winner nor the change of places.
    if (place == ArenaLogPlace::Ticker) return fill(ticker, battle, shownName);
    if (!isEither(battle.win) || !isEither(battle.rank_change)) return "";
    // On the player's own page, `win` 1 and `rank_change` 2 pick `lines[0][0][1]`, "arena_tips12",
    // filled with the defender's name and the attacker's rank.
    return fill(lines[int(place)][battle.win - 1][battle.rank_change - 1], battle, shownName);
}

std::string createLogText(const ArenaBattle& battle, const std::string& uid) {
    constexpr int beaten = 3;
    if (!battle.offensive || !isEither(battle.win)) return "";
    // When the defender has won, `rank_change` is ignored and the third column is taken.
    const int outcome = battle.win == 2 ? beaten : battle.rank_change;
    if (outcome != beaten && !isEither(outcome)) return "";
    // The comparison gives row 1 if this player attacked, and otherwise row 0, which takes him for
    // the defender without checking his uid.
    return fill(ownWords[battle.offensive->uid == uid][outcome - 1], battle,
                [](const ArenaFighter& fighter) { return Finished{fighter.name}; });
}
