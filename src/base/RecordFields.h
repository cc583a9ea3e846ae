/*
 * Links the typed fields of a struct to FieldTable::read(), which knows only addresses. Fields
 * stores for each member its offset and a readAny() made for its type; readFields() pairs each
 * struct with its table, and read() then calls readAny() at record plus offset. That lands in
 * readValue(), which picks a way by type and for a nested struct goes back to readFields(). Tables
 * are built once per type, at first use.
 */
#pragma once

// How `Record.h` works: a struct's fields with their types forgotten, so that one function reads them all.

#include "base/ByNumber.h"
#include "base/Record.h"

/// Whether a record is good for anything without the field, and what its lack is called then.
struct Need {
    bool isRequired = false;
    const char* lack = "";
    constexpr Need operator()(const char* text) const { return {isRequired, text}; }
};
constexpr Need required{true};

class FieldTable {
public:
    // The offset and the function must come from the same member, since `read` casts the address
    // without a check. The name is a view and must outlive the table, as a literal does.
    struct Entry {
        std::string_view name;
        Need need;
        std::size_t offset;
        bool (*read)(void* value, const Data& data, Reading& reading);
    };
    struct Target {
        const FieldTable& fields;
        void* record;
    };

    static bool read(const Data& data, Reading& reading, std::initializer_list<Target> targets);
    bool has(std::string_view name) const;

protected:
    std::vector<Entry> entries_;
};

template <class Value>
bool readAny(void* value, const Data& data, Reading& reading) {
    return readValue(*static_cast<Value*>(value), data, reading);
}

template <class Struct>
class Fields : public FieldTable {
public:
    struct Field : Entry {
        // Owner may be a base of the struct: `&Derived::field` has the type of the class that
        // declares the field.
        template <class Owner, class Member>
        Field(const char* name, Member Owner::*member, Need need = {})
            : Entry{name, need, offsetOf<Member>(member), readAny<Member>} {}
    };

    Fields(std::initializer_list<Field> fields) { entries_.assign(fields.begin(), fields.end()); }

private:
    template <class Member>
    static std::size_t offsetOf(Member Struct::*member) {
        // A member pointer gives no portable offset, so it is measured on a real object; the
        // struct must therefore be default constructible.
        static const Struct sample{};
        return reinterpret_cast<const char*>(&(sample.*member)) - reinterpret_cast<const char*>(&sample);
    }
};

class ChoiceTable {
public:
    bool read(std::int64_t& value, const Data& data, Reading& reading) const;

protected:
    std::vector<std::pair<std::string_view, std::int64_t>> entries_;
};

template <class Enum>
class Choices : public ChoiceTable {
public:
    Choices(std::initializer_list<std::pair<const char*, Enum>> choices) {
        for (const auto& [name, value] : choices)
            entries_.emplace_back(name, static_cast<std::int64_t>(value));
    }
};

template <class Value>
constexpr bool isByNumber() {
    if constexpr (std::is_enum_v<Value>)
        return std::is_same_v<std::underlying_type_t<Value>, ByNumber>;
    else
        return false;
}

bool readWhole(std::int64_t& value, const Data& data, Reading& reading);
/// Entries 1, 2, 3 … without a gap.
bool isPlainList(const Data& data);

template <class List>
bool readList(List& list, const Data& data, Reading& reading) {
    if (!isPlainList(data)) return reading.problem("not a list");
    list.clear();
    data.each([&](std::string_view position, const Data& element) {
        const Reading::Step step(reading, position);
        typename List::value_type value{};
        // A bad element is noted and skipped: `[1, "x", 3]` read as whole numbers gives 1 and 3,
        // and the list counts as good.
        if (readValue(value, element, reading)) list.insert(list.end(), std::move(value));
    });
    return true;
}

template <class Map>
bool readMap(Map& map, const Data& data, Reading& reading) {
    if (!data.isContainer()) return reading.problem("not a map");
    map.clear();
    data.each([&](std::string_view name, const Data& element) {
        const Reading::Step step(reading, name);
        // The key type of a std::map is const and couldn't be filled, hence the plain one. Keys go
        // through readValue() too, so an enum key must be one of its choices.
        std::remove_const_t<typename Map::value_type::first_type> key{};
        typename Map::value_type::second_type value{};
        if (readValue(key, name, reading) && readValue(value, element, reading))
            map.insert(map.end(), {std::move(key), std::move(value)});
    });
    return true;
}

template <class Value>
bool readValue(Value& value, const Data& data, Reading& reading) {
    if constexpr (std::is_integral_v<Value>) {
        std::int64_t whole = 0;
        if (!readWhole(whole, data, reading)) return false;
        // Without this, 300 would turn into 44 in an 8-bit unsigned field.
        if (!std::in_range<Value>(whole)) return reading.problem("out of range");
        value = static_cast<Value>(whole);
        return true;
    } else if constexpr (isByNumber<Value>()) {
        ByNumber number = 0;
        if (!readValue(number, data, reading)) return false;
        // A number without an enumerator is taken as it is.
        value = static_cast<Value>(number);
        return true;
    } else if constexpr (std::is_enum_v<Value>) {
        static const Choices<Value> choices = choicesOf<Value>();
        std::int64_t chosen = 0;
        if (!choices.read(chosen, data, reading)) return false;
        value = static_cast<Value>(chosen);
        return true;
    } else if constexpr (requires { typename Value::value_type::first_type; }) {
        // Maps are asked for before lists, since a map has an iterator as well.
        return readMap(value, data, reading);
    } else if constexpr (requires { typename Value::iterator; }) {
        return readList(value, data, reading);
    } else if constexpr (requires { value.has_value(); }) {
        // Read into a value of its own first, so that a failure leaves the optional as it was.
        typename Value::value_type present{};
        if (!readValue(present, data, reading)) return false;
        value = std::move(present);
        return true;
    } else {
        return readFields(data, reading, value);
    }
}

template <class Struct>
const FieldTable& fieldTableOf() {
    static const Fields<Struct> fields = fieldsOf<Struct>();
    return fields;
}

template <class... Structs>
bool readFields(const Data& data, Reading& reading, Structs&... structs) {
    return FieldTable::read(data, reading, {{fieldTableOf<Structs>(), &structs}...});
}

template <class Struct>
std::optional<Struct> readRecord(const Data& data, std::string place) {
    Reading reading(std::move(place));
    Struct record{};
    const bool isComplete = readFields(data, reading, record);
    // Logged even when the record is complete, as a bad optional field leaves a problem but no
    // refusal.
    reading.logProblems();
    return isComplete ? std::optional(std::move(record)) : std::nullopt;
}
