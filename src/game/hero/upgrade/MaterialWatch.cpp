/*
 * Turns the moment at which the bag first holds enough of one item into a single message and a
 * flag that `takeEnough()` reads and clears.
 */
#include "game/hero/upgrade/MaterialWatch.h"

#include "game/items/UserItemMgr.h"
#include "ui/prompts/Prompts.h"

#include <utility>

void MaterialWatch::watch(std::string item, std::int64_t need) {
    item_ = std::move(item);
    need_ = need;
    isLacking_ = isShort();
    isEnough_ = false;
}

void MaterialWatch::check() {
    if (!isLacking_ || isShort()) return;
    showMsg("sweep_tips_1");
    // Ends the watch, so later calls return at once until `watch()` is called again.
    isLacking_ = false;
    isEnough_ = true;
}

bool MaterialWatch::takeEnough() { return std::exchange(isEnough_, false); }

bool MaterialWatch::isShort() const { return gItemMgr->getItemById(item_) < double(need_); }
