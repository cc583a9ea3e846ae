#pragma once

#include "base/Scoped.h"
#include "ui/dialogs/FrameLayout.h"

#include <string>
#include <vector>

// Prompts that offer to pay diamonds for missing materials.

struct MissingItem {
    std::string key;    ///< the item
    std::string value;  ///< the count, as it is shown
};
struct MissingItemsOffer {
    std::vector<MissingItem> itemData;
    double needDiamond = 0;
    std::string titleName = "word_prompt";  ///< a text key
    FRAME_STYLE style = FRAME_STYLE::eMin;
};
/// For advancing a piece of the lord's equipment.
struct SVIPGetItem {
    MissingItemsOffer offer;
    std::string equipIdu;
    std::string equipId;
};
/// For composing a hero's rank item.
struct SVIPGetItem2 {
    MissingItemsOffer offer;
    std::string equipId;  ///< the item to compose
    double needGold = 0;
    Scoped<> callbackFun;  ///< called when it is composed
};
