/*
 * Holds a single value itself, but a list or map through a shared `Content`, so copies of such a
 * Data see the same entries and the same followers. Reading what isn't there gives an empty Data,
 * so lookups can be chained without checks. `set`, `append` and `updateTo` pass through `write`,
 * which stores first and then raises events; storing nothing removes the entry. Listeners run in
 * the middle of these calls and may drop the last outside reference, which is why the content is
 * held by a local pointer while they run.
 */
#include "base/Data.h"

#include "base/DataContent.h"
#include "base/Log.h"
#include "base/Text.h"

#include <algorithm>
#include <cctype>
#include <cmath>

Data Data::map(std::initializer_list<std::pair<std::string_view, Data>> entries) {
    Data map(std::make_shared<Content>(Entries(entries.size())));
    for (const auto& [key, value] : entries) map.set(key, value);
    return map;
}

Data Data::list(std::initializer_list<Data> entries) { return list(std::vector<Data>(entries)); }

Data Data::list(std::vector<Data> entries) {
    return Data(std::make_shared<Content>(Entries(std::move(entries))));
}

// Null for everything but a list or map; the methods below use it as their test.
const std::shared_ptr<Data::Content>* Data::content() const {
    return std::get_if<std::shared_ptr<Content>>(&value_);
}

bool Data::isNumber() const {
    return std::holds_alternative<std::int64_t>(value_) || std::holds_alternative<double>(value_);
}

// An empty container counts as a map and as a list, since nothing in it tells which it is.
bool Data::isMap() const {
    const auto* here = content();
    return here && (!(*here)->entries.isList() || (*here)->entries.count() == 0);
}

bool Data::isList() const {
    const auto* here = content();
    return here && ((*here)->entries.isList() || (*here)->entries.count() == 0);
}

// --- One value

std::optional<bool> Data::asTruth() const {
    if (const auto* truth = std::get_if<bool>(&value_)) return *truth;
    if (const auto* text = std::get_if<std::string>(&value_)) {
        const auto isWord = [&](std::string_view word) {
            return std::equal(text->begin(), text->end(), word.begin(), word.end(),
                              [](unsigned char a, unsigned char b) { return std::tolower(a) == b; });
        };
        if (isWord("true")) return true;
        if (isWord("false")) return false;
    }
    // Other text counts by its number: "0" is false and "2" is true.
    const auto number = asNumber();
    return number ? std::optional(*number != 0) : std::nullopt;
}

std::optional<std::int64_t> Data::asWhole() const {
    if (const auto* whole = std::get_if<std::int64_t>(&value_)) return *whole;
    // Read as a whole number first, because a double would round large ones: 9007199254740993
    // would become 9007199254740992.
    if (const auto* text = std::get_if<std::string>(&value_))
        if (const auto whole = text::toWhole(*text)) return whole;
    const auto number = asNumber();
    // 2^63, which a double holds exactly, unlike the largest whole number just below it. Hence the
    // limit itself is refused above but allowed below. NaN fails the comparison with its truncated
    // self.
    constexpr double limit = 9223372036854775808.0;
    if (!number || *number != std::trunc(*number) || *number < -limit || *number >= limit)
        return std::nullopt;
    return static_cast<std::int64_t>(*number);
}

std::optional<double> Data::asNumber() const {
    if (const auto* number = std::get_if<double>(&value_)) return *number;
    if (const auto* whole = std::get_if<std::int64_t>(&value_)) return static_cast<double>(*whole);
    if (const auto* text = std::get_if<std::string>(&value_)) return text::toNumber(*text);
    return std::nullopt;
}

std::optional<std::string> Data::asText() const {
    if (const auto* text = std::get_if<std::string>(&value_)) return *text;
    if (const auto* whole = std::get_if<std::int64_t>(&value_)) return std::to_string(*whole);
    if (const auto* number = std::get_if<double>(&value_)) return text::ofNumber(*number);
    if (const auto* truth = std::get_if<bool>(&value_)) return *truth ? "true" : "false";
    return std::nullopt;
}

