#pragma once

#include "localserver/Actions.h"

#include <string>
#include <vector>

namespace localserver {

/// Who is on the map of the world bosses: the players who are connected, and the lords of the start data, who
/// walk round it. It lies under "worldBoss" of the shared state.
class BossMap {
public:
    explicit BossMap(Caller& caller);

    std::vector<std::string> players() const;
    void tell(const std::string& uid, const char* command, const Data& body) const;
    void tellAll(const char* command, const Data& body) const;

    // --- The player who asks
    Data place() const { return placeOf(uid_); }
    /// Everybody else, as the map's records have them.
    Data others() const;
    void enter();
    void leave();
    /// Nothing happens for a path that leads off the map, or is longer than a record can tell.
    void move(const Data& path);

    /// To the next place of the round, which lies in sight.
    void walkLord(const std::string& uid);

private:
    Data firstPlace() const;
    Data placeOf(const std::string& uid) const;
    Data lordAt(const std::string& uid) const;
    Data playerAt(const std::string& uid, const Data& place) const;

    Caller& caller_;
    std::string uid_;
    Data state_;
};

}  // namespace localserver
