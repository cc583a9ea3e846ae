#pragma once

#include "base/Signal.h"
#include "game/camelot/avatars/MapRecords.h"
#include "net/side/SocketBase.h"

#include <map>
#include <string>

/// A player who takes his treasure across the map.
struct EscortTraveller {
    MapPlayer player;
    int b_id = 0;  ///< the kind of his box
};

/// The connection to the map on which players escort their treasures, and who travels there. No screen opens
/// it yet.
class EscortMap {
public:
    EscortMap();

    void enter(const std::string& host, int port);
    void leave();

    const std::map<std::string, EscortTraveller>& travellers() const { return travellers_; }  ///< by uid
    int ownBox() const { return ownBox_; }  ///< the kind of the player's own box; 0 without an escort
    Signal<> changed;
    Signal<const std::string& /*uid*/> robbed;

private:
    void listen(SOCKET_STP code, const Protocol& form, std::function<void(const Data& record)> take);
    void add(const Data& user);

    /// The records of the map's server: the answer to entering, which ends after a `langid` that is not 0;
    /// another player has entered; the escorts of these players are over; a player is robbed.
    const Protocol mPTLogin, mPTUserEnter, mEscortEnd, mPTPK;
    SocketBase socket_;
    Scope connection_;
    std::map<std::string, EscortTraveller> travellers_;
    int ownBox_ = 0;
};
