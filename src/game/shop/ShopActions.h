/*
 * Describes the requests of the diamond shop and the daily shop: `action` names a request,
 * `fields` packs its parameters, and `Answer` is the type its reply is read into.
 */
#pragma once

#include "game/shop/DailyShopRecords.h"
#include "net/http/GameNetwork.h"

#include <string>

struct Diamond_Shop_Buy {
    static constexpr HttpProxyCode action{"Diamond_Shop_Buy"};
    int id = 0;  ///< row of the diamond shop
    int num = 1;
    Data fields() const { return Data::map({{"id", id}, {"num", num}}); }
    struct Answer {};
};

struct Daily_Shop_View_Data {
    static constexpr HttpProxyCode action{"Daily_Shop_View_Data"};
    using Answer = DailyShop;
};
struct Daily_Shop_Buy {
    static constexpr HttpProxyCode action{"Daily_Shop_Buy"};
    // The number also picks the price: `DailyOffer::price` reads `type_price[buy_type - 1]`, so 2
    // means the second entry.
    enum Way { Diamonds = 1, DiamondsAndCoins = 2 };
    int id = 0;
    int buy_type = Diamonds;
    Data fields() const { return Data::map({{"id", id}, {"buy_type", buy_type}}); }
    struct Answer {
        Data item_list;  ///< counts by their ids
    };
};
struct Daily_Shop_Refresh {
    static constexpr HttpProxyCode action{"Daily_Shop_Refresh"};
    using Answer = DailyShop;
};
