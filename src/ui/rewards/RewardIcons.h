#pragma once

#include "core/tables/Cost.h"

#include <memory>

class Node;

struct RewardIconsOptions {
    float iconSize = 80;
    float gap = 10;
    float maxWidth = 0;   ///< a longer row is drawn smaller; 0 is no limit
    bool inList = false;  ///< touches go on to the list beneath
};

/// Creates a row of item icons, each with its count and with a tip on a tap. The icons are named "reward_"
/// and their code. The row's anchor is its bottom left corner.
std::unique_ptr<Node> createRewardIcons(const Amounts<double>& rewards,
                                        const RewardIconsOptions& options = {});
