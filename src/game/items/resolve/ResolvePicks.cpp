/*
 * Holds the player's choice of items to break down, apart from any screen. The candidates are
 * gathered from the bag once, at construction; later calls change only the picked counts or drop
 * candidates that were sent. Each public change ends in the signal changed, by which a page
 * redraws itself.
 */
#include "game/items/resolve/ResolvePicks.h"

#include "game/items/UserItemMgr.h"
#include "game/items/resolve/ResolveActionMgr.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <tuple>

const ResolveKind rankEquipResolve{{ITEM_TYPE::MR}, "G", "equipment_split_tip1"};
const ResolveKind lordEquipResolve{
    {ITEM_TYPE::EQG, ITEM_TYPE::EQIT, ITEM_TYPE::EQ}, "DSC", "equipment_split_tip2"};

ResolvePicks::ResolvePicks(const ResolveKind& pageKind) : kind(pageKind) {
    for (const auto& [id, count] : gItemMgr->bag().entries())
        if (items[id].resolve.size() && std::ranges::count(kind.types, items[id].type))
            candidates_.push_back(id);
    // Swapping a and b in the first part makes sort fall, while equal ones rise by id: 5 comes
    // before 3.
    std::ranges::sort(candidates_, [](const std::string& a, const std::string& b) {
        return std::tie(items[b].sort, a) < std::tie(items[a].sort, b);
    });
}

int ResolvePicks::count(const std::string& id) const {
    const auto found = picked_.find(id);
    return found == picked_.end() ? 0 : found->second;
}

double ResolvePicks::reward() const {
    double total = 0;
    for (const auto& [id, count] : picked_) total += count * items[id].resolve[kind.reward].number();
    return total;
}

// Sends no signal, so that pickQuality can change many items and signal once.
void ResolvePicks::set(const std::string& id, bool isPicked) {
    const int held = static_cast<int>(gItemMgr->getItemById(id));
    if (isPicked && held > 0)
        picked_[id] = held;
    else
        picked_.erase(id);
}

void ResolvePicks::pick(const std::string& id, bool isPicked) {
    set(id, isPicked);
    changed();
}

void ResolvePicks::pickQuality(int quality, bool isPicked) {
    for (const std::string& id : candidates_)
        if (items[id].quality == quality) set(id, isPicked);
    changed();
}

bool ResolvePicks::canStep(const std::string& id, int by) const {
    return by < 0 ? count(id) + by >= 1 : count(id) + by <= gItemMgr->getItemById(id);
}

void ResolvePicks::step(const std::string& id, int by) {
    // An item that isn't picked is refused here, since canStep alone would let it go from 0 to 1.
    if (!count(id) || !canStep(id, by)) return;
    picked_[id] += by;
    changed();
}

void ResolvePicks::resolve() {
    gResolveMgr->equipResolve(picked_, [] { showMsg("equipment_split_tip4"); });
    // Needs picked_ as it was sent, so it has to come before the clear.
    std::erase_if(candidates_, [this](const std::string& id) { return picked_.contains(id); });
    picked_.clear();
    changed();
}
