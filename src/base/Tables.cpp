/*
 * Numbers each config table as it is constructed and, when its content is first asked for, fills
 * the slot of that number in the innermost open Tables. The rows belong to that Tables, so one
 * table object can have other rows under another.
 */
#include "base/Tables.h"

#include "base/Log.h"
#include "base/TableFile.h"

#include <stdexcept>

namespace {

/// Every table of the program, by its number. Tables enter themselves before `main` begins.
std::vector<const NamedTable*>& namedTables() {
    // Made on the first call, so tables of different source files can enter in whatever order they
    // are constructed.
    static std::vector<const NamedTable*> tables;
    return tables;
}

Tables* openTables = nullptr;

}  // namespace

Tables::Tables(std::vector<std::string> folders)
    : folders_(std::move(folders)), outer_(std::exchange(openTables, this)) {}

// Nested Tables must end in reverse order, or this puts back the wrong one.
Tables::~Tables() { openTables = outer_; }

void Tables::readAll() {
    for (const NamedTable* table : namedTables())
        if (table) table->readAll();
}

NamedTable::NamedTable(std::string name) : name_(std::move(name)), number_(namedTables().size()) {
    namedTables().push_back(this);
}

// The slot is emptied, not erased, because the numbers of later tables are positions in this list.
NamedTable::~NamedTable() { namedTables()[number_] = nullptr; }

void* NamedTable::content() const {
    if (!openTables) throw std::logic_error("no tables are open, but \"" + name_ + "\" is asked for");
    auto& contents = openTables->contents_;
    if (contents.size() <= number_) contents.resize(namedTables().size());
    // The right side runs first, so a read that asks for another table may grow the vector.
    if (!contents[number_]) contents[number_] = read(readFile(openTables->folders_));
    return contents[number_].get();
}

Data NamedTable::readFile(const std::vector<std::string>& folders) const {
    if (Data table = readTableFile(folders, name_)) return table;
    log::error(name_, ": no readable table");
    return {};
}

bool RowReport::accepts(const Reading& row) {
    row.logProblems();
    for (const auto& field : row.unknownFields())
        if (unknownFields_.insert(field).second) log::warn(row.place(), ", ", field, ": unknown field");
    return row.isClean();
}
