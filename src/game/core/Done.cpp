/*
 * Runs one function after several parties have finished. Copies made by `another` share one
 * `Waiting`, and its destructor calls the function when the last share goes, so a `Done` that is
 * dropped uncalled counts as finished too.
 */
#include "game/core/Done.h"

#include "base/Guard.h"
#include "base/Log.h"

struct Done::Waiting {
    Waiting(const Scope& owner, std::function<void()> then) : owner(owner.watch()), then(std::move(then)) {}
    ~Waiting() {
        // With the owner gone, nothing follows.
        if (owner) guarded("what follows when all are done", then);
    }
    Waiting(const Waiting&) = delete;
    Waiting& operator=(const Waiting&) = delete;

    Scope::Watch owner;
    std::function<void()> then;
};

Done::Done(const Scope& owner, std::function<void()> then)
    : waiting_(std::make_shared<Waiting>(owner, std::move(then))) {}

void Done::operator()() {
    // A second call only logs, since its share is already given back.
    if (used_) return log::error("回调函数计数异常");
    used_ = true;
    waiting_.reset();
}

Done Done::another() const {
    Done another;
    another.waiting_ = waiting_;
    return another;
}

// `std::function` needs something copyable, so its copies share one `Done` and together may be
// called once.
std::function<void()> Done::asFunction() && {
    return [shared = std::make_shared<Done>(std::move(*this))] { (*shared)(); };
}
