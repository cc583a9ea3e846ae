#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// What stands for a goal of `TargetTable.h`, by the goal's name. A goal without a row has a picture of its
/// own name, "target_model_H_MT".
struct TargetModelRow {
    std::string picture;
    float scale = 1;
    float foot = 0.5f;  ///< the share of the picture's width that stands over the middle of the cell
    bool flip = false;
    std::string effect = "tatget_eft_com";  ///< its animations end in "_bot" and "_top"; one may be missing
};
extern const ConfigTable<TargetModelRow> targetModels;
