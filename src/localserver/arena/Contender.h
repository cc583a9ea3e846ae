#pragma once

#include "localserver/arena/Ladder.h"
#include "localserver/state/Goods.h"

#include <cstdint>
#include <string>

namespace localserver {

/// The part that the player who asks has in one of the arenas. It has no place on the ladder before his first
/// visit. His record:
///
///     rank           the same as on the ladder
///     today          `attacks`, `bought` and `admired`
///     pk_end         the end of his cool-down
///     refresh_end    until when he must keep his opponents
///     offer          their ranks; `turn` makes each offer another one
///     store          by page, then by item: `buy_num`
///     fought         1 once he has fought there: only then his rank is rewarded
///     settled        his rank when the last day ended
///     reward_fn      1 while the reward for it waits, in the arena of all servers
///     overtaken      1 until he has been told that somebody has taken his place
class Contender {
public:
    Contender(Caller& caller, const ArenaKind& kind);
    /// Lets him in: he gets a place, his day is renewed, and a battle that he has left is lost.
    static Contender visit(Caller& caller, const ArenaKind& kind);
    /// Once a day it pays the rank of the last one, and gives new attempts.
    void renewDay();

    Ladder ladder;
    Data record;

    std::string uid() const { return caller_.account->state["uid"].text(); }
    std::int64_t rank() const { return ladder.rankOf(uid()); }  ///< 0 without a place
    std::int64_t today(const char* count) const;
    void countToday(const char* count) { record["today"].set(count, today(count) + 1); }
    std::int64_t attemptsLeft() const;
    bool mayBuyAttempt() const;
    bool mayAdmire() const;

    const std::vector<Data> opponents() const { return record["offer"].values(); }
    void drawOpponents();
    /// One of his opponents, or for the best players one of the top three.
    bool mayAttack(std::int64_t place) const;

    /// A battle costs an attempt, and a lost one makes him wait.
    void countBattle(bool isWon);

    /// The items and resources for his last settled rank; nothing beyond the last band.
    Data reward() const;

private:
    void settle();

    Caller& caller_;
    const ArenaKind& kind_;
};

/// A constant of both arenas.
std::int64_t arenaRule(Caller& caller, const char* name);

}  // namespace localserver
