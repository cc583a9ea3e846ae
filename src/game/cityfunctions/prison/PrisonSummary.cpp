#include "game/cityfunctions/prison/PrisonSummary.h"

#include "game/city/BuildingTable.h"
#include "game/cityfunctions/prison/PrisonTable.h"

#include <algorithm>

PrisonSummary summaryOf(const HPrisonCommand::Prison& prison, int lv) {
    constexpr const char* id = "B25";
    const Data effect = building::getEffect(id, lv);
    PrisonSummary summary{.capacity = int(effect["capture_limit"].whole()),
                          .executeTime = effect["execute_time"].number()};
    for (const auto& [uid, prisoner] : prison.prisonViewData)
        summary.highestLv = std::max(summary.highestLv, prisoner.lv);
    const bool isTop = lv == building::getBuildingMaxLvById(id);
    if (const PrisonRow* row = isTop && summary.highestLv > 0 ? matchEffect(summary.highestLv) : nullptr)
        summary.attackBonus = row->effect.atk_a;
    return summary;
}