std::string Data::text(std::string_view fallback) const {
    auto text = asText();
    return text ? std::move(*text) : std::string(fallback);
}

// --- Reading entries

Data Data::operator[](std::string_view key) const {
    const auto* here = content();
    const auto* found = here ? (*here)->entries.find(key) : nullptr;
    return found ? *found : Data();
}

Data Data::operator[](std::int64_t position) const {
    const auto* here = content();
    const auto* found = here ? (*here)->entries.find(position) : nullptr;
    return found ? *found : Data();
}

bool Data::has(std::string_view key) const {
    const auto* here = content();
    return here && (*here)->entries.find(key);
}

std::size_t Data::size() const {
    const auto* here = content();
    return here ? (*here)->entries.count() : 0;
}

// A snapshot, so the caller may change the container while walking through it, as `updateTo` does.
// Nested containers in it are still the shared ones.
std::vector<std::pair<std::string, Data>> Data::entries() const {
    std::vector<std::pair<std::string, Data>> all;
    all.reserve(size());
    each([&](std::string_view key, const Data& value) { all.emplace_back(key, value); });
    return all;
}

std::vector<Data> Data::values() const {
    std::vector<Data> all;
    all.reserve(size());
    each([&](std::string_view, const Data& value) { all.push_back(value); });
    return all;
}

void Data::each(const std::function<void(std::string_view, const Data&)>& visit) const {
    if (const auto* here = content()) (*here)->entries.each(visit);
}

// --- Writing

/// Every write ends here and tells those who follow the content.
void Data::write(const Key& key, Data value) {
    if (!isContainer()) return log::error("data: no list or map to hold \"", key.text(), "\"");
    const auto here = *content();  // a listener may end this Data
    // Without followers there is no need to look up whether the entry was there before.
    if (!here->events) return here->entries.store(key, std::move(value));

    const bool was = here->entries.find(key);
    const bool is = !value.isNothing();
    here->entries.store(key, value);

    const std::string name(key.text());
    // The event named after the key comes only when an entry is replaced. Setting "gold" from 5 to
    // 7 raises "gold", "__set" and "__update"; setting it for the first time raises "__add" and
    // "__update".
    if (was == is) here->events->raise(name, name, value);
    here->events->raise(was == is ? "__set" : is ? "__add" : "__remove", name, value);
    here->events->raise("__update", name, value);
}

void Data::set(std::string_view key, Data value) { write(key, std::move(value)); }
void Data::set(std::int64_t position, Data value) { write(position, std::move(value)); }

void Data::append(Data value) {
    const auto* here = content();
    // Positions start at 1. For a Data that is no container the position doesn't matter, as
    // `write` only logs the error.
    write(here ? (*here)->entries.nextPosition() : 1, std::move(value));
}

void Data::insert(std::int64_t position, Data value) {
    if (!isContainer()) return log::error("data: no list to insert into");
    auto& entries = (*content())->entries;
    // Carries each displaced entry one place on until a free position takes the last. Inserting x
    // at 2 into a, b, c stores x at 2, b at 3 and c at 4, then finds nothing more to carry.
    // Inserting nothing changes nothing.
    while (!value.isNothing()) {
        const auto* moved = entries.find(position);
        Data next = moved ? *moved : Data();
        entries.store(position++, std::exchange(value, std::move(next)));
    }
}

// Makes `target` equal to this Data while keeping its content, so that those who follow it, or
// follow containers nested in both, stay bound.
void Data::updateTo(Data& target) const {
    if (!target.isContainer()) {
        target = *this;
        return;
    }
    // These share the contents and keep them alive, even if a listener replaces the originals.
    // Writing to `goal` therefore changes what `target` holds.
    const Data source = *this;
    Data goal = target;
    for (const auto& [key, value] : source.entries()) {
        Data present = goal[key];
        if (value.isContainer() && present.isContainer()) {
            value.updateTo(present);
            // Puts back the same container, already updated, so that followers of the outer one
            // hear of the change too.
            goal.set(key, present);
        } else {
            goal.set(key, value);
        }
    }
    const auto present = goal.entries();
    // Backwards, so that a list shrinks from its end: from five entries to three, 5 goes before 4
    // and no gap opens.
    for (auto entry = present.rbegin(); entry != present.rend(); ++entry)
        if (!source.has(entry->first)) goal.set(entry->first, {});
    // Comes once, after all single changes; nested containers have raised theirs by then.
    goal.raiseEvent("__updateTo", {}, goal);
}

