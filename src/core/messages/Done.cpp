/*
 * Tokens made by another() hold copies of one Undo, and each lets go of its copy when called or
 * destroyed.
 */
#include "core/messages/Done.h"

#include "base/Log.h"

#include <memory>

Done::Done(const Scope& owner, std::function<void()> then, std::string complaint)
    : waiting_(Undo(owner, std::move(then))), complaint_(std::move(complaint)) {}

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
    // std::function needs a copyable callable, but Done can only be moved; copies of the callback
    // therefore share one token and its used_ flag.
    return [shared = std::make_shared<Done>(std::move(*this))] { (*shared)(); };
}
