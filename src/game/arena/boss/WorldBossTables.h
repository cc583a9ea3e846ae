#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string>

// The rules of the fights against world bosses.
namespace worldBossRules {

/// Diamonds for one more inspiration.
int inspirePrice(int inspired);
/// What all of them add to the player's damage, in percent.
int inspireBonus(int inspired);
int revivePrice();
/// Where a boss stands, in pixels from the map's top left corner. Nothing for a place that there isn't.
std::optional<Vec2> placeOf(int BossPos);
/// The hero whose figure a boss has; empty for an unknown boss.
std::string heroOf(const std::string& bossId);

}  // namespace worldBossRules