Data Data::clone() const {
    const auto* here = content();
    // A single value shares nothing, so a plain copy will do.
    if (!here) return *this;
    Data copy = (*here)->entries.isList() ? list() : map();
    // Copies nested containers as well. The copy has a content of its own and starts without
    // followers.
    each([&](std::string_view key, const Data& value) { copy.set(key, value.clone()); });
    return copy;
}

// --- Following

Data::BindId Data::bind(const Scope& owner, std::string_view key, Listener listener, int priority,
                        First first) const {
    // Passes a copy of the listener, as the original may still be called in the next line.
    const auto id = bindEvent(owner, key, listener, priority);
    if (first == First::Call) listener(std::string(key), (*this)[key]);
    return id;
}

Data::BindId Data::bindAdd(const Scope& owner, Listener listener, int priority) const {
    return bindEvent(owner, "__add", std::move(listener), priority);
}
Data::BindId Data::bindRemove(const Scope& owner, Listener listener, int priority) const {
    return bindEvent(owner, "__remove", std::move(listener), priority);
}
Data::BindId Data::bindSet(const Scope& owner, Listener listener, int priority) const {
    return bindEvent(owner, "__set", std::move(listener), priority);
}
Data::BindId Data::bindUpdate(const Scope& owner, Listener listener, int priority) const {
    return bindEvent(owner, "__update", std::move(listener), priority);
}
Data::BindId Data::bindUpdateTo(const Scope& owner, Listener listener, int priority) const {
    return bindEvent(owner, "__updateTo", std::move(listener), priority);
}

Data::BindId Data::bindEvent(const Scope& owner, std::string_view event, Listener listener,
                             int priority) const {
    const auto* here = content();
    if (!here) {
        log::error("data: no list or map to follow \"", event, "\" of");
        return 0;
    }
    auto& events = (*here)->events;
    // Made with the first follower. It belongs to the content, not to this Data, so writes through
    // any copy reach the listener, and binding works on a const Data.
    if (!events) events = std::make_unique<Events>();
    return events->connect(owner, event, std::move(listener), priority);
}

bool Data::unbind(BindId id) const {
    const auto* here = content();
    return here && (*here)->events && (*here)->events->disconnect(id);
}

void Data::raiseEvent(std::string_view event, const std::string& key, const Data& value) const {
    const auto* found = content();
    if (!found) return;
    // Keeps the content and its events alive while listeners run.
    const auto here = *found;
    if (here->events) here->events->raise(event, key, value);
}

// --- Comparing

bool Data::isSame(const Data& other) const {
    return isContainer() && other.isContainer() && *content() == *other.content();
}

bool operator==(const Data& a, const Data& b) {
    // 2 equals 2.0. Whole numbers are compared as such, so large ones that differ by 1 aren't
    // rounded together; 1 and 1.5 differ because the second has no whole value.
    if (a.isNumber() && b.isNumber())
        return a.asWhole() ? a.asWhole() == b.asWhole() : a.asNumber() == b.asNumber();
    // Compares kind and value without converting, so the text "1" and the number 1 differ, as do
    // true and 1.
    if (!a.isContainer() || !b.isContainer()) return a.value_ == b.value_;
    if (a.isSame(b)) return true;
    if (a.size() != b.size()) return false;
    bool equal = true;
    // With equal sizes it is enough to look up the entries of one side in the other, whatever
    // their order. The walk can't be stopped, but after the first difference nothing more is
    // compared.
    a.each([&](std::string_view key, const Data& value) { equal = equal && value == b[key]; });
    return equal;
}
