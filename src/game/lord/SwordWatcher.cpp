#include "game/lord/SwordWatcher.h"

#include "core/messages/GlobalEvent.h"
#include "core/player/User.h"
#include "game/lord/LordInfo.h"
#include "game/lord/LordMessages.h"

#include <utility>

void SwordWatcher::enter(std::optional<std::int64_t> since) {
    since_ = since.value_or(lordInfo()["sword"].whole());
}

void SwordWatcher::leave() {
    const auto since = std::exchange(since_, std::nullopt);
    if (!since || !gUser) return;  // screens also leave when the game ends
    const std::int64_t sword = lordInfo()["sword"].whole();
    if (sword > *since) gEvent->dispatchTaskEvent(HISTORY_SWORD_UP{sword});
}
