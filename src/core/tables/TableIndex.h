#pragma once

#include "base/Tables.h"

/// What is worked out once from the rows of a config table, and kept as long as they are.
///
///     const TableIndex<HeroIndex> index{"hero", [] { … }};
///     index->bySoulStone
template <class Index>
class TableIndex final : public NamedTable {
public:
    TableIndex(std::string table, Index (*make)()) : NamedTable(std::move(table)), make_(make) {}

    const Index* operator->() const { return static_cast<const Index*>(content()); }

private:
    std::shared_ptr<void> read(const Data&) const override { return std::make_shared<Index>(make_()); }

    Index (*make_)();
};
