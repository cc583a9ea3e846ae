#pragma once

#include "base/Guard.h"

#include <functional>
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

    /// On the frame loop. What is posted meanwhile waits for the next delivery.
    /// True when there was anything.
    bool deliver() {
        std::vector<std::function<void()>> letters;
        {
            const std::lock_guard lock(mutex_);
            letters.swap(letters_);
        }
        for (auto& letter : letters) guarded("arrival", letter);
        return !letters.empty();
    }

private:
    std::mutex mutex_;
    std::vector<std::function<void()>> letters_;
};
