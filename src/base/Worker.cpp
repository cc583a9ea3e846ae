/*
 * Runs queued jobs on its own thread, taking the whole queue at once and working through it
 * without the lock, so that `add` doesn't wait for a running job.
 */
#include "base/Worker.h"

#include <utility>

// `thread_` is declared last, so the mutex, conditions and flags exist before `run` uses them.
Worker::Worker() : thread_([this] { run(); }) {}

Worker::~Worker() {
    {
        const std::lock_guard lock(mutex_);
        ending_ = true;
    }
    wake_.notify_one();
    thread_.join();
}

void Worker::add(std::function<void()> job) {
    {
        const std::lock_guard lock(mutex_);
        waiting_.push_back(std::move(job));
    }
    wake_.notify_one();
}

void Worker::finish() {
    std::unique_lock lock(mutex_);
    idle_.wait(lock, [this] { return waiting_.empty() && !busy_; });
}

void Worker::run() {
    std::unique_lock lock(mutex_);
    while (true) {
        wake_.wait(lock, [this] { return ending_ || !waiting_.empty(); });
        if (waiting_.empty()) return;
        auto jobs = std::exchange(waiting_, {});
        busy_ = true;
        lock.unlock();
        for (auto& job : jobs) job();
        // What the jobs captured is destroyed before `finish` can return, and outside the lock, so
        // a destructor may call `add`.
        jobs.clear();
        lock.lock();
        busy_ = false;
        idle_.notify_all();
    }
}
