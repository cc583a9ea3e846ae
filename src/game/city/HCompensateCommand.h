/*
 * Declares the two requests about the compensation, the command that holds their results and the
 * proxy that sends them. A request goes out through the proxy, and its reply comes back to the
 * handleMsg overload for that type.
 */
#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

struct Break_City_Compensate_Item_List {
    static constexpr HttpProxyCode action{"Break_City_Compensate_Item_List"};
    struct Answer {
        Data item_list;  ///< counts by their ids
    };
};
struct Get_Break_City_Compensate {
    static constexpr HttpProxyCode action{"Get_Break_City_Compensate"};
    // Nothing is read from this reply; its arrival is what counts.
    struct Answer {};
};

/// What the player gets after his city was taken.
class HCompensateCommand : public HCommandBase {
public:
    // The login sends these very numbers, so they must not be renumbered.
    enum Status { Waits = 1, None = 2 };

    /// Bound: `refershIndex` counts what was taken.
    HCompensateCommand() { bindData_.set("refershIndex", 0); }

    int getCompensateStatus() const { return status_; }
    void setCompensateStatus(int status) { status_ = status; }
    const Data& item_list() const { return itemList_; }

    void handleMsg(const Reply<Break_City_Compensate_Item_List>& reply);
    void handleMsg(const Reply<Get_Break_City_Compensate>& reply);

private:
    // Stays None until the login step tells otherwise.
    int status_ = None;
    Data itemList_ = Data::map();
};

class HCompensateProxy : public HttpProxyBase<HCompensateCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestBreakCityCompensateItemList() const;
    void requestGetBreakCityCompensate() const;
};
