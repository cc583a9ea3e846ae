#pragma once

#include <algorithm>
#include <cstddef>
#include <deque>
#include <iterator>
#include <optional>
#include <utility>

/// The common base of queue and stack. Positions count from 1, the element that `pop` removes next.
template <class T>
class QVWaiting {
public:
    void pop() {
        if (!empty()) elements_.pop_front();
    }
    std::optional<T> top() const { return at(1); }
    std::optional<T> back() const { return at(size()); }
    std::optional<T> at(std::size_t place) const {
        return place >= 1 && place <= size() ? std::optional(elements_[place - 1]) : std::nullopt;
    }
    std::size_t size() const { return elements_.size(); }
    bool empty() const { return elements_.empty(); }

protected:
    std::deque<T> elements_;
};

/// First in, first out.
template <class T>
class QVQueue : public QVWaiting<T> {
public:
    void push(T element) { this->elements_.push_back(std::move(element)); }
};

/// Last in, first out.
template <class T>
class QVStack : public QVWaiting<T> {
public:
    void push(T element) { this->elements_.push_front(std::move(element)); }
    /// Removes the matching element nearest to the bottom. Returns false if there is none.
    bool removeItem(const T& element) {
        auto& all = this->elements_;
        const auto found = std::find(all.rbegin(), all.rend(), element);
        if (found == all.rend()) return false;
        all.erase(std::next(found).base());
        return true;
    }
};
