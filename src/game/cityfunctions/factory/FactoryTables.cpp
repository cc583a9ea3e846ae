/*
 * Ties the recipes and the gift limit to their config tables. All three fields of a recipe are
 * marked as required.
 */
#include "game/cityfunctions/factory/FactoryTables.h"

template <>
Fields<FactoryRecipe> fieldsOf() {
    return {{"d", &FactoryRecipe::d, required},
            {"time", &FactoryRecipe::time, required},
            {"item", &FactoryRecipe::item, required}};
}

const ConfigTable<FactoryRecipe> factoryRecipes{"diamond_factory"};
static const ConfigTable<int> limits{"diamond_factory_limit"};

int dailyGiftLimit() { return limits["gift"]; }
