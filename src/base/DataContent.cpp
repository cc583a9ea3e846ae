/*
 * Keeps the entries of lists and maps and passes their events to listeners. A name or position
 * becomes a Key, indexOf turns that into an index, and store overwrites, adds or removes there.
 * Values lie in one vector: a list finds them by position, a small map by walking its keys, a
 * larger one through a hash of indices. Keys, values, count and slots have to change together,
 * because lookups rely on their agreement.
 */
#include "base/DataContent.h"

#include <algorithm>
#include <charconv>
#include <functional>

// "12" is position 12, while "0", "03", "12a" and numbers too large for 64 bits give 0. The key
// only views the caller's characters, which must outlive it.
Data::Key::Key(std::string_view text) : text_(text), position_(0) {
    const bool mayBePosition = !text.empty() && text[0] >= '1' && text[0] <= '9';
    if (!mayBePosition) return;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), position_);
    if (error != std::errc{} || end != text.data() + text.size()) position_ = 0;
}

// The text views the key's own digits, so a copied key would point into the old one. -3 keeps the
// text "-3" but has position 0.
Data::Key::Key(std::int64_t position) : position_(std::max<std::int64_t>(position, 0)) {
    const auto end = std::to_chars(digits_.data(), digits_.data() + digits_.size(), position).ptr;
    text_ = {digits_.data(), static_cast<std::size_t>(end - digits_.data())};
}

Data::Entries::Entries(std::size_t room) : isList_(false) {
    keys_.reserve(room);
    values_.reserve(room);
}

Data::Entries::Entries(std::vector<Data> list) : isList_(true), values_(std::move(list)) {
    while (!values_.empty() && values_.back().isNothing()) values_.pop_back();
    // Gaps at the end are gone by now, those between stay: 7, nothing, 9, nothing leaves three
    // positions and a count of 2.
    count_ = values_.size() - std::count_if(values_.begin(), values_.end(),
                                            [](const Data& value) { return value.isNothing(); });
}

std::size_t Data::Entries::indexOf(const Key& key) const {
    if (isList_) {
        // Position 0, a name that is no position, wraps to the largest index and fails the range
        // check.
        const auto index = static_cast<std::size_t>(key.position() - 1);
        return index < values_.size() && values_[index] ? index : none;
    }
    // A removed entry keeps its key until the next rebuild, so the value has to be checked too.
    const auto isHere = [&](std::size_t i) { return keys_[i] == key.text() && values_[i]; };
    if (slots_.empty()) {
        for (std::size_t i = 0; i < keys_.size(); ++i)
            if (isHere(i)) return i;
        return none;
    }
    const std::size_t mask = slots_.size() - 1;
    // Walks on from the hashed slot to the first empty one. There is one, as `add` rebuilds before
    // more than half the slots are taken.
    for (std::size_t slot = std::hash<std::string_view>{}(key.text()) & mask; slots_[slot];
         slot = (slot + 1) & mask)
        if (isHere(slots_[slot] - 1)) return slots_[slot] - 1;
    return none;
}

const Data* Data::Entries::find(const Key& key) const {
    const auto index = indexOf(key);
    return index == none ? nullptr : &values_[index];
}

std::int64_t Data::Entries::nextPosition() const {
    if (isList_) return static_cast<std::int64_t>(values_.size()) + 1;
    auto position = static_cast<std::int64_t>(count_) + 1;  // right when there are no other keys
    while (position > 1 && !find(position - 1)) --position;
    return position;
}

void Data::Entries::store(const Key& key, Data value) {
    const auto index = indexOf(key);
    if (value.isNothing()) {
        if (index != none) remove(index);
    } else if (index != none) {
        values_[index] = std::move(value);
    } else {
        add(key, std::move(value));
    }
}

// The key must be absent, as `store` has checked; in a list it may name a gap.
void Data::Entries::add(const Key& key, Data value) {
    ++count_;
    if (isList_) {
        const auto index = static_cast<std::size_t>(key.position() - 1);
        // A list of 3 positions takes position 4 at its end. Position 5 or a name such as "x"
        // makes it a map.
        if (index <= values_.size()) {
            values_.resize(std::max(values_.size(), index + 1));
            values_[index] = std::move(value);
            return;
        }
        turnIntoMap();
    }
    keys_.emplace_back(key.text());
    values_.push_back(std::move(value));
    // Removed entries count here as well, since they still occupy keys and slots.
    const std::size_t room = slots_.empty() ? searchedInOrder : slots_.size() / 2;
    if (keys_.size() > room)
        rebuild();
    else if (!slots_.empty())
        enter(keys_.size() - 1);
}

// A list never ends in a gap, so gaps at the end are cut off at once. A map waits until over half
// its keys are dead; the rebuild then changes indices.
void Data::Entries::remove(std::size_t index) {
    values_[index] = {};
    --count_;
    if (isList_)
        while (!values_.empty() && values_.back().isNothing()) values_.pop_back();
    else if (count_ * 2 < keys_.size() && keys_.size() > searchedInOrder)
        rebuild();
}

void Data::Entries::turnIntoMap() {
    keys_.clear();
    // Gaps get a key too, to keep both vectors parallel; `rebuild` drops them.
    for (std::size_t i = 0; i < values_.size(); ++i)
        keys_.emplace_back(Key(static_cast<std::int64_t>(i + 1)).text());
    isList_ = false;
    rebuild();
}

/// Drops what was removed and hashes the rest anew, with room to grow.
void Data::Entries::rebuild() {
    std::size_t kept = 0;
    for (std::size_t i = 0; i < keys_.size(); ++i) {
        if (values_[i].isNothing()) continue;
        // Moves entries down in their order, but never onto themselves, as that need not preserve
        // a string.
        if (kept != i) keys_[kept] = std::move(keys_[i]), values_[kept] = std::move(values_[i]);
        ++kept;
    }
    keys_.resize(kept);
    values_.resize(kept);
    slots_.clear();
    if (kept <= searchedInOrder) return;
    // The size stays a power of two, because the mask replaces a modulo. 17 entries get 128 slots,
    // which last up to 64 keys.
    std::size_t size = 4 * searchedInOrder;
    while (size < kept * 4) size *= 2;
    slots_.resize(size);
    for (std::size_t i = 0; i < kept; ++i) enter(i);
}

// Doesn't look for the same key. After removing and adding a name again two slots may carry it;
// `indexOf` passes over the dead one.
void Data::Entries::enter(std::size_t index) {
    const std::size_t mask = slots_.size() - 1;
    std::size_t slot = std::hash<std::string_view>{}(keys_[index]) & mask;
    while (slots_[slot]) slot = (slot + 1) & mask;
    slots_[slot] = static_cast<std::uint32_t>(index + 1);
}

Data::BindId Data::Events::connect(const Scope& owner, std::string_view event, Listener listener,
                                   int priority) {
    const auto number = numbers_.try_emplace(std::string(event), signals_.size()).first->second;
    if (number == signals_.size()) signals_.emplace_back();
    // The upper half holds the number of the event, the lower half the signal's own id, so
    // `disconnect` needs no name. Numbers must therefore never be reassigned.
    return static_cast<BindId>(number) << 32 | signals_[number].connect(owner, std::move(listener), priority);
}

bool Data::Events::disconnect(BindId id) {
    const auto number = static_cast<std::size_t>(id >> 32);
    return number < signals_.size() && signals_[number].disconnect(id & 0xFFFFFFFF);
}

void Data::Events::raise(std::string_view event, const std::string& key, const Data& value) const {
    const auto found = numbers_.find(std::string(event));
    if (found != numbers_.end()) signals_[found->second](key, value);
}
