#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

// The rewards of daily and seven-day tasks, boxes and offers. Their currencies come with the server's answer;
// their items are the client's to book.

/// Puts the items into the bag. Returns the whole reward as the reward pop-up takes it.
Data bookRewardItems(const Amounts<double>& reward);
/// Books the items and shows them after the rewards and the lord's new level that are still on the screen.
void queueScoreReward(const Amounts<double>& reward);
