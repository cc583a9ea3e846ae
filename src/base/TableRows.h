#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Rows in the order in which they came, found by key. A row once given out stays where it is.
template <class Row>
class TableRows {
public:
    struct Entry {
        std::string key;
        Row row;
    };

    class Iterator {
    public:
        explicit Iterator(const Entry* const* at) : at_(at) {}
        const Entry& operator*() const { return **at_; }
        Iterator& operator++() { return ++at_, *this; }
        bool operator==(const Iterator&) const = default;

    private:
        const Entry* const* at_;
    };

    const Row* find(std::string_view key) const {
        const auto found = places_.find(key);
        return found == places_.end() ? nullptr : &order_[found->second]->row;
    }

    void put(std::string key, Row row) {
        const Entry& entry = entries_.emplace_back(Entry{std::move(key), std::move(row)});
        const auto [place, isNew] = places_.try_emplace(entry.key, order_.size());
        if (isNew)
            order_.push_back(&entry);
        else
            order_[place->second] = &entry;
    }

    std::size_t size() const { return order_.size(); }
    Iterator begin() const { return Iterator(order_.data()); }
    Iterator end() const { return Iterator(order_.data() + order_.size()); }

private:
    std::deque<Entry> entries_;  // a replaced row stays, since somebody may still hold it
    std::vector<const Entry*> order_;
    std::unordered_map<std::string_view, std::size_t> places_;
};
