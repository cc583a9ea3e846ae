/*
 * Decides which items a list shows for a type and how many of one are suggested. The offer widens
 * the asked type by the list's rules, filters the item table by the bag and the shop price, and
 * sorts what remains. The counts all end in `coveringCount`; the functions before it only work out
 * what is missing, which depends on whether the need is a whole amount or already a shortfall.
 */
#include "game/items/lists/ItemOffers.h"

#include "core/messages/Questions.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/ItemSellTable.h"
#include "game/world/WorldMessages.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace {

using enum ITEM_TYPE;

constexpr ResourcePacks resourcePacks[] = {
    {"G", G, P_G}, {"W", W, P_W}, {"S", S, P_S}, {"I", I, P_I}, {"R", R, P_R}};
constexpr ITEM_TYPE jobSpeedUps[] = {SPDS, SPDR, TAP, SPDB};
constexpr ITEM_TYPE unnamedSpeedUp{6};

template <class List, class Value>
bool holds(const List& list, const Value& value) {
    return std::ranges::find(list, value) != std::end(list);
}

// Limit minus current power, so 30 of 100 leaves 70 missing. Without an answer, a default one is
// used.
double missingActionPower() {
    const auto [power, limit] = ask(ActionPower{}).value_or(ActionPower::Answer{});
    return limit - power;
}

}  // namespace

const ResourcePacks* packsOfResource(std::string_view code) {
    for (const ResourcePacks& packs : resourcePacks)
        if (packs.code == code) return &packs;
    return nullptr;
}

const ResourcePacks* packsOfType(ITEM_TYPE type) {
    for (const ResourcePacks& packs : resourcePacks)
        if (packs.resource == type || packs.pack == type) return &packs;
    return nullptr;
}

bool isCityBuff(ITEM_TYPE type) { return holds(cityBuffTypes, type); }
bool isSpeedUp(ITEM_TYPE type) { return isCountedSpeedUp(type) || type == SPDW || type == SPDP; }
bool isCountedSpeedUp(ITEM_TYPE type) {
    return holds(jobSpeedUps, type) || type == SPD || type == March_Accelerate;
}

const OfferRules useItemListOffers{.additions = {{{SPDS, SPDR, TAP, SPDB, SPDW, SPDP}, SPD}}};
const OfferRules useItemOffers{
    .additions = {{{unnamedSpeedUp, SPDS, SPDR, SPDB}, SPD}, {{P_G, P_W, P_S, P_I, P_R}, RESP}},
    .onlyHeld = {"PW1"}};

std::vector<std::string> offeredItems(ITEM_TYPE type, const OfferRules& rules) {
    std::set<ITEM_TYPE> types{type};
    // The additions work one way: asking for `SPDS` also brings in `SPD`, but asking for `SPD`
    // brings in no `SPDS`. The set keeps a type from counting twice.
    for (const auto& [asked, added] : rules.additions)
        if (holds(asked, type)) types.insert(added);

    std::vector<std::string> offered;
    for (const auto& [id, row] : items) {
        if (!types.contains(row.type)) continue;
        // An item without a positive diamond price cannot be bought, so it too appears only while
        // the bag holds some.
        const bool isOnlyHeld =
            holds(jobSpeedUps, row.type) || holds(rules.onlyHeld, row.id) || itemSell[row.id].D_purchase <= 0;
        if (!isOnlyHeld || gItemMgr->getItemById(row.id) > 0) offered.push_back(row.id);
    }
    // The stable sort keeps items with an equal `sort` in the order of the table.
    std::ranges::stable_sort(offered, {}, [](const std::string& id) { return items[id].sort; });
    return offered;
}

int coveringCount(double missing, double each) {
    constexpr double most = 1e9;  // fits into an int
    // Rounds up, since part of an item cannot be used: 2500 missing at 1000 each gives 3. The cap
    // is applied before the cast because a double too large for an int must not be converted.
    return missing > 0 && each > 0 ? static_cast<int>(std::min(std::ceil(missing / each), most)) : 0;
}

int neededToBuy(const std::string& id, std::optional<double> need_num) {
    if (!need_num) return 0;
    const ITEM_TYPE type = items[id].type;
    const double each = item::getFirstEffect(id);
    // For a resource the need is the whole amount, so the stock comes off first: 12000 wanted,
    // 9500 owned and packs of 1000 give 3. The needs of the other types are already shortfalls.
    if (const ResourcePacks* packs = packsOfType(type))
        return coveringCount(*need_num - gUser->getItem(packs->code), each);
    return isCountedSpeedUp(type) || type == EN ? coveringCount(*need_num, each) : 0;
}

int neededToUse(const std::string& id, std::optional<double> need_num) {
    // For action points the passed need only says that there is one; its value is replaced by what
    // is missing now.
    return neededToBuy(id, need_num && items[id].type == EN ? missingActionPower() : need_num);
}

bool passesActionPowerLimit(const std::string& id, int count) {
    // Reaching the limit exactly does not pass it: with 50 missing and 25 per item, 2 items return
    // false and 3 return true.
    return items[id].type == EN && count * item::getFirstEffect(id) > missingActionPower();
}
