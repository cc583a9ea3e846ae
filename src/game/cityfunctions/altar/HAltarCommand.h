#pragma once

#include "game/city/BuildingCommand.h"
#include "net/http/HttpProxyBase.h"

#include <string>

struct Prison_Altar {
    static constexpr HttpProxyCode action{"Prison_Altar"};
    struct Answer {
        double startTime = 0, endTime = 0;
    };
};

/// How long what was given at the altar helps the player.
class HAltarCommand : public BuildingCommand {
public:
    struct Altar {
        double startTime = 0, endTime = 0;  ///< on the server's clock
    };

    HAltarCommand();

    const Altar& getData() const { return data_; }

    void handleMsg(const Reply<Prison_Altar>& reply);

private:
    Altar data_;
};

class HAltarProxy : public HttpProxyBase<HAltarCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestPrisonAltar() const;
};
