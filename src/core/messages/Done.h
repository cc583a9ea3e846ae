#pragma once

#include "base/Scope.h"

#include <functional>
#include <memory>
#include <string>

/// Whoever gets one says with it that a task is over. Dropping it says the same, so nobody waits for ever.
///
///     void onLogin(const LoginData& login, Done done) { waiting_ = std::move(done); }   // … waiting_();
///
/// Several can stand for one thing that goes on when the last of them is done.
class Done {
public:
    Done() = default;  ///< nobody waits
    /// The complaint is what a second use puts into the log.
    Done(const Scope& owner, std::function<void()> then, std::string complaint = "回调函数计数异常");
    Done(Done&&) noexcept = default;
    Done& operator=(Done&&) noexcept = default;

    /// A second use is an error in the log and changes nothing.
    void operator()();
    /// One more that has to be done.
    Done another() const;
    /// For callbacks, which can be copied: `gNetwork->request(…, std::move(done).asFunction())`.
    std::function<void()> asFunction() &&;

private:
    struct Waiting;
    std::shared_ptr<Waiting> waiting_;
    std::string complaint_;
    bool used_ = false;
};
