#pragma once

#include "base/Guard.h"

#include <algorithm>
#include <cstddef>
#include <functional>
#include <iterator>
#include <limits>
#include <mutex>
#include <utility>
#include <vector>

/// How worker threads hand results to the frame loop: they post, the loop delivers once a frame.
class Mailbox {
public:
    /// From any thread.
    void post(std::function<void()> letter) {
        const std::lock_guard lock(mutex_);
        letters_.push_back(std::move(letter));
    }

    /// On the frame loop. What is posted from now on misses the next delivery.
    void seal() {
        const std::lock_guard lock(mutex_);
        next_ = letters_.size();
    }

    /// On the frame loop. What is posted meanwhile waits for the next delivery.
    void deliver() {
        std::vector<std::function<void()>> letters;
        {
            const std::lock_guard lock(mutex_);
            const auto first = letters_.begin();
            const auto end = first + std::ptrdiff_t(std::min(std::exchange(next_, all), letters_.size()));
            letters.assign(std::move_iterator(first), std::move_iterator(end));
            letters_.erase(first, end);
        }
        for (auto& letter : letters) guarded("arrival", letter);
    }

private:
    static constexpr std::size_t all = std::numeric_limits<std::size_t>::max();

    std::mutex mutex_;
    std::vector<std::function<void()>> letters_;
    std::size_t next_ = all;  ///< so many of them go with the next delivery
};
