#pragma once

#include "core/tables/Cost.h"

#include <optional>
#include <string>
#include <vector>

/// Something that the player needs and hasn't: so much of it, or a building of this level.
struct Missing {
    std::string key;
    double amount = 0;
};

/// Buildings that don't stand yet, or are too low.
std::vector<Missing> checkBuildings(const Cost& cost);
/// Resources and items that don't suffice.
std::vector<Missing> checkNeedRes(const Cost& cost);
/// What is short of the cost, and its time, in diamonds; at least 1. For so many of what is made.
double getNeedDiamond(const Cost& cost, double times = 1);

/// Items that hold a resource of which so much is needed, or as much as there is.
void openLackResView(const std::string& code, std::optional<double> amount = {});
