#pragma once

#include "base/Data.h"
#include "base/Reading.h"

/// Reads JSON into plain structs: rows of config tables, options of widgets, records of the server, settings.
/// A struct names its fields once, in a .cpp. What the JSON leaves out keeps the struct's own value.
///
///     struct SoldierRow {
///         std::string name;
///         int attack = 0;
///         Camp camp = Camp::Own;
///         std::vector<std::string> skills;
///     };
///
///     template <>
///     Fields<SoldierRow> fieldsOf() {
///         return {
///             {"name", &SoldierRow::name, required},  // or required("a soldier without a name")
///             {"attack", &SoldierRow::attack},
///             {"camp", &SoldierRow::camp},
///             {"skills", &SoldierRow::skills},
///         };
///     }
///
///     template <>
///     Choices<Camp> choicesOf() {
///         return {{"own", Camp::Own}, {"enemy", Camp::Enemy}};
///     }
///
/// An enum that comes as a number has no choices but `ByNumber` beneath it.
///
/// A field is a truth, a number, a text, an enum, another such struct, `Data` as it came, or an optional, a
/// list or a map of these; a vector of pairs is a map that keeps its order. A type with a form of its own
/// brings a `readValue` like those below.
template <class Struct>
class Fields;
template <class Struct>
Fields<Struct> fieldsOf();

template <class Enum>
class Choices;
template <class Enum>
Choices<Enum> choicesOf();

/// For answers of the server and for settings: problems go to the log, and nothing comes back when a required
/// field has no good value.
template <class Struct>
std::optional<Struct> readRecord(const Data& data, std::string place);

/// Reads structs whose fields stand side by side in one JSON object. False when a required one is missing.
template <class... Structs>
bool readFields(const Data& data, Reading& reading, Structs&... structs);

/// Data that are no such value are told to `reading` and leave it as it was; the answer is false then.
template <class Value>
bool readValue(Value& value, const Data& data, Reading& reading);
bool readValue(bool& value, const Data& data, Reading& reading);
bool readValue(float& value, const Data& data, Reading& reading);
bool readValue(double& value, const Data& data, Reading& reading);
bool readValue(std::string& value, const Data& data, Reading& reading);
bool readValue(Data& value, const Data& data, Reading& reading);

#include "base/RecordFields.h"
