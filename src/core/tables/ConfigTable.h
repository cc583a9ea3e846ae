#pragma once

#include "base/Table.h"

/// A config table, read from `assets/config/` into typed rows:
///
///     struct SoldierRow { std::string name; int attack = 0; };
///     extern const ConfigTable<SoldierRow> soldiers;          // SoldierTable.h
///
///     const ConfigTable<SoldierRow> soldiers{"soldier"};      // SoldierTable.cpp, beside the row's fields
///
///     soldiers["S3"].attack
template <class Row>
using ConfigTable = Table<Row>;
