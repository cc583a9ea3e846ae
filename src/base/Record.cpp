/*
 * Reads JSON values into structs by tables of fields, without knowing the struct types.
 * FieldTable::read() hands a field it knows to the function of its Entry, which may come back here
 * for a nested struct, and then looks for required fields that are absent. A value that doesn't
 * fit is noted in the shared Reading; whether it spoils the record depends on `need` and on the
 * refusal that Reading keeps.
 */
#include "base/Record.h"

#include "base/Text.h"
#include "base/Words.h"

#include <algorithm>
#include <cmath>
#include <functional>

bool FieldTable::read(const Data& data, Reading& reading, std::initializer_list<Target> targets) {
    if (!data.isContainer()) return reading.problem("not a record");
    bool isComplete = true;
    const auto readField = [&](std::string_view name, const Data& value) {
        const Reading::Step step(reading, name);
        for (const auto& [fields, record] : targets) {
            for (const Entry& entry : fields.entries_) {
                if (entry.name != name) continue;
                // A refusal that appears while this field is read comes from a record within it.
                // An older one belongs to an earlier field and mustn't be cleared by leaveOut()
                // below.
                const bool wasRefused = !reading.refusal().empty();
                const bool isGood = entry.read(static_cast<char*>(record) + entry.offset, value, reading);
                const bool holdsBadRecord = !wasRefused && !reading.refusal().empty();
                // A list whose second soldier has no name drops that one and stays good, so
                // leaveOut() clears the refusal. A single nested record that lacks something
                // spoils this one even when its field is optional. Another bad optional field just
                // keeps the struct's own value.
                if (!isGood && entry.need.isRequired)
                    isComplete = reading.refuse(entry.need.lack);
                else if (holdsBadRecord && isGood)  // a list or map without its bad entries
                    reading.leaveOut("an entry is left out: " + reading.refusal());
                else if (holdsBadRecord)
                    isComplete = false;
                // The first struct that names the field takes it; later ones aren't asked.
                return;
            }
        }
        reading.unknownField();
    };
    data.each(std::ref(readField));
    for (const auto& target : targets) {
        for (const Entry& entry : target.fields.entries_) {
            if (!entry.need.isRequired || data.has(entry.name)) continue;
            const Reading::Step step(reading, entry.name);
            reading.problem("missing");
            isComplete = reading.refuse(entry.need.lack);
        }
    }
    return isComplete;
}

bool FieldTable::has(std::string_view name) const {
    return std::any_of(entries_.begin(), entries_.end(),
                       [&](const Entry& entry) { return entry.name == name; });
}

bool ChoiceTable::read(std::int64_t& value, const Data& data, Reading& reading) const {
    const auto name = data.asText();
    std::string known;
    for (const auto& [choice, meaning] : entries_) {
        if (choice == name) {
            value = meaning;
            return true;
        }
        text::append(known += known.empty() ? "" : ", ", choice);
    }
    return reading.problem("none of " + known);
}

bool readWhole(std::int64_t& value, const Data& data, Reading& reading) {
    auto whole = data.asWhole();
    // Adding 0.5 and taking the floor rounds halves upwards: 2.5 gives 3 and -2.5 gives -2.
    if (!whole && reading.rounds() && data.asNumber())
        whole = Data(std::floor(data.number() + 0.5)).asWhole();
    if (!whole) return reading.problem(data.asNumber() ? "not a whole number" : "not a number");
    value = *whole;
    return true;
}

bool isPlainList(const Data& data) {
    std::int64_t count = 0;
    bool isPlain = data.isContainer();
    // The keys must come in order: 1, 3 fails because 3 isn't 2. An empty container passes as a
    // list.
    data.each([&](std::string_view key, const Data&) { isPlain = isPlain && text::toWhole(key) == ++count; });
    return isPlain;
}

bool readValue(bool& value, const Data& data, Reading& reading) {
    const auto truth = data.asTruth();
    if (!truth) return reading.problem("neither true nor false");
    value = *truth;
    return true;
}

bool readValue(double& value, const Data& data, Reading& reading) {
    const auto number = data.asNumber();
    if (!number) return reading.problem("not a number");
    value = *number;
    return true;
}

bool readValue(float& value, const Data& data, Reading& reading) {
    double number = 0;
    if (!readValue(number, data, reading)) return false;
    value = static_cast<float>(number);
    return true;
}

bool readValue(std::string& value, const Data& data, Reading& reading) {
    // A number passes as a text too, and so also as the key of Words below.
    if (!data.isText() && !data.isNumber()) return reading.problem("not a text");
    value = data.text();
    return true;
}

bool readValue(Data& value, const Data& data, Reading&) {
    value = data;
    return true;
}

bool readValue(Words& value, const Data& data, Reading& reading) {
    std::string key;
    if (!readValue(key, data, reading)) return false;
    value = Words::key(std::move(key));
    return true;
}
