#pragma once

#include <string>
#include <string_view>
#include <vector>

struct DungeonProgress;

// The badges of the campaign, which are `gRedTips->campaign`. A locked chapter has none.

/// Sets every chapter's badge for star boxes, and counts the chapters in which one can be claimed.
int checkAllStarReward(const DungeonProgress& progress);
/// The same for boss boxes, which count one by one.
int checkAllBossReward(const DungeonProgress& progress);

struct RedDotOption {
    std::string id, extId;
};
/// For the older red dots: one for each box of the chapter that is not claimed, the boss boxes first.
std::vector<RedDotOption> getMapTileRdOptions(const DungeonProgress& progress, std::string_view chapter);
