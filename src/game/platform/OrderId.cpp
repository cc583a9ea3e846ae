#include "game/platform/OrderId.h"

#include "base/Text.h"
#include "game/core/Questions.h"
#include "game/core/ServerClock.h"
#include "game/world/WorldMessages.h"

#include <cmath>

std::string newOrderId() {
    return text::of(ask(OwnUid{}).value_or(""), "_", std::llround(std::ceil(getServerTime())));
}
