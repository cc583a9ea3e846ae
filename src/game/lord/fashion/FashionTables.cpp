#include "game/lord/fashion/FashionTables.h"

template <>
Fields<FashionRow> fieldsOf() {
    return {
        {"buy", &FashionRow::buy, required},
        {"lord_id", &FashionRow::lord_id, required},
        {"model_id", &FashionRow::model_id, required},
        {"part", &FashionRow::part, required},
        {"site", &FashionRow::site, required},
        {"price", &FashionRow::price},
        {"suit_id", &FashionRow::suit_id},
        {"intensify_limit", &FashionRow::intensify_limit},
        {"need_item", &FashionRow::need_item},
        {"start_time", &FashionRow::start_time},
        {"end_time", &FashionRow::end_time},
        {"t_attack", &FashionRow::t_attack},
        {"t_wisdom", &FashionRow::t_wisdom},
        {"t_def", &FashionRow::t_def},
        {"t_hp", &FashionRow::t_hp},
    };
}
const ConfigTable<FashionRow> fashions{"lord_fashion"};

template <>
Fields<FashionLevelRow> fieldsOf() {
    return {
        {"FS2", &FashionLevelRow::FS2, required}, {"lord_lv", &FashionLevelRow::lord_lv, required},
        {"t_attack", &FashionLevelRow::t_attack}, {"t_wisdom", &FashionLevelRow::t_wisdom},
        {"t_def", &FashionLevelRow::t_def},       {"t_hp", &FashionLevelRow::t_hp},
    };
}
const ConfigTable<FashionLevelRow> fashionLevels{"lord_fashion_intensify"};

template <>
Fields<FashionSuitRow> fieldsOf() {
    return {
        {"name", &FashionSuitRow::name, required},
        {"if_mb_on", &FashionSuitRow::if_mb_on},
        {"whether_limit", &FashionSuitRow::whether_limit},
        {"t_attack", &FashionSuitRow::t_attack},
        {"t_wisdom", &FashionSuitRow::t_wisdom},
        {"t_def", &FashionSuitRow::t_def},
        {"t_hp", &FashionSuitRow::t_hp},
    };
}
const ConfigTable<FashionSuitRow> fashionSuits{"lord_fashion_suit"};
