#pragma once

#include <memory>
#include <string>

class Layout;

/// A good in a shop: what it is and how many of it the player has. The layout includes "shopCell"; each shop
/// adds its price and what the part "btnBuy" does.
std::unique_ptr<Layout> createShopCell(const char* layout, const std::string& item, double num = -1);
