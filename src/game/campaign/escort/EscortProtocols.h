#pragma once

#include "net/ProtocolNames.h"
#include "net/gate/Protocol.h"

/// The binary records of the escort map's server, each with the code by which a socket hands it on.
struct EscortProtocols {
    struct Record {
        SOCKET_STP code;
        Protocol protocol;
    };

    EscortProtocols();

    const Record mPTLogin;      ///< the answer to entering the map; it ends after a `langid` that is not 0
    const Record mPTUserEnter;  ///< another player has entered
    const Record mEscortEnd;    ///< the escorts of these players are over
    const Record mPTPK;         ///< a player is robbed
};
