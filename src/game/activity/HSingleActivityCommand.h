#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

struct Single_Activity {
    static constexpr HttpProxyCode action{"Single_Activity"};
    using Answer = Data;
};

/// The activity in which each player collects points for himself.
class HSingleActivityCommand : public HCommandBase {
public:
    /// The last answer: its `info`, and the `time` on the server's clock.
    const Data& getData() const { return data_; }
    void handleMsg(const Reply<Single_Activity>& reply);

private:
    Data data_ = Data::map();
};

class HSingleActivityProxy : public HttpProxyBase<HSingleActivityCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void singleActivityMassage() const;
};
