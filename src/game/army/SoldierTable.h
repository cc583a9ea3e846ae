#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"
#include "core/tables/ConfigTable.h"

#include <string>

struct SoldierRow {
    std::string soldier_id;
    int lv = 1;
    std::string name;
    int grade = 0;
    SoldierType type{};
    SoldierBigType sort{};
    double train_time = 0;  ///< seconds for one, before any effect
    Data need_res;
    // --- To raise all of them to this level
    Data up_need_res;
    double up_need_time = 0;
    std::string up_need_build;
    int up_need_buildlv = 0;
};
/// Soldiers and traps; rows "S1_1", "S1_2" …
extern const ConfigTable<SoldierRow> soldiers;

namespace soldier {

/// An empty row when there is none.
const SoldierRow& getConfigById_Lv(std::string_view id, int lv = 1);

}  // namespace soldier
