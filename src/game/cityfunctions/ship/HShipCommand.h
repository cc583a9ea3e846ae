#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

/// States of goods by their ids.
using ShipStates = std::vector<std::pair<int, std::optional<int>>>;
struct ShipOffer {
    double endTime = 0;
    ShipStates normal, special;
};

struct Ship_View_Data {
    static constexpr HttpProxyCode action{"Ship_View_Data"};
    using Answer = ShipOffer;
};
struct Ship_Item_Lock {
    static constexpr HttpProxyCode action{"Ship_Item_Lock"};
    int id = 0;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {};
};
struct Ship_Item_Unlock {
    static constexpr HttpProxyCode action{"Ship_Item_Unlock"};
    int id = 0;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {};
};
struct Ship_Buy_Item {
    static constexpr HttpProxyCode action{"Ship_Buy_Item"};
    int id = 0;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {};
};

/// What the merchant ship offers, until it sails. Then the goods of the next one are asked for.
class HShipCommand : public HCommandBase {
public:
    enum State { Offered = 1, Bought = 2, Locked = 3 };
    struct Good {
        int id = 0;
        std::optional<int> state;  ///< a `State`; any other, or none, is on offer as well
        bool isSpecial = false;    ///< a package, which is bought for real money
    };
    struct Ship {
        double endTime = 0;          ///< on the server's clock
        std::vector<Good> itemList;  ///< the ordinary ones first
    };

    HShipCommand();

    const Ship& getData() const { return data_; }
    /// The player hasn't bought everything.
    bool hasGoods() const;
    /// A locked good stays when the ship brings new ones.
    bool isLocked(int id) const;
    void onRecvShipViewData(const ShipOffer& view);

    void handleMsg(const Reply<Ship_View_Data>& reply);
    void handleMsg(const Reply<Ship_Item_Lock>& reply) { setState(reply.asked.id, Locked); }
    void handleMsg(const Reply<Ship_Item_Unlock>& reply) { setState(reply.asked.id, Offered); }
    // The lock on the screen has changed with the tap.
    void handleRefusal(const Reply<Ship_Item_Lock>&) { refreshScreen(); }
    void handleRefusal(const Reply<Ship_Item_Unlock>&) { refreshScreen(); }
    void handleMsg(const Reply<Ship_Buy_Item>& reply);

private:
    void setState(int id, State state);
    static void refreshScreen();
    /// Whether this product of the phone's store is a package that the ship still offers.
    bool sells(const std::string& product) const;

    Ship data_;
};

class HShipProxy : public HttpProxyBase<HShipCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestShipViewData(RequestOptions options = {}) const;
    void requestLockItem(int id) const;
    void requestUnlockItem(int id) const;
    void requestBuyItem(int id) const;
};
