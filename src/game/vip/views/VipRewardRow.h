#pragma once

#include "core/tables/Cost.h"
#include "engine/layout/Layout.h"

#include <memory>
#include <string>

struct VipReward {
    std::string ground;  ///< the pictures of the row and of what stands before the level
    std::string mark;
    int level = 0;
    const Amounts<double>& items;
};

/// What a VIP or super-VIP level gives once, 883 x 90. The owner fills "button", "caption" with "time" below
/// it, and "taken".
std::unique_ptr<Layout> createVipRewardRow(const VipReward& reward);
