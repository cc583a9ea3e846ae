#include "core/player/NewDay.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/SessionStart.h"
#include "core/player/User.h"

#include <cmath>

namespace {

constexpr auto endField = "next_day_time";  ///< of the record "actorInfo"

/// The login tells the end of its day, and each later day ends 24 hours on: a change to summer time between
/// them is known from the next login on. A clock that was set back brings no day again.
void look() {
    constexpr double day = 86400;
    const double end = dayEnd(), now = getServerTime();
    if (end <= 0 || now < end) return;
    gUser->getModuleData("actorInfo").set(endField, end + day * (1 + std::floor((now - end) / day)));
    gEvent->dispatchTaskEvent(NewDay{});
}

const SessionStart start("new day", {[](const Scope& session) {
                             gTimer->start("NEW_DAY", {}, session, [](const auto&) { look(); });
                         }});

}  // namespace

double dayEnd() { return gUser->getModuleData("actorInfo")[endField].number(); }
