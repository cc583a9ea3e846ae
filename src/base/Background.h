#pragma once

#include "base/Mailbox.h"
#include "base/Scope.h"
#include "base/Worker.h"

#include <functional>

/// Work beside the frame loop whose end is told on it.
class Background {
public:
    /// `work` must not touch what the frame loop uses. `done` comes with the next delivery after its end.
    void run(const Scope& owner, std::function<void()> work, std::function<void()> done) {
        worker_.add([this, work = std::move(work), done = std::move(done), watch = owner.watch()] {
            work();
            arrivals_.post([done, watch] {
                if (watch) done();
            });
        });
    }

    /// On the frame loop, once a frame. What ends after `seal` waits for the next one.
    void seal() { arrivals_.seal(); }
    void deliver() { arrivals_.deliver(); }
    /// Returns when all work given so far is done and can be delivered.
    void finish() { worker_.finish(); }

private:
    Mailbox arrivals_;
    Worker worker_;  ///< ends first: its jobs post
};
