#include "localserver/Chores.h"

#include <vector>

namespace localserver {

namespace {

std::vector<std::function<void(Caller&)>>& all() {
    static std::vector<std::function<void(Caller&)>> entered;
    return entered;
}

}  // namespace

Chore::Chore(std::function<void(Caller&)> work) { all().push_back(std::move(work)); }

void doChores(Caller& caller) {
    for (const auto& work : all()) work(caller);
}

}  // namespace localserver
