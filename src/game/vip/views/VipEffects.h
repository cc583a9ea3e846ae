#pragma once

#include "base/Words.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Layout;

/// A privilege of a VIP level, ready to be shown.
struct VipEffectEntry {
    std::string name;   ///< "free_time", or "10_lord_exp" for a bonus
    std::string label;  ///< the key of its description
    Finished value;
};

/// The tables also promise more formations to keep, but everybody has all that there are.
inline bool isVipPrivilege(std::string_view name) { return name != "array_increase"; }

/// The value of a privilege as the player reads it; empty for those that are only described.
Finished vipValueText(std::string_view name, double value);

/// The privileges of a level, then its bonuses, in the order of the tables.
std::vector<VipEffectEntry> vipEffectsOf(int level);

/// 441 x 90, with the picture of the privilege unless the caller puts one into "icon".
std::unique_ptr<Layout> createVipEffectCell(const VipEffectEntry& entry, bool hasPicture = true);

/// The heading of a level's column, between two ornaments that keep clear of the text.
std::unique_ptr<Layout> createVipLevelHeading(const Finished& text);
