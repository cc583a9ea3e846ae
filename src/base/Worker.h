#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

/// A thread that does jobs one after the other. Ending it finishes those that still wait.
class Worker {
public:
    Worker();
    ~Worker();
    Worker(const Worker&) = delete;
    Worker& operator=(const Worker&) = delete;

    /// From any thread. Jobs don't throw.
    void add(std::function<void()> job);
    /// Returns when everything added so far is done.
    void finish();

private:
    void run();

    std::mutex mutex_;
    std::condition_variable wake_;
    std::condition_variable idle_;
    std::vector<std::function<void()>> waiting_;
    bool busy_ = false;
    bool ending_ = false;
    std::thread thread_;
};
