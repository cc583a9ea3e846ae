#pragma once

#include "game/items/ItemActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// Writes what the server says of items and currencies to where they are kept, and shows what has risen. Also
/// follows up what an item was used for.
class HItemsCommand : public HCommandBase {
public:
    HItemsCommand();

    // --- Present counts. With `silent` nobody counts anew what depends on an item that is used up.
    void updateItemNum(const std::vector<SyncItem>& counts);  ///< nothing is shown
    void updateItemNumOne(const std::string& code, double count, bool silent = false);
    void updateItemNums(const std::vector<SyncItem>& counts, bool silent = false);
    // --- Gains
    void addItemNums(const std::vector<SyncItem>& gains, bool silent = false);

    void handleMsg(const Reply<Use_All_Item>& reply);
    void handleMsg(const Reply<Build_Use_Item>& reply);
    void handleMsg(const Reply<Buy_Item_By_Diamond>& reply);
    void handleMsg(const Reply<Request_Bag_Item>& reply);
    void handleMsg(const Reply<Update_Money>& reply);

private:
    /// How much more it is now.
    static double set(const std::string& code, double count, bool silent);
    /// False when the city isn't known yet.
    static bool speedUp(const Use_All_Item& used, double end);
};

class HItemsProxy : public HttpProxyBase<HItemsCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestUseItem(const Use_All_Item& use) const;
    void requestUseBuildItem(const Build_Use_Item& use) const;
    void requestBuyItem(const std::string& item_id, int item_num) const;
    // --- All counts anew, without a mask. No screen needs them: each answer tells what it has changed.
    void requestGetItem() const;
    void updateMoney() const;
};
