/*
 * Sets up a button from the block state at the time of the call; a tap just asks the proxy to
 * toggle that state.
 */
#include "game/chat/views/BlockButton.h"

#include "game/chat/HBlackListCommand.h"
#include "game/world/HWorldCommand.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVButton.h"

void bindBlockButton(QVButton& button, const std::string& uid) {
    const bool isBlocked = _GPHC<HBlackListCommand>()->isBlocked(uid);
    button.setText(isBlocked ? "Maincity_266" : "SetUp_tips28");
    button.setIsEnabled(uid != _GPHC<HWorldCommand>()->getUserUidk());
    // The uid is copied, as the caller's string may be gone by the time of the tap.
    button.onClicked([uid] { _GPHP<HBlackListProxy>()->toggle(uid); });
}
