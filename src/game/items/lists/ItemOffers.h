#pragma once

#include "core/tables/ItemTable.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Which items the lists offer for a need, and how many of one cover it.

// --- Kinds of items

/// A resource with the two item types that belong to it.
struct ResourcePacks {
    const char* code;
    ITEM_TYPE resource;
    ITEM_TYPE pack;
};
/// Null for a code that has no packs, such as diamonds.
const ResourcePacks* packsOfResource(std::string_view code);
/// Finds them by the type of the resource or of its packs; null for any other type.
const ResourcePacks* packsOfType(ITEM_TYPE type);

inline constexpr std::array cityBuffTypes{
    ITEM_TYPE::SPD_C,  ITEM_TYPE::SHIELD, ITEM_TYPE::CR,     ITEM_TYPE::CHEAT_M, ITEM_TYPE::ATK_M,
    ITEM_TYPE::DEF_M,  ITEM_TYPE::SIZE_M, ITEM_TYPE::LEXPS,  ITEM_TYPE::MDMGS,   ITEM_TYPE::RESG_R,
    ITEM_TYPE::RESG_W, ITEM_TYPE::RESG_S, ITEM_TYPE::RESG_I, ITEM_TYPE::RESG_G};
bool isCityBuff(ITEM_TYPE type);
/// Whether it shortens a work in the city or a march.
bool isSpeedUp(ITEM_TYPE type);
/// The speed-ups for which a count is worked out: all but those of the wall and the traps.
bool isCountedSpeedUp(ITEM_TYPE type);

// --- Offers

/// What sets one list's offer apart from the other's.
struct OfferRules {
    struct Addition {
        std::vector<ITEM_TYPE> asked;
        ITEM_TYPE added;
    };
    std::vector<Addition> additions;
    std::vector<std::string> onlyHeld;  ///< items
};
extern const OfferRules useItemListOffers;  ///< of `SHOW_USE_ITEM_LIST_VIEW`
extern const OfferRules useItemOffers;      ///< of `UseItemOfType`

/// The items of the type and of those that the rules add, each once, by rising `sort`. The speed-ups made for
/// a construction, a training, a research or a cure are offered only while the bag holds them.
std::vector<std::string> offeredItems(ITEM_TYPE type, const OfferRules& rules);

// --- Counts

/// How many items that give `each` make up for what is missing. 0 when nothing is missing or they give
/// nothing.
int coveringCount(double missing, double each);

/// The count with which the batch buy dialog starts for a `need_num`; 0 without one, and for an item of a
/// type that covers no need.
int neededToBuy(const std::string& id, std::optional<double> need_num);
/// The same for the batch use dialog, except that action points are filled up to their limit.
int neededToUse(const std::string& id, std::optional<double> need_num);
/// Whether so many of the item would take the action points past their limit.
bool passesActionPowerLimit(const std::string& id, int count);
