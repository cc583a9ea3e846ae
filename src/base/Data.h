#pragma once

#include "base/Scope.h"

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

/// A value as the server sends it: nothing, a truth, a number, a text, a list or a map.
///
/// Lists and maps are shared: a copy of the Data shows the same content, and writes through one are seen
/// through all. Writes raise events, so that labels and lists can follow a record (`bind` and its kin).
/// Positions of a list count from 1, and `data["3"]` and `data[3]` mean the same: the server sends maps
/// whose keys are 1, 2, 3 … as a list, and an empty map as an empty list.
class Data {
public:
    Data() = default;
    template <class Number, class = std::enable_if_t<std::is_arithmetic_v<Number>>>
    Data(Number value) {
        if constexpr (std::is_same_v<Number, bool>)
            value_ = value;
        else if constexpr (std::is_integral_v<Number>)
            value_ = static_cast<std::int64_t>(value);
        else
            value_ = static_cast<double>(value);
    }
    template <class Enum, class = std::enable_if_t<std::is_enum_v<Enum>>, class = void>
    Data(Enum value) : value_(static_cast<std::int64_t>(value)) {}
    /// An empty one is nothing.
    template <class Value>
    Data(const std::optional<Value>& value) {
        if (value) *this = Data(*value);
    }
    Data(const char* value) : value_(std::string(value)) {}
    Data(std::string_view value) : value_(std::string(value)) {}
    Data(std::string value) : value_(std::move(value)) {}

    static Data map(std::initializer_list<std::pair<std::string_view, Data>> entries = {});
    static Data list(std::initializer_list<Data> entries = {});
    static Data list(std::vector<Data> entries);

    bool isNothing() const { return value_.index() == 0; }
    bool isNumber() const;
    bool isText() const { return std::holds_alternative<std::string>(value_); }
    bool isMap() const;
    bool isList() const;
    bool isContainer() const { return std::holds_alternative<std::shared_ptr<Content>>(value_); }
    explicit operator bool() const { return !isNothing(); }

    // --- Reading one value. A number is read from a text and a text from a number. Nothing, or a value that
    // --- can't be read that way, gives the fallback or an empty optional: absent is not 0 and not "".
    std::optional<bool> asTruth() const;
    std::optional<std::int64_t> asWhole() const;  ///< 3.7 is no whole number
    std::optional<double> asNumber() const;
    std::optional<std::string> asText() const;

    bool truth(bool fallback = false) const { return asTruth().value_or(fallback); }
    std::int64_t whole(std::int64_t fallback = 0) const { return asWhole().value_or(fallback); }
    double number(double fallback = 0) const { return asNumber().value_or(fallback); }
    std::string text(std::string_view fallback = {}) const;

    // --- Reading a list or a map. Anything else reads as an empty one. A list may have gaps, where the
    // --- server sent null or an entry was taken out. An empty list counts as a map too, and an empty map as
    // --- a list.
    Data operator[](std::string_view key) const;
    Data operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    Data operator[](std::int64_t position) const;
    Data operator[](int position) const { return (*this)[std::int64_t{position}]; }
    bool has(std::string_view key) const;
    /// Counts the entries, not the gaps.
    std::size_t size() const;
    /// The entries as they stand now, in the order in which they came: safe to walk while the data change.
    std::vector<std::pair<std::string, Data>> entries() const;
    /// The same without keys.
    std::vector<Data> values() const;
    /// Walks the entries without copying them; meanwhile nobody may write to this list or map.
    void each(const std::function<void(std::string_view key, const Data& value)>& visit) const;

    // --- Writing. Making a list or map of a value that is none takes `Data::map()` first.
    /// Nothing as value removes the entry.
    void set(std::string_view key, Data value);
    void set(std::int64_t position, Data value);
    void append(Data value);
    /// Moves the later entries of a list up and raises no event.
    void insert(std::int64_t position, Data value);
    /// Copies this content into the target entry by entry, so that whoever is bound to the target stays
    /// bound, and drops what the target has besides. A target that is no list or map becomes this one.
    void updateTo(Data& target) const;
    /// A copy that shares nothing with this one.
    Data clone() const;

    // --- Following a list or map. The listener gets the key and the new value.
    using Listener = std::function<void(const std::string& key, const Data& value)>;
    using BindId = std::uint64_t;
    enum class First { Call, Skip };

    /// Changes of one entry that exists before and after; called at once with the present value.
    BindId bind(const Scope& owner, std::string_view key, Listener listener, int priority = 0,
                First first = First::Call) const;
    BindId bindAdd(const Scope& owner, Listener listener, int priority = 0) const;
    BindId bindRemove(const Scope& owner, Listener listener, int priority = 0) const;
    BindId bindSet(const Scope& owner, Listener listener, int priority = 0) const;
    /// After every write, whatever its kind. The content holds its listeners: one that holds a copy of this
    /// `Data` keeps both for ever.
    BindId bindUpdate(const Scope& owner, Listener listener, int priority = 0) const;
    /// After `updateTo` has replaced the whole content. The listener gets an empty key and the target.
    BindId bindUpdateTo(const Scope& owner, Listener listener, int priority = 0) const;
    /// Any event by its name: "__add", "__remove", "__set", "__update", "__updateTo" or a key.
    BindId bindEvent(const Scope& owner, std::string_view event, Listener listener, int priority = 0) const;
    bool unbind(BindId id) const;
    void raiseEvent(std::string_view event, const std::string& key, const Data& value) const;

    /// The same list or map, not only an equal one.
    bool isSame(const Data& other) const;
    /// Equal in content.
    friend bool operator==(const Data& a, const Data& b);

private:
    friend class JsonReader;
    friend class JsonWriter;
    class Key;
    class Entries;
    class Events;
    struct Content;
    explicit Data(std::shared_ptr<Content> content) : value_(std::move(content)) {}
    const std::shared_ptr<Content>* content() const;
    void write(const Key& key, Data value);

    std::variant<std::monostate, bool, std::int64_t, double, std::string, std::shared_ptr<Content>> value_;
};
