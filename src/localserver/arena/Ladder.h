#pragma once

#include "localserver/stage/Battles.h"
#include "localserver/task/Deeds.h"

#include <cstdint>
#include <vector>

namespace localserver {

/// All that tells one arena from the other.
struct ArenaKind {
    const char* name;  ///< of its ladder, and of the player's part in it: see `Contender`
    BATTLE_TYPE type;
    std::size_t offered;                   ///< opponents at a time
    const char* opponents;                 ///< the answers' field for them
    std::vector<const char*> points;       ///< the items in which its shops are paid, by their pages
    const char *prices, *store, *rewards;  ///< tables
    deed::Name deed;
};
extern const ArenaKind ownArena, crossArena;

/// The places of an arena, which all accounts share. The fixed lords and robots hold the first ones; accounts
/// join below, and win places from then on.
class Ladder {
public:
    Ladder(Caller& caller, const ArenaKind& kind);

    std::int64_t size() const;
    /// 0 for who has no place.
    std::int64_t rankOf(const std::string& uid) const;
    /// Gives the account a place, if it has none.
    void join(Account& account);
    void swap(std::int64_t a, std::int64_t b);
    /// The account that holds a place; null for a lord or a robot of the server.
    Account* accountAt(std::int64_t rank) const;

    /// What lists and battles show of who stands there.
    Data figureAt(std::int64_t rank) const;
    Camp campAt(std::int64_t rank) const;
    /// How often he has been admired, by who he is.
    std::int64_t admirationsOf(std::int64_t rank) const;
    void admire(std::int64_t rank);

    /// "log" and "videos": see `ArenaLogs.cpp`.
    Data record;

private:
    std::string lordAbove(std::int64_t rank) const;
    void put(std::int64_t rank, const Data& holder);

    Caller& caller_;
    const ArenaKind& kind_;
    Data seats_;  ///< by rank a uid, or the number of a robot
};

}  // namespace localserver
