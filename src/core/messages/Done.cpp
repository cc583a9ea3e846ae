#include "core/messages/Done.h"

#include "base/Guard.h"
#include "base/Log.h"

struct Done::Waiting {
    Waiting(const Scope& owner, std::function<void()> then) : owner(owner.watch()), then(std::move(then)) {}
    ~Waiting() {
        if (owner) guarded("what follows when all are done", then);
    }
    Waiting(const Waiting&) = delete;
    Waiting& operator=(const Waiting&) = delete;

    Scope::Watch owner;
    std::function<void()> then;
};

Done::Done(const Scope& owner, std::function<void()> then, std::string complaint)
    : waiting_(std::make_shared<Waiting>(owner, std::move(then))), complaint_(std::move(complaint)) {}

void Done::operator()() {
    if (used_) return log::error(complaint_);
    used_ = true;
    waiting_.reset();
}

Done Done::another() const {
    Done another;
    another.waiting_ = waiting_;
    another.complaint_ = complaint_;
    return another;
}

std::function<void()> Done::asFunction() && {
    return [shared = std::make_shared<Done>(std::move(*this))] { (*shared)(); };
}
