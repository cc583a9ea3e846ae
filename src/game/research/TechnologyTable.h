#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "engine/Geometry.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// One level of a technology. Level 0 is that of one which nobody has studied yet.
struct TechnologyRow {
    float x = 0, y = 0;  ///< of level 0: column and row in the tree of its branch
    int type = 0;        ///< the branch: 1 military, 2 economy, 3 defence, 4 hunting
    std::string name_key;
    std::string mb_pic_key;
    std::string pic_key, effect_key;       ///< picture and effect text on the older screens
    std::map<std::string, int> need_tech;  ///< levels by the ids of other technologies
    Data need_res;                         ///< "" stands for none of a code
    double need_time = 0;                  ///< seconds
    int up_need_buildlv = 0;               ///< of the institute
    std::map<std::string, double> buff_effect;

    Cost cost() const;
};

/// A technology is what its level rows say.
struct Technology {
    std::string id;
    Vec2 pos;  ///< in the tree of its branch
    std::map<int, TechnologyRow> levels;
    int maxLv = 0;

    /// Nothing beyond the highest level.
    const TechnologyRow* level(int lv) const;
};

/// What the institute can study. Ids share their first three characters with the others of their branch.
namespace technologies {

/// Nothing for an unknown id.
const Technology* getConfigById(std::string_view id);
const TechnologyRow* getConfigByIdLv(std::string_view id, int lv);
/// The number of the branch; 0 for an unknown id.
int getTechType(std::string_view id);
Vec2 getPosById(std::string_view id);
double getNeedTimeByIdLv(std::string_view id, int lv);
int getMaxLvById(std::string_view id);
/// Those of a branch, in the order of the table.
std::vector<const Technology*> getConfig(int type);
/// Those that ask for this one.
std::vector<const Technology*> getNextTech(std::string_view id);
/// What all levels up to this one add up to.
double getTotalEffectByIdLv(std::string_view id, int lv);

}  // namespace technologies
