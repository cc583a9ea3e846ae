/*
 * Binds the table `target_model` to its row type; no column is required, and the struct holds the
 * defaults.
 */
#include "game/gifts/targets/TargetModelTable.h"

template <>
Fields<TargetModelRow> fieldsOf() {
    return {{"picture", &TargetModelRow::picture},
            {"scale", &TargetModelRow::scale},
            {"foot", &TargetModelRow::foot},
            {"flip", &TargetModelRow::flip},
            {"effect", &TargetModelRow::effect}};
}

const ConfigTable<TargetModelRow> targetModels{"target_model"};
