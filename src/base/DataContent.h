#pragma once

#include "base/Data.h"
#include "base/Signal.h"

#include <array>
#include <unordered_map>

/// The name of an entry: "3" and 3 are the same.
class Data::Key {
public:
    Key(std::string_view text);
    Key(std::int64_t position);
    Key(const Key&) = delete;
    Key& operator=(const Key&) = delete;

    std::string_view text() const { return text_; }
    /// 0 when the name is no position.
    std::int64_t position() const { return position_; }

private:
    std::array<char, 20> digits_;
    std::string_view text_;
    std::int64_t position_;
};

/// The entries of a list or map, in the order in which they came.
class Data::Entries {
public:
    /// A map with room for so many entries.
    explicit Entries(std::size_t room);
    explicit Entries(std::vector<Data> list);

    bool isList() const { return isList_; }
    /// All positions of a list, gaps too.
    const std::vector<Data>& list() const { return values_; }
    std::size_t count() const { return count_; }
    const Data* find(const Key& key) const;
    /// The free position behind the entries that are counted from 1.
    std::int64_t nextPosition() const;
    /// Nothing as value removes the entry.
    void store(const Key& key, Data value);

    template <class Visit>
    void each(Visit visit) const {
        for (std::size_t i = 0; i < values_.size(); ++i) {
            if (values_[i].isNothing()) continue;
            if (isList_)
                visit(Key(static_cast<std::int64_t>(i + 1)).text(), values_[i]);
            else
                visit(std::string_view(keys_[i]), values_[i]);
        }
    }

private:
    static constexpr std::size_t none = -1;
    static constexpr std::size_t searchedInOrder = 16;  // a hash pays only beyond that

    std::size_t indexOf(const Key& key) const;
    void add(const Key& key, Data value);
    void remove(std::size_t index);
    void turnIntoMap();
    void rebuild();
    void enter(std::size_t index);

    bool isList_;
    std::size_t count_ = 0;
    std::vector<std::string> keys_;     // of a map
    std::vector<Data> values_;          // a removed entry leaves nothing behind until the next rebuild
    std::vector<std::uint32_t> slots_;  // open hash of a large map: index into the entries + 1, or 0
};

class Data::Events {
public:
    using Changed = Signal<const std::string&, const Data&>;

    BindId connect(const Scope& owner, std::string_view event, Listener listener, int priority);
    bool disconnect(BindId id);
    void raise(std::string_view event, const std::string& key, const Data& value) const;

private:
    std::unordered_map<std::string, std::size_t> numbers_;
    std::vector<Changed> signals_;
};

struct Data::Content {
    Entries entries;
    std::unique_ptr<Events> events;  ///< made when somebody follows the content
};
