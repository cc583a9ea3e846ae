/*
 * Gives the factor for a kind of diamond reward, from the table or, for players who aren't
 * reduced, simply 1.
 */
#include "game/activity/NewServerCoefficientTable.h"

#include "core/player/User.h"
#include "core/tables/ConfigTable.h"

namespace {

struct CoefficientRow {
    int type = 0;
    // A row without this field leaves the amounts unchanged.
    double diamond_coefficient = 1;
};

}  // namespace

template <>
Fields<CoefficientRow> fieldsOf() {
    return {{"type", &CoefficientRow::type}, {"diamond_coefficient", &CoefficientRow::diamond_coefficient}};
}

static const ConfigTable<CoefficientRow> coefficients{"new_sever_coefficient"};

double new_sever_coefficient::getDiamondCoefficient(int position) {
    return coefficients[position].diamond_coefficient;
}

double new_sever_coefficient::getCoefficient(int position) {
    // Read at each call, so a changed player record counts from the next one.
    const bool isReduced = gUser->getModuleData("actorInfo")["reward_coefficient"].whole() == 1;
    return isReduced ? getDiamondCoefficient(position) : 1;
}
