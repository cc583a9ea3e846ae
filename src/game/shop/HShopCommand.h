#pragma once

#include "game/shop/ShopActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// The shop for diamonds, and the one whose goods change every day.
class HShopCommand : public HCommandBase {
public:
    /// Goods of the day; besides, `free_reset` refreshes were used and `next_ref_time` brings new ones.
    const Data& dailyShopData() const { return dailyShopData_; }

    void handleMsg(const Reply<Diamond_Shop_Buy>& reply);
    void handleMsg(const Reply<Daily_Shop_View_Data>& reply);
    void handleMsg(const Reply<Daily_Shop_Buy>& reply);
    void handleMsg(const Reply<Daily_Shop_Refresh>& reply);

private:
    Data dailyShopData_ = Data::map();
};

class HShopProxy : public HttpProxyBase<HShopCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestBuyItem(int id, int num) const;
    void requestDailyShopViewData() const;
    void requestBuyDailyItem(int id, Daily_Shop_Buy::Way buyType) const;
    void requestDailyShopRefresh() const;
};
