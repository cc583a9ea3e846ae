/*
 * Keeps pointers to table rows in one sorted list per trigger, with idle hints apart under
 * `LongStandby` until they are woken.
 */
#include "game/guide/hints/PendingHints.h"

#include "game/guide/hints/HintRecord.h"

#include <algorithm>

bool HintList::add(const HintRow& hint) {
    if (has(hint)) return false;
    // Goes behind hints of equal `sort`: a 5 added to 1, 5, 9 lands just before the 9.
    hints_.insert(std::ranges::upper_bound(hints_, hint.sort, {}, &HintRow::sort), &hint);
    return true;
}

bool HintList::has(const HintRow& hint) const { return std::ranges::count(hints_, &hint) > 0; }

void PendingHints::handleCashList(int lordLv) {
    cashList_.clear();
    const std::set<std::string> recorded = hintRecord::read();
    for (const HintRow& hint : guide_weak::getData()) {
        if (guide_weak::isFiltered(hint.id) || recorded.contains(hint.id)) continue;
        const HintTrigger trigger = hint.specialKey.empty() ? hint.trigger : HintTrigger::LongStandby;
        // At level 20 a city hint that opens at 10 is held back, while one that opens at 30 is
        // listed and left to checkCondition. A hint for any scene counts as a city hint.
        const bool isHeldBack =
            trigger == HintTrigger::EnterScene && lordLv < LORD_LV_OF_LIMIT_SHOW &&
            hint.open_lv < LORD_LV_OF_LIMIT_SHOW &&
            (hint.isForScene(SceneId::CityScene) || hint.isForScene(SceneId::MiniCamelotScene));
        if (!isHeldBack) cashList_[trigger].add(hint);
    }
}

bool PendingHints::bolExistMgId(std::string_view id) const {
    const HintRow& hint = guide_weak::getConfigById(id);
    return std::ranges::any_of(cashList_, [&](const auto& list) { return list.second.has(hint); });
}

void PendingHints::wakeStandbyHints() {
    // They stay in the idle list as well; add() ignores those that are awake already.
    for (const HintRow* hint : getCashGIds(HintTrigger::LongStandby)) cashList_[hint->trigger].add(*hint);
}

void PendingHints::doRecordGId(const HintRow& root) {
    if (!cashList_[root.trigger].has(root) || !root.specialKey.empty()) return;
    const std::vector<std::string> chain = guide_weak::getAryIdByRecordId(root.id);
    hintRecord::add(chain);
    // Lead-ins may have other triggers than their root, so each is taken from the list of its own.
    for (const std::string& id : chain) removeCashGId(guide_weak::getConfigById(id));
}
