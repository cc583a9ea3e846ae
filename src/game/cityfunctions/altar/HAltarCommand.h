#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <string>

struct Prison_Altar {
    static constexpr HttpProxyCode action{"Prison_Altar"};
    struct Answer {
        double startTime = 0, endTime = 0;
    };
};

/// How long what was given at the altar helps the player.
class HAltarCommand : public HCommandBase {
public:
    struct Altar {
        std::string idu;
        std::string buildingId = "B16";
        int buildingLv = 1;
        double startTime = 0, endTime = 0;  ///< on the server's clock
    };

    const Altar& getData() const { return data_; }
    const std::string& getIdu() const { return data_.idu; }
    void setIdu(const std::string& idu) { data_.idu = idu; }
    const std::string& getBuildingId() const { return data_.buildingId; }
    void setBuildingId(const std::string& id) { data_.buildingId = id; }
    int getLv() const { return data_.buildingLv; }
    void setLv(int lv) { data_.buildingLv = lv; }

    void handleMsg(const Reply<Prison_Altar>& reply);

private:
    Altar data_;
};

class HAltarProxy : public HttpProxyBase<HAltarCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestPrisonAltar() const;
};
