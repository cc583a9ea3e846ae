#pragma once

#include "base/Record.h"
#include "base/TableRows.h"
#include "base/Tables.h"
#include "base/Text.h"

/// A config table: rows by their keys, read on first use and constant from then on.
///
///     extern const Table<SoldierRow> soldiers;      // SoldierTable.h
///     const Table<SoldierRow> soldiers("soldier");  // SoldierTable.cpp, beside the fields of the row
///
///     soldiers["S3"].attack
///     for (const auto& [key, row] : soldiers)       // in the order of the file
///
/// "soldier.json" holds {"S3": {"name": …}, …}, one row to a line. A row with a bad value is left out, and
/// the log says which value it was.
template <class Row>
class Table final : public NamedTable {
public:
    using NamedTable::NamedTable;

    /// An empty row when there is none of this key.
    const Row& operator[](std::string_view key) const {
        static const Row none{};
        const Row* row = find(key);
        return row ? *row : none;
    }
    const Row& operator[](std::int64_t key) const { return (*this)[std::string_view(std::to_string(key))]; }
    const Row* find(std::string_view key) const { return rows().find(key); }

    std::size_t size() const { return rows().size(); }
    auto begin() const { return rows().begin(); }
    auto end() const { return rows().end(); }

    /// Lays a row of the running game over the table: a new one, or one in front of the file's.
    void overlay(std::string key, Row row) const { rows().put(std::move(key), std::move(row)); }

private:
    using Rows = TableRows<Row>;
    Rows& rows() const { return *static_cast<Rows*>(content()); }

    std::shared_ptr<void> read(const Data& file) const override {
        auto rows = std::make_shared<Rows>();
        RowReport report;
        file.each([&](std::string_view key, const Data& data) {
            Reading reading(text::of(name(), ", row ", key));
            Row row{};
            readValue(row, data, reading);
            if (report.accepts(reading)) rows->put(std::string(key), std::move(row));
        });
        return rows;
    }
};
