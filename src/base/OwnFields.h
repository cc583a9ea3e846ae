#pragma once

#include "base/Record.h"

/// For the `readValue` of a row that has several readers, such as the battle and a feature: fields that the
/// struct doesn't name are another's, and no slip.
template <class Row>
bool readOwnFields(Row& row, const Data& data, Reading& reading) {
    if (!data.isContainer()) return reading.problem("not a map");
    Data own = Data::map();
    data.each([&](std::string_view name, const Data& value) {
        if (fieldTableOf<Row>().has(name)) own.set(name, value);
    });
    return readFields(own, reading, row);
}
