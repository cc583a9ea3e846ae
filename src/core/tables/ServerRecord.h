#pragma once

#include "base/Record.h"
#include "base/TypeName.h"

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

/// Thrown when a server record lacks a required field. Don't catch it: it ends the handler of that one answer
/// or push, is logged there, and the next message is read as usual. Where there are many alike, a bad one
/// costs only itself: see `readServerEntry`.
class DataError : public std::runtime_error {
public:
    explicit DataError(const Reading& reading);
    /// Whether a log line reports a `DataError`.
    static bool isMeantBy(std::string_view line);
    void log() const;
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
    if (!readFields(data, reading, record)) throw DataError(reading);
    reading.logProblems();
    if constexpr (requires { record.completed(); }) record.completed();
    return record;
}

/// Reads one record of many. A bad one is logged and gives nothing: the others are as good without it.
template <class Record>
std::optional<Record> readServerEntry(const Data& data) {
    try {
        return readServerRecord<Record>(data);
    } catch (const DataError& error) {
        error.log();
        return std::nullopt;
    }
}

/// Reads the good records of a list, or the good values of a map.
template <class Record>
std::vector<Record> readServerRecords(const Data& list) {
    std::vector<Record> records;
    list.each([&](std::string_view, const Data& data) {
        if (auto record = readServerEntry<Record>(data)) records.push_back(std::move(*record));
    });
    return records;
}
/// Reads the good ones of a map of records, keeping the server's keys.
template <class Record>
std::map<std::string, Record> readServerMap(const Data& map) {
    std::map<std::string, Record> records;
    map.each([&](std::string_view key, const Data& data) {
        if (auto record = readServerEntry<Record>(data)) records.emplace(key, std::move(*record));
    });
    return records;
}
