#pragma once

#include <functional>

namespace localserver {

struct Answer;
struct Caller;

/// What happens without a request. It runs about once a second for every player at the gate, and must catch
/// up with any time that has passed since.
///
///     const Chore homecoming([](Caller& caller) { ... });
struct Chore {
    explicit Chore(std::function<void(Caller&)> work);
};

/// What follows every action that a player with an account has done with success, whichever area it is of. It
/// may add to the answer, whose `info` can be a part of the account: clone it first.
struct Sequel {
    explicit Sequel(std::function<void(Caller&, Answer&)> work);
};

void doChores(Caller& caller);
void doSequels(Caller& caller, Answer& answer);

}  // namespace localserver
