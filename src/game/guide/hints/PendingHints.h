#pragma once

#include "game/guide/hints/HintTable.h"

#include <map>

/// Hints in the order of their `sort`, each at most once.
class HintList {
public:
    /// False if it is there already.
    bool add(const HintRow& hint);
    void remove(const HintRow& hint) { std::erase(hints_, &hint); }
    bool has(const HintRow& hint) const;
    const std::vector<const HintRow*>& all() const { return hints_; }

private:
    std::vector<const HintRow*> hints_;
};

/// The hints that the lord has yet to follow, by what they wait for.
class PendingHints {
public:
    /// Below this level the main screen has no hints that open earlier.
    static constexpr int LORD_LV_OF_LIMIT_SHOW = 25;

    /// Builds the lists anew, from the table and the lord's record.
    void handleCashList(int lordLv);
    /// A copy, since a hint that starts may change the list.
    std::vector<const HintRow*> getCashGIds(HintTrigger trigger) { return cashList_[trigger].all(); }
    bool bolExistMgId(std::string_view id) const;
    /// The player is idle: the hints that have waited for that now wait for their own triggers too.
    void wakeStandbyHints();
    /// Takes a hint from the list of its own trigger.
    void removeCashGId(const HintRow& hint) { cashList_[hint.trigger].remove(hint); }
    /// The player has followed a root: it never returns, nor do its lead-ins.
    void doRecordGId(const HintRow& root);

private:
    std::map<HintTrigger, HintList> cashList_;
};
