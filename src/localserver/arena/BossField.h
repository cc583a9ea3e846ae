#pragma once

#include "localserver/arena/BossFight.h"
#include "localserver/camelot/MapPlayers.h"

#include <string>
#include <vector>

namespace localserver {

/// The running fight against a world boss, on the map that all players share. The event's two bosses take
/// turns. Making one lets the time pass that has gone by: the lords of the start data walk and strike, and a
/// fight whose time is over ends.
///
/// It lies under "running" among the last fights, with their fields and these besides:
///
///     number    the boss's number in the event
///     end       when its time is over
///     bosses    `hp`, `max` and `pos` of each, by id
///     deeds     what the lords have done so far
class BossField {
public:
    explicit BossField(Caller& caller);

    /// The bosses of the event, as the client lists them.
    Data bossList() const;
    /// Those on the map, as its records have them.
    Data bosses() const;
    /// By the damage so far, with the rows of the player who asks.
    Data rankings() const { return rankingsFor(uid_); }

    // --- The player who asks
    Data place() const { return self_["place"]; }
    double reviveTime() const;
    void endWaiting();
    std::int64_t inspirations() const;
    void addInspiration();
    /// Fights preset 1 against the boss, and answers with the record that tells of it.
    Data attack(const std::string& bossId);

    // --- Who is on the map
    Data others() const;
    void enter();
    void leave();
    /// Nothing happens for a path that leads off the map, or is longer than a record can tell.
    void move(const Data& path);

private:
    void begin(std::int64_t number, double end);
    void finish();
    void letLordsAct();
    void walkLord(const std::string& uid);
    Data lordAt(const std::string& uid) const;
    void strike(const std::string& uid, const std::string& bossId, double damage);
    std::string standing(bool smallOnly) const;
    std::string bigBoss() const;
    Data rankingsFor(const std::string& uid) const;
    Data self(const std::string& uid) const;
    void tellAll(const char* command, const Data& body) const;
    void tellRankings() const;

    Caller& caller_;
    std::string uid_;
    Data state_;  ///< the levels of the event's bosses, and the players on the map
    Data fight_, self_;
};

}  // namespace localserver
