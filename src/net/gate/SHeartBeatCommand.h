#pragma once

#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

/// The gate's answers to the heartbeat bring the server's clock, and show that the connection works.
class SHeartBeatCommand : public SCommandBase {
public:
    SHeartBeatCommand();
};

class SHeartBeatProxy : public ProxyBase<SHeartBeatCommand> {
public:
    using ProxyBase::ProxyBase;
    void requestHeartBeat() const;
    void requestEmptyHeart() const;
};
