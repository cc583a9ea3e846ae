#pragma once

#include "base/Record.h"
#include "base/Tables.h"
#include "base/Text.h"

#include <algorithm>
#include <deque>
#include <functional>

/// A table of very many rows that its file stores by columns:
///
///     {"__data_keys": {"BR1_1_1H": 1, "BR1_1_2H": 2}, "hero": ["H1", "H4"], "feature|dmgAdd_1": [null,
///     0.42]}
///
/// A column name with "|" fills a field of a nested record.
class PackedColumns {
public:
    explicit PackedColumns(const Data& file);

    const Data& keys() const { return numbers_; }
    /// One value without its row.
    Data field(std::string_view key, std::string_view column) const;
    Data row(std::string_view key) const;

private:
    struct Column {
        std::vector<std::string> path;
        Data values;
    };
    Data numbers_;  // of the rows, by their keys
    Data columns_;
    std::vector<Column> paths_;
};

/// Builds rows when they are asked for and keeps the last 50.
template <class Row>
class PackedTable final : public NamedTable {
public:
    using NamedTable::NamedTable;

    /// Nothing when there is no such row. It lives for as long as the caller holds it.
    std::shared_ptr<const Row> find(std::string_view key) const {
        auto& [columns, report, built] = packed();
        const auto known =
            std::find_if(built.begin(), built.end(), [&](const auto& row) { return row.first == key; });
        if (known != built.end()) return known->second;
        if (!columns.keys().has(key)) return nullptr;

        Reading reading(text::of(name(), ", row ", key));
        auto row = std::make_shared<Row>();
        readValue(*row, columns.row(key), reading);
        if (!report.accepts(reading)) row = nullptr;
        if (built.size() == mostBuilt) built.pop_front();
        built.emplace_back(key, row);
        return row;
    }

    Data field(std::string_view key, std::string_view column) const {
        return packed().columns.field(key, column);
    }

private:
    static constexpr std::size_t mostBuilt = 50;
    struct Packed {
        PackedColumns columns;
        RowReport report;
        std::deque<std::pair<std::string, std::shared_ptr<const Row>>> built;
    };
    Packed& packed() const { return *static_cast<Packed*>(content()); }

    std::shared_ptr<void> read(const Data& file) const override {
        return std::make_shared<Packed>(Packed{PackedColumns(file), {}, {}});
    }
    void readAll() const override {
        packed().columns.keys().each([this](std::string_view key, const Data&) { find(key); });
    }
};
