#pragma once

#include <array>
#include <cstddef>

namespace battle {

/// A list that holds its few entries in itself, so that a frame can make and copy one without allocating.
template <class Value, std::size_t capacity>
class ShortList {
public:
    using value_type = Value;
    using const_iterator = const Value*;

    /// Throws beyond the capacity.
    void push_back(Value value) {
        values_.at(size_) = value;
        ++size_;
    }
    /// The later entries close up.
    void removeAt(std::size_t position) {
        for (--size_; position < size_; ++position) values_[position] = values_[position + 1];
    }

    std::size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    const Value& operator[](std::size_t position) const { return values_[position]; }
    const Value* begin() const { return values_.data(); }
    const Value* end() const { return values_.data() + size_; }

private:
    std::array<Value, capacity> values_{};
    std::size_t size_ = 0;
};

}  // namespace battle
