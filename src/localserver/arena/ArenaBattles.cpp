// Challenges on the ladders. Who beats a better one takes his place.

#include "localserver/arena/ArenaLogs.h"
#include "localserver/arena/Contender.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

// Lets a challenge begin and books its result, for both arenas. admit checks the challenge and
// fills the match, settle counts the battle, moves the ranks, logs it and pays the points, and
// findVideo looks up a replay. The two entries at the end bind these to the battle types.
constexpr double pointsForWin = 20, pointsForDefeat = 10;

template <const ArenaKind& kind>
std::optional<Answer> admit(Caller& caller, const Data& fields, Match& match) {
    const Contender self = Contender::visit(caller, kind);
    const std::int64_t place = fields["rank"].whole();
    if (!self.mayAttack(place)) return Answer::refusal("msg_code_817");
    if (self.attemptsLeft() <= 0) return Answer::refusal("arena_tips9");
    if (self.record["pk_end"].number() > caller.now) return Answer::refusal("msg_code_4");
    match.enemy = self.ladder.campAt(place);
    match.own.lord.set("rank", self.rank());
    // The only way in which settle learns whom the player has challenged.
    match.notes.set("opponent", place);
    return {};
}

/// A player who loses his place hears of it, and gets other opponents.
void takePlace(Contender& self, const ArenaKind& kind, std::int64_t place) {
    // Must come before the swap, after which this place belongs to the winner. Without an account
    // there is nobody to tell, and only the places change.
    if (Account* loser = self.ladder.accountAt(place)) {
        Data part = mapAt(mapAt(loser->state, "more"), kind.name);
        part.set("overtaken", 1);
        part.set("offer", {});
    }
    self.ladder.swap(self.rank(), place);
}

template <const ArenaKind& kind>
Data settle(Caller& caller, const Fought& fought, Data verdict) {
    Contender self = Contender::visit(caller, kind);
    self.countBattle(fought.isWon());
    countDeed(caller, kind.deed);

    const std::int64_t before = self.rank(), place = fought.notes["opponent"].whole();
    // Only a win over a better place moves anyone. From rank 12, beating 8 swaps the two, while
    // beating 15 changes nothing.
    const bool rises = fought.isWon() && place < before;
    if (rises) takePlace(self, kind, place);
    // The figures are read after the swap, so the log has the new ranks. The loser then stands on
    // the winner's former place.
    logArenaBattle(caller, self.ladder, self.ladder.figureAt(self.rank()),
                   self.ladder.figureAt(rises ? before : place), rises, keptRecord(caller, verdict));
    // Drawn only now, since the choice has to fit the new rank.
    if (rises) self.drawOpponents();

    constexpr int allStars = 3;
    verdict.set("star", fought.isWon() ? allStars : 0);
    Data points = Data::map();
    for (const char* coin : kind.points) points.set(coin, fought.isWon() ? pointsForWin : pointsForDefeat);
    if (&kind == &crossArena) return award(caller, points, verdict);
    Goods goods(caller);  // these the client doesn't book by itself
    goods.addAll(points);
    verdict.set("item_list", points);
    return goods.answer(verdict);
}

template <const ArenaKind& kind>
Data findVideo(Caller& caller, const Data& fields) {
    // The key is the "pk_key" that the log gives with each battle.
    return Ladder(caller, kind).record["videos"][fields["pk_key"].text()];
}

const BattleEntry ownBattles(BATTLE_TYPE::PVP_ARENA,
                             {admit<ownArena>, settle<ownArena>, findVideo<ownArena>});
const BattleEntry crossBattles(BATTLE_TYPE::PVP_CROSS_ARENA,
                               {admit<crossArena>, settle<crossArena>, findVideo<crossArena>});

}  // namespace

}  // namespace localserver
