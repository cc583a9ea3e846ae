/*
 * Collects the work that areas enter through Chore and Sequel objects, and runs it all in the
 * order of entry for one caller.
 */
#include "localserver/Chores.h"

#include <vector>

namespace localserver {

namespace {

template <class... Arguments>
std::vector<std::function<void(Arguments&...)>>& all() {
    // Built on first use, since constants in other files enter their work before main. Work should
    // not count on the order between files.
    static std::vector<std::function<void(Arguments & ...)>> entered;
    return entered;
}

}  // namespace

Chore::Chore(std::function<void(Caller&)> work) { all<Caller>().push_back(std::move(work)); }

Sequel::Sequel(std::function<void(Caller&, Answer&)> work) {
    all<Caller, Answer>().push_back(std::move(work));
}

void doChores(Caller& caller) {
    for (const auto& work : all<Caller>()) work(caller);
}

void doSequels(Caller& caller, Answer& answer) {
    for (const auto& work : all<Caller, Answer>()) work(caller, answer);
}

}  // namespace localserver
