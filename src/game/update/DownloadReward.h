#pragma once

#include <functional>

/// What the player gets once for fetching the whole package of resources.
bool isDownloadRewardTaken();
/// Also counts when the screen that asked for it is closed before the answer. `taken` hears of a yes only.
void claimDownloadReward(std::function<void()> taken);
