#pragma once

#include "base/Record.h"
#include "base/TypeName.h"

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

/// Thrown when a server record lacks a required field. Don't catch it: it ends the handler of that one answer
/// or push, is logged there, and the next message is read as usual.
class DataError : public std::runtime_error {
public:
    explicit DataError(const Reading& reading);
    /// Whether a log line reports a `DataError`.
    static bool isMeantBy(std::string_view line);
};

/// Reads a record whose fields are named as in `Record.h`. Required fields may bring the text of the error:
///
///     {"id", &HeroDataStruct::heroId, {"HeroDataStruct id is nil"}},
///
/// If the record has a `completed()`, it is called last, to compute or check values.
template <class Record>
Record readServerRecord(const Data& data) {
    Reading reading(std::string(typeName<Record>()), Reading::Fractions::Rounded);
    Record record{};
    const bool isComplete = readFields(data, reading, record);
    // A refusal without a missing field means that a nested record is invalid.
    if (!isComplete || !reading.refusal().empty()) throw DataError(reading);
    reading.logProblems();
    if constexpr (requires { record.completed(); }) record.completed();
    return record;
}

/// Reads every record of a list, or every value of a map.
template <class Record>
std::vector<Record> readServerRecords(const Data& list) {
    std::vector<Record> records;
    list.each([&](std::string_view, const Data& data) { records.push_back(readServerRecord<Record>(data)); });
    return records;
}
/// Reads a map of records, keeping the server's keys.
template <class Record>
std::map<std::string, Record> readServerMap(const Data& map) {
    std::map<std::string, Record> records;
    map.each([&](std::string_view key, const Data& data) {
        records.emplace(key, readServerRecord<Record>(data));
    });
    return records;
}
