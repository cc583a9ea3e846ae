#pragma once

#include "base/Signal.h"
#include "core/tables/ItemTable.h"

#include <map>
#include <string>
#include <vector>

/// What one page of the resolve screen takes and gives.
struct ResolveKind {
    std::vector<ITEM_TYPE> types;
    std::string reward;  ///< an item
    std::string rules;   ///< a text key
};
extern const ResolveKind rankEquipResolve, lordEquipResolve;

/// The items that a page offers, and how many of each the player has picked. Items that reach the bag later
/// are not offered.
class ResolvePicks {
public:
    explicit ResolvePicks(const ResolveKind& kind);

    const ResolveKind& kind;
    /// By falling `sort`.
    const std::vector<std::string>& candidates() const { return candidates_; }
    /// 0 for an item that isn't picked.
    int count(const std::string& id) const;
    bool isEmpty() const { return picked_.empty(); }
    /// How much of the page's reward the picked items give.
    double reward() const;
    Signal<> changed;

    /// Picks all that the bag holds of the item, or none.
    void pick(const std::string& id, bool isPicked);
    void pickQuality(int quality, bool isPicked);
    /// Whether the picked count stays between 1 and what the bag holds.
    bool canStep(const std::string& id, int by) const;
    void step(const std::string& id, int by);
    /// Sends the picked items. They are no candidates any more, also when some of them stay in the bag.
    void resolve();

private:
    void set(const std::string& id, bool isPicked);

    std::vector<std::string> candidates_;
    std::map<std::string, int> picked_;
};
