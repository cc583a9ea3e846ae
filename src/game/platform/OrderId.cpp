/*
 * Joins the player's uid and the server time, rounded up: uid 7 at 99.2 gives "7_100".
 */
#include "game/platform/OrderId.h"

#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/world/WorldMessages.h"

#include <cmath>

std::string newOrderId() {
    return text::of(ask(OwnUid{}).value_or(""), "_", std::llround(std::ceil(getServerTime())));
}
