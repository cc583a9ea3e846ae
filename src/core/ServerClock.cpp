/*
 * Answers with the steady clock plus a stored server lead, or the device's time before one exists.
 */
#include "core/ServerClock.h"

#include "base/Clock.h"
#include "engine/Engine.h"

void ServerClock::resetServerTime(double serverTime) { ahead_ = serverTime - engine().clock().steady(); }

double ServerClock::getServerTime() const {
    const Clock& clock = engine().clock();
    return ahead_ ? *ahead_ + clock.steady() : clock.now();
}
