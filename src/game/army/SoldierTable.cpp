/*
 * Reads the table of soldiers and traps and finds rows in it by id and level, by sort or by type.
 * The rows are keyed by id and level together, so a search by anything else walks the whole table.
 * The lists hold pointers into `soldiers`, not copies.
 */
#include "game/army/SoldierTable.h"

#include "base/OwnFields.h"

#include <algorithm>

template <>
Fields<SoldierRow> fieldsOf() {
    return {
        {"soldier_id", &SoldierRow::soldier_id, required},
        {"lv", &SoldierRow::lv, required},
        {"name", &SoldierRow::name},
        {"type", &SoldierRow::type},
        {"sort", &SoldierRow::sort},
        {"train_time", &SoldierRow::train_time},
        {"need_res", &SoldierRow::need_res},
        {"heal_cost_rate", &SoldierRow::heal_cost_rate},
        {"time_cost_rate", &SoldierRow::time_cost_rate},
        {"strength", &SoldierRow::strength},
        {"food_consume", &SoldierRow::food_consume},
        {"weight", &SoldierRow::weight},
        {"speed", &SoldierRow::speed},
        {"restrain_arm", &SoldierRow::restrain_arm},
        {"up_need_res", &SoldierRow::up_need_res},
        {"up_need_time", &SoldierRow::up_need_time},
        {"up_need_build", &SoldierRow::up_need_build},
        {"up_need_buildlv", &SoldierRow::up_need_buildlv},
        {"head", &SoldierRow::head},
        {"whole", &SoldierRow::whole},
        {"range", &SoldierRow::range},
    };
}
// The battle's part is read first, and if that fails the own fields are left unread. The cast
// picks the overload for the base; without it the function would call itself without end.
bool readValue(SoldierRow& row, const Data& data, Reading& reading) {
    return readValue(static_cast<battle::SoldierInfo&>(row), data, reading) &&
           readOwnFields(row, data, reading);
}

const ConfigTable<SoldierRow> soldiers{"soldier"};

// Builds the key from both parts: "S1" and 2 give "S1_2".
const SoldierRow& soldier::getConfigById_Lv(std::string_view id, int lv) {
    return soldiers[text::of(id, "_", lv)];
}

int soldier::getNeedItemFast(std::string_view id) {
    // Starting from 0 lets an id without rows yield 0.
    int highest = 0;
    for (const auto& [key, row] : soldiers)
        if (row.soldier_id == id) highest = std::max(highest, row.lv);
    return highest;
}

std::vector<const SoldierRow*> soldier::getConfigsBySort(SoldierBigType sort) {
    std::vector<const SoldierRow*> rows;
    for (const auto& [key, row] : soldiers)
        if (row.sort == sort) rows.push_back(&row);
    // A stable sort, so rows of equal grade stay in the order of the table.
    std::ranges::stable_sort(rows, {}, &SoldierRow::grade);
    return rows;
}

// Removing rows keeps the order by grade that `getConfigsBySort` made.
std::vector<const SoldierRow*> soldier::getSoldiersByType(SoldierType type) {
    auto rows = getConfigsBySort(SoldierBigType::UserSoldier);
    std::erase_if(rows, [type](const SoldierRow* row) { return row->type != type; });
    return rows;
}
