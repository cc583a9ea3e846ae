#include "game/arena/ArenaTexts.h"

#include "core/language/LangManager.h"
#include "game/arena/ArenaTables.h"

namespace {

/// Which of a battle's facts fill a text's {1}, {2} and {3}.
enum Fact { None, A, D, RankOfA, RankOfD };  // the attacker and the defender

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

std::string tell(Fact fact, const ArenaBattle& battle) {
    const bool isAttackers = fact == A || fact == RankOfA;
    const auto& party = isAttackers ? battle.offensive : battle.defensive;
    if (fact == None || !party) return "";
    return fact == A || fact == D ? shownName(*party).text : text::of(party->rank);
}

}  // namespace

Finished shownName(const ArenaFighter& fighter) {
    if (!fighter.isRobot()) return {fighter.name};
    return _T(text::of("Arena_NPC_", arena_refresh_rule::getSectionByRank(fighter.rank)));
}

std::string battleText(const ArenaBattle& battle, ArenaLogPlace place) {
    const auto isEither = [](int value) { return value == 1 || value == 2; };
    const Line* line = &ticker;
    if (place != ArenaLogPlace::Ticker) {
        if (!isEither(battle.win) || !isEither(battle.rank_change)) return "";
        line = &lines[int(place)][battle.win - 1][battle.rank_change - 1];
    }
    return _TM(line->key, tell(line->facts[0], battle), tell(line->facts[1], battle),
               tell(line->facts[2], battle))
        .text;
}
