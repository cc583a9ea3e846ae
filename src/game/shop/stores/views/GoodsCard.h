#pragma once

#include "base/Scoped.h"
#include "game/shop/Purchase.h"

#include <functional>
#include <memory>
#include <string>

class Layout;

/// A good that a store sells once.
struct StoreGood {
    std::string item;
    double num = 1;
    bool isSold = false;
    PurchaseTerms terms;
    std::function<void(const Scoped<>& sold)> buy;  ///< the request; a success calls `sold`
};

/// Makes the card of a good from a layout with the parts "icon", "name" and "btnBuy".
std::unique_ptr<Layout> createGoodsCard(const char* layout, const StoreGood& good);
