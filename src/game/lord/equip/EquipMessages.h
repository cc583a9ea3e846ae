#pragma once

#include "base/Scoped.h"

#include <string>
#include <vector>

/// What the forge does to a piece, and the tab of its screen.
enum class ForgeType { Strengthen = 1, Advance = 2 };

/// The forge's screen. Only the answer to `gLordMgr->forge.forgingView` opens it; the cool-down is the
/// forge's.
struct ForgingHouse {
    ForgeType type = ForgeType::Strengthen;
    std::string idu;  ///< the piece to select; empty leaves the choice to the screen
};

/// Events: a piece was strengthened, or advanced.
struct EQ_STRENG_LVUP {};
struct EQ_QUALITY_LVUP {};

// --- Prompts that offer to pay diamonds for missing materials
struct MissingItem {
    std::string key;    ///< the item
    std::string value;  ///< the count, as it is shown
};
struct MissingItemsOffer {
    std::vector<MissingItem> itemData;
    double needDiamond = 0;
    std::string titleName = "word_prompt";  ///< a text key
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
