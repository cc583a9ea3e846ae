#pragma once

#include <string>

inline constexpr const char* unknownItemPicture = "DEF_80_80.png";

/// The pictures that make up an item's icon.
struct ItemLook {
    std::string picture = unknownItemPicture;
    std::string frame;  ///< the frame of its quality; empty for an item without one
    bool hasRankStone = false;
};

/// The look of an item, a resource or anything else with a picture of its own; "" and "0" mean no item.
ItemLook lookOf(const std::string& id);

/// The plate of a quality, 1 to 6; empty for any other number.
std::string qualityPicture(int quality);

/// The file of an item's picture, such as "PW2_80_80.png"; `unknownItemPicture` if there is no such file.
std::string itemPicture(const std::string& name);

/// The frameless picture of an item or a resource: "G_40_40.png". Any other id gets the unknown item's
/// picture.
std::string getItemIconPath(const std::string& id, int size = 80);
