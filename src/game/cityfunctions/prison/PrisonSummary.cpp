/*
 * Works out the prison's benefits from its level and its prisoners; nothing is stored.
 */
#include "game/cityfunctions/prison/PrisonSummary.h"

#include "game/city/BuildingTable.h"
#include "game/cityfunctions/prison/PrisonTable.h"

#include <algorithm>

PrisonSummary summaryOf(const HPrisonCommand::Prison& prison, int lv) {
    const Data effect = building::getEffect(building::prison, lv);
    PrisonSummary summary{.capacity = int(effect["capture_limit"].whole()),
                          .executeTime = effect["execute_time"].number()};
    for (const auto& [uid, prisoner] : prison.prisonViewData)
        summary.highestLv = std::max(summary.highestLv, prisoner.lv);
    const bool isTop = lv == building::getBuildingMaxLvById(building::prison);
    // Prisoners of levels 12 and 30 make 30 the level to match. Below the top level, without
    // prisoners or without a matching row, the bonus stays 0.
    if (const PrisonRow* row = isTop && summary.highestLv > 0 ? matchEffect(summary.highestLv) : nullptr)
        summary.attackBonus = row->effect.atk_a;
    return summary;
}
