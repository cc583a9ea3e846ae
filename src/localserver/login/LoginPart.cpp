/*
 * Keeps two lists of functions that static objects enter through their constructors, and runs them
 * when the game is entered: first the ordered catch-up work, then the additions to the client's
 * copy.
 */
#include "localserver/login/LoginPart.h"

#include <map>
#include <vector>

namespace localserver {

namespace {

// Made on first use, so entries may arrive in whatever order static objects are initialized. Works
// of equal order run as entered.
std::multimap<CatchUpOrder, std::function<void(Caller&)>>& catchUps() {
    static std::multimap<CatchUpOrder, std::function<void(Caller&)>> entered;
    return entered;
}
std::vector<std::function<void(Caller&, Data)>>& parts() {
    static std::vector<std::function<void(Caller&, Data)>> entered;
    return entered;
}

}  // namespace

CatchUp::CatchUp(CatchUpOrder order, std::function<void(Caller&)> work) {
    catchUps().emplace(order, std::move(work));
}
LoginPart::LoginPart(std::function<void(Caller&, Data info)> add) { parts().push_back(std::move(add)); }

void catchUp(Caller& caller) {
    for (const auto& [order, work] : catchUps()) work(caller);
}
void addLoginParts(Caller& caller, const Data& info) {
    for (const auto& add : parts()) add(caller, info);
}

}  // namespace localserver
