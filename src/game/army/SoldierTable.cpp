#include "game/army/SoldierTable.h"

template <>
Fields<SoldierRow> fieldsOf() {
    return {
        {"soldier_id", &SoldierRow::soldier_id, required},
        {"lv", &SoldierRow::lv, required},
        {"name", &SoldierRow::name},
        {"grade", &SoldierRow::grade},
        {"type", &SoldierRow::type},
        {"sort", &SoldierRow::sort},
        {"train_time", &SoldierRow::train_time},
        {"need_res", &SoldierRow::need_res},
        {"up_need_res", &SoldierRow::up_need_res},
        {"up_need_time", &SoldierRow::up_need_time},
        {"up_need_build", &SoldierRow::up_need_build},
        {"up_need_buildlv", &SoldierRow::up_need_buildlv},
    };
}

const ConfigTable<SoldierRow> soldiers{"soldier"};

const SoldierRow& soldier::getConfigById_Lv(std::string_view id, int lv) {
    return soldiers[text::of(id, "_", lv)];
}
