#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

struct Single_Activity {
    static constexpr HttpProxyCode action{"Single_Activity"};
    struct Answer {
        int section = 0;     ///< the player's band in the tables
        int rewardID = 0;    ///< the period that the band has now
        double scores = 0;   ///< his points
        double endTime = 0;  ///< of the period, on the server's clock
    };
};

/// The event in which each player collects points for himself.
class HSingleActivityCommand : public HCommandBase {
public:
    /// The last answer.
    const Single_Activity::Answer& getData() const { return data_; }
    void handleMsg(const Reply<Single_Activity>& reply);

private:
    Single_Activity::Answer data_;
};

class HSingleActivityProxy : public HttpProxyBase<HSingleActivityCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void singleActivityMassage() const;
};
