/*
 * Turns the optional fields of a march into texts, where a missing number becomes "?" and missing
 * counts leave just the kinds.
 */
#include "game/cityfunctions/watchtower/RevealedTroops.h"

#include "base/Text.h"

namespace {

std::string known(const std::optional<int>& count) { return count ? text::of(*count) : "?"; }

}  // namespace

RevealedTroops::RevealedTroops(const ObservationTowerDataStruct::Offensive& march)
    : total(known(march.soldierNums ? march.soldierNums : march.soldierNumE)), heroes(known(march.heroNums)) {
    const auto& counts = march.soldierInfo ? march.soldierInfo : march.soldierInfoE;
    if (!counts) {
        for (const std::string& type : march.soldierType) kinds.push_back({"arms_name_S" + type, ""});
        return;
    }
    // Drops the id's first character: "x12" gives "arms_name_S12". The check for an empty id
    // matters because substr(1) would throw on it.
    for (const auto& [soldier, count] : *counts)
        kinds.push_back({"arms_name_S" + soldier.substr(soldier.empty() ? 0 : 1), text::of(count)});
}
