/*
 * Holds the arena's rules as plain functions of their arguments: whether a challenge may start,
 * and which opponents stand on which side.
 */
#include "game/arena/ArenaChallenge.h"

#include <algorithm>
#include <iterator>

ArenaVerdict judgeChallenge(const ArenaInfo& info, const ArenaFighter& opponent, double now) {
    // The first obstacle found decides. A missing settlement time counts as 0 and so as closed.
    if (info.isClosed || info.settlement.value_or(0) <= now) return ArenaVerdict::Closed;
    if (info.coolDown > now) return ArenaVerdict::Resting;
    if (info.own.attack_num <= 0) return ArenaVerdict::NoAttempts;
    return opponent.uid == info.my_info.uid ? ArenaVerdict::OwnLord : ArenaVerdict::Fight;
}

bool mayAttackTop(int ownRank) {
    constexpr int last = 20;
    return ownRank >= 1 && ownRank <= last;
}

ArenaSides placeOpponents(const std::vector<ArenaFighter>& opponents, int ownRank) {
    constexpr std::size_t places = 3;
    ArenaSides sides;
    for (const ArenaFighter& opponent : opponents) {
        // Without a rank of his own (0) the player has nobody below him, and all opponents go to
        // the upper side.
        const bool isWorse = ownRank > 0 && opponent.rank > ownRank;
        (isWorse ? sides.lower : sides.upper).push_back(opponent);
    }
    // Moves what exceeds three to a side that has fewer: 5 upper and 1 lower become 3 and 3.
    const auto lend = [](std::vector<ArenaFighter>& from, std::vector<ArenaFighter>& to) {
        if (from.size() <= places || to.size() >= places) return;
        std::move(from.begin() + places, from.end(), std::back_inserter(to));
        from.resize(places);
    };
    lend(sides.upper, sides.lower);
    lend(sides.lower, sides.upper);
    // Lending may overfill the receiver: 8 upper and 1 lower give 3 and 6, cut to 3 here.
    for (auto* side : {&sides.lower, &sides.upper}) side->resize(std::min(side->size(), places));
    return sides;
}
