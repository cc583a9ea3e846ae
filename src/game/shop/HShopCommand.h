#pragma once

#include "game/shop/ShopActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// What the diamond shop sells, with the goods of the day on its last page. `DailyShopMgr` keeps those.
class HShopCommand : public HCommandBase {
public:
    void handleMsg(const Reply<Diamond_Shop_Buy>& reply);
    void handleMsg(const Reply<Daily_Shop_View_Data>& reply);
    void handleMsg(const Reply<Daily_Shop_Buy>& reply);
    void handleMsg(const Reply<Daily_Shop_Refresh>& reply);
};

class HShopProxy : public HttpProxyBase<HShopCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestBuyItem(int id, int num) const;
    void requestDailyShopViewData() const;
    void requestBuyDailyItem(int id, int buyType) const;
    void requestDailyShopRefresh() const;
};
