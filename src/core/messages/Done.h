#pragma once

#include "base/Undo.h"

#include <functional>
#include <optional>
#include <string>

/// A completion token: calling it reports that a task is over. So does destroying it, so nobody waits for
/// ever.
///
///     void onLogin(const LoginData& login, Done done) { waiting_ = std::move(done); }   // … waiting_();
///
/// Several tokens can share one continuation, which runs when the last of them is done.
class Done {
public:
    Done() = default;  ///< a token that nobody waits for
    /// `then` is the continuation. `complaint` is logged if the token is called twice.
    Done(const Scope& owner, std::function<void()> then, std::string complaint = "回调函数计数异常");
    Done(Done&&) noexcept = default;
    Done& operator=(Done&&) noexcept = default;

    /// Reports the task as done. A second call logs an error and changes nothing.
    void operator()();
    /// Returns another token that the same continuation waits for.
    Done another() const;
    /// Turns the token into a copyable callback: `gNetwork->request(…, std::move(done).asFunction())`.
    std::function<void()> asFunction() &&;

private:
    std::optional<Undo> waiting_;  ///< the tokens share it: with the last of them what follows may run
    std::string complaint_;
    bool used_ = false;
};
