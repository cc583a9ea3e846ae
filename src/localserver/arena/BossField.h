#pragma once

#include "localserver/arena/BossFight.h"
#include "localserver/arena/BossMap.h"

#include <string>
#include <vector>

namespace localserver {

/// The running fight against a world boss. The event's two bosses take turns.
///
/// It lies under "running" among the last fights, with their fields and these besides:
///
///     number    the boss's number in the event
///     end       when its time is over
///     bosses    `hp`, `max` and `pos` of each, by id
///     deeds     what the lords have done so far
///
/// Of a player it keeps `isTired` after an attack, and `revive`, the time when he has recovered; and how
/// often he has `inspired` his troops for the fight that ends at `against`.
class BossField {
public:
    explicit BossField(Caller& caller);

    /// Lets the time pass that has gone by: the lords of the start data walk and strike, and a fight whose
    /// time is over ends.
    void catchUp();

    BossMap map;

    /// The bosses of the event, as the client lists them.
    Data bossList() const;
    /// Those on the map, as its records have them.
    Data bosses() const;
    /// By the damage so far, with the rows of the player who asks.
    Data rankings() const { return rankingsFor(uid_); }

    // --- The player who asks
    void enter();
    double reviveTime() const;
    bool hasFallen() const;  ///< the big boss, which ends the fight early
    void endWaiting();
    std::int64_t inspirations() const;
    /// The share of damage that they add, 1 at most.
    double inspiredBonus() const;
    void addInspiration();
    /// Fights preset 1 against the boss, and answers with the record that tells of it.
    Data attack(const std::string& bossId);

private:
    void begin(std::int64_t number, double end);
    void finish();
    void letLordsAct();
    void strike(const std::string& uid, const std::string& bossId, double damage);
    std::string standing(bool smallOnly) const;
    std::string bigBoss() const;
    Data rankingsFor(const std::string& uid) const;
    void tellRankings() const;

    Caller& caller_;
    std::string uid_;
    Data state_;  ///< with the levels of the event's bosses
    Data fight_, self_;
};

}  // namespace localserver
