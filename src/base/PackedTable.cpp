/*
 * Turns a table stored by columns back into rows: a key gives a row number, and the number picks
 * one value from each column. For `BR1_1_2H` that is 2, so the row becomes `{hero: H4, feature:
 * {dmgAdd_1: 0.42}}`.
 */
#include "base/PackedTable.h"

#include "base/Text.h"

PackedColumns::PackedColumns(const Data& file) : numbers_(file["__data_keys"]), columns_(file) {
    file.each([this](std::string_view name, const Data& values) {
        if (name != "__data_keys") paths_.push_back({text::split(name, '|'), values});
    });
}

Data PackedColumns::field(std::string_view key, std::string_view column) const {
    return columns_[column][numbers_[key].whole()];
}

Data PackedColumns::row(std::string_view key) const {
    const auto number = numbers_[key].whole();
    const Data row = Data::map();
    for (const auto& [path, values] : paths_) {
        const Data value = values[number];
        if (value.isNothing()) continue;
        // Relies on a copied Data standing for the same map; with a deep copy, `row` would stay
        // empty.
        Data record = row;
        for (std::size_t i = 0; i + 1 < path.size(); ++i) {
            if (!record[path[i]].isContainer()) record.set(path[i], Data::map());
            record = record[path[i]];
        }
        record.set(path.back(), value);
    }
    return row;
}
