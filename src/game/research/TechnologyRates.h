#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// What a level of research gives to soldiers and lords, under "TC1_3".
struct TechnologyRateRow : Cost {
    std::string id;
    int lv = 0;
    std::string icon;
    bool open = true;
    int page = 0;
    Data pos;
    int up_need_buildlv = 0;               ///< of the institute
    std::map<std::string, int> need_tech;  ///< levels by the ids of other technologies
    struct Effect {
        double rate = 0;  ///< a share: 0.05 is a twentieth more
        std::vector<int> type;
    } effect;
};
extern const ConfigTable<TechnologyRateRow> technologyRates;

namespace technologies {

/// 0 for a level that there isn't.
double getRateByLvUp(std::string_view id, int lv);
/// The highest level up to which there is no gap; 0 without the first one.
int getMaxRateLv(std::string_view id);
/// What it strengthens.
int getType(std::string_view id);
/// Of each technology the lowest level that needs an institute of just this level.
std::vector<const TechnologyRateRow*> getCanUnlockTech(int instituteLv);

}  // namespace technologies
