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
    };
}

const ConfigTable<SoldierRow> soldiers{"soldier"};

const SoldierRow& soldier::getConfigById_Lv(std::string_view id, int lv) {
    return soldiers[text::of(id, "_", lv)];
}
