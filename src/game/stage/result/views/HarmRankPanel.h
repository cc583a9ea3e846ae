#pragma once

#include <memory>

class Layout;
struct HarmRank;

/// Who has hurt the guild's boss most, and the player's own place.
std::unique_ptr<Layout> createHarmRankPanel(const HarmRank& rank);
