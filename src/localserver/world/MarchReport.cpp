/*
 * Keeps the takers that ReportTaker objects enter and hands each report to them in order of entry;
 * the list is built at first use, so static takers in any file can enter.
 */
#include "localserver/world/MarchReport.h"

#include <utility>
#include <vector>

namespace localserver {

namespace {

std::vector<std::function<void(Caller&, const MarchReport&)>>& takers() {
    static std::vector<std::function<void(Caller&, const MarchReport&)>> entered;
    return entered;
}

}  // namespace

ReportTaker::ReportTaker(std::function<void(Caller&, const MarchReport&)> take) {
    takers().push_back(std::move(take));
}

void report(Caller& caller, const MarchReport& report) {
    for (const auto& take : takers()) take(caller, report);
}

}  // namespace localserver
