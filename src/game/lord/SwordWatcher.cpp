/*
 * Compares the lord's rating when a screen leaves with the one at its start, and announces a rise.
 */
#include "game/lord/SwordWatcher.h"

#include "core/messages/GlobalEvent.h"
#include "core/player/User.h"
#include "engine/nodes/Node.h"
#include "game/lord/LordInfo.h"
#include "game/lord/LordMessages.h"

#include <memory>

void watchSword(Node& screen, std::optional<std::int64_t> since) {
    const auto present = [] { return lordInfo()["sword"].whole(); };
    // Shared, so that copies of the handler work on one starting value.
    const auto start = std::make_shared<std::int64_t>(since.value_or(present()));
    screen.onEvent([present, since, start](NodeEvent event) {
        if (!gUser) return;  // screens also leave when the game ends
        // A screen that enters again measures anew, unless `since` fixes the start.
        if (event == NodeEvent::Enter) *start = since.value_or(present());
        if (event != NodeEvent::Exit) return;
        if (const std::int64_t sword = present(); sword > *start)
            gEvent->dispatchTaskEvent(HISTORY_SWORD_UP{sword});
    });
}
