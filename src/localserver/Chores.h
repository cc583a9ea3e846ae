#pragma once

#include <functional>

namespace localserver {

struct Caller;

/// What happens without a request. It runs about once a second for every player at the gate, and must catch
/// up with any time that has passed since.
///
///     const Chore homecoming([](Caller& caller) { ... });
struct Chore {
    explicit Chore(std::function<void(Caller&)> work);
};

void doChores(Caller& caller);

}  // namespace localserver
