#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <functional>

struct Rank_View {
    static constexpr HttpProxyCode action{"Rank_View"};
    static constexpr int pageLength = 20;
    int type = 0;
    int page = 1;
    std::function<void(const Data& info)> received;
    Data fields() const { return Data::map({{"page_num", pageLength}, {"type", type}, {"page", page}}); }
    using Answer = Data;
};

/// Rankings go page by page to whoever asks; nothing of them is kept.
class HRankCommand : public HCommandBase {
public:
    void handleMsg(const Reply<Rank_View>& reply) {
        if (reply.asked.received) reply.asked.received(reply.answer);
    }
};

class HRankProxy : public HttpProxyBase<HRankCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestRankViewData(int type, int page, std::function<void(const Data& info)> received = {}) const;
};
