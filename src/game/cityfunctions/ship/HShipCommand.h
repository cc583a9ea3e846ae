#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <string>
#include <utility>
#include <vector>

/// States of goods by their ids.
using ShipStates = std::vector<std::pair<int, Data>>;
struct ShipView {
    double endTime = 0;
    ShipStates normal, special;
};

struct Ship_View_Data {
    static constexpr HttpProxyCode action{"Ship_View_Data"};
    using Answer = ShipView;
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

/// What the merchant ship offers, until it sails.
class HShipCommand : public HCommandBase {
public:
    enum State { Bought = 2, Locked = 3 };  ///< any other: on offer
    struct Good {
        int id = 0;
        Data state;
        bool isSpecial = false;
    };
    struct Ship {
        double endTime = 0;          ///< on the server's clock
        std::vector<Good> itemList;  ///< the ordinary ones first
    };

    HShipCommand();

    const Ship& getData() const { return data_; }
    /// The player hasn't bought everything.
    bool hasGoods() const;
    void onRecvShipViewData(const ShipView& view);

    void handleMsg(const Reply<Ship_View_Data>& reply);
    void handleMsg(const Reply<Ship_Item_Lock>&) {}  // its mark has changed with the tap
    void handleMsg(const Reply<Ship_Item_Unlock>&) {}
    void handleMsg(const Reply<Ship_Buy_Item>& reply);

private:
    Ship data_;
};

class HShipProxy : public HttpProxyBase<HShipCommand> {
public:
    explicit HShipProxy(HShipCommand& command);

    void requestShipViewData() const;
    void requestLockItem(int id) const;
    void requestUnlockItem(int id) const;
    void requestBuyItem(int id) const;
};
