#pragma once

#include <string>

inline constexpr const char* unknownItemPicture = "DEF_80_80.png";

/// How an item is told from others on its icon.
struct ItemLook {
    std::string picture = unknownItemPicture;
    std::string frame;  ///< by its quality; empty for an item without one
    bool hasRankStone = false;
};

/// For an item, a resource or anything else with a picture of its own; "" and "0" are no item.
ItemLook lookOf(const std::string& id);

/// "PW2_80_80.png", or the unknown item's when there is no such picture.
std::string itemPicture(const std::string& name);

/// The bare picture of an item or a resource beside a text: "G_40_40.png". What is neither looks unknown.
std::string getItemIconPath(const std::string& id, int size = 80);
