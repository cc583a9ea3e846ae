#pragma once

#include "base/Record.h"
#include "base/TypeName.h"

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

/// A record of the server lacks what it can't be without. Whoever reads it lets this pass: it ends the
/// handler of that one answer or push, where it is logged, and the next is read as usual.
class DataError : public std::runtime_error {
public:
    explicit DataError(const Reading& reading);
    /// Whether a line of the log tells of one.
    static bool isMeantBy(std::string_view line);
};

/// Reads a record whose fields are named as in `Record.h`. Required fields may bring the text of the error:
///
///     {"id", &HeroDataStruct::heroId, {"HeroDataStruct id is nil"}},
///
/// A record that has to reckon or check something has a `completed()`, which is called last.
template <class Record>
Record readServerRecord(const Data& data) {
    Reading reading(std::string(typeName<Record>()), Reading::Fractions::Rounded);
    Record record{};
    const bool isComplete = readFields(data, reading, record);
    // Also when only a record inside this one is no good.
    if (!isComplete || !reading.refusal().empty()) throw DataError(reading);
    reading.logProblems();
    if constexpr (requires { record.completed(); }) record.completed();
    return record;
}

/// Every record of a list, or of a map without its keys.
template <class Record>
std::vector<Record> readServerRecords(const Data& list) {
    std::vector<Record> records;
    list.each([&](std::string_view, const Data& data) { records.push_back(readServerRecord<Record>(data)); });
    return records;
}
/// Records by the keys under which the server lists them.
template <class Record>
std::map<std::string, Record> readServerMap(const Data& map) {
    std::map<std::string, Record> records;
    map.each([&](std::string_view key, const Data& data) {
        records.emplace(key, readServerRecord<Record>(data));
    });
    return records;
}
