#include "game/cityfunctions/prison/PrisonSummary.h"

#include "game/city/BuildingTable.h"
#include "game/cityfunctions/prison/PrisonTable.h"

#include <algorithm>

PrisonSummary summaryOf(const HPrisonCommand::Prison& prison) {
    const Data effect = building::getEffect(prison.buildingId, prison.buildingLv);
    PrisonSummary summary{.capacity = int(effect["capture_limit"].whole()),
                          .executeTime = effect["execute_time"].number()};
    for (const auto& [uid, prisoner] : prison.prisonViewData)
        summary.highestLv = std::max(summary.highestLv, prisoner.lv);
    const bool isTop = prison.buildingLv == building::getBuildingMaxLvById(prison.buildingId);
    if (const PrisonRow* row = isTop && summary.highestLv > 0 ? matchEffect(summary.highestLv) : nullptr)
        summary.attackBonus = row->effect.atk_a;
    return summary;
}
