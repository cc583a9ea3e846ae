#include "core/Services.h"

namespace {
/// The only way in: the set that was made last.
Services* innermost = nullptr;
}  // namespace

Services::Services() : outer_(std::exchange(innermost, this)) {}

Services::~Services() {
    while (!inOrder_.empty()) {
        auto [key, service] = std::move(inOrder_.back());
        inOrder_.pop_back();
        service.reset();  // can still be found while it ends
        byKey_.erase(key);
    }
    innermost = outer_;
}

void Services::add(Key key, std::shared_ptr<void> service) {
    if (!byKey_.emplace(key, service.get()).second) throw std::logic_error("a service was made twice");
    inOrder_.emplace_back(key, std::move(service));
}

void* Services::find(Key key) {
    for (const Services* set = innermost; set; set = set->outer_)
        if (const auto found = set->byKey_.find(key); found != set->byKey_.end()) return found->second;
    return nullptr;
}
