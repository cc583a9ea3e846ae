#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

struct FactoryRecipe {
    int d = 0;        ///< the diamonds that it makes
    double time = 0;  ///< seconds
    Amounts<int> item;
};
/// By their numbers, from 1.
extern const ConfigTable<FactoryRecipe> factoryRecipes;

/// How many gifts a player may receive in a day.
int dailyGiftLimit();
