/*
 * Gives the icon its behaviour: a tap is led to a function by the entry's lower-case name. Names
 * in `sharedRoutes` go to the main screen's common button handler, and the others are looked up in
 * `ownRoutes`. Each icon enters itself in `gCommunicateUIMgr`, which also remembers the tapped
 * names, so that a glow once tapped away stays away when the icon is built anew.
 */
#include "game/hud/views/older/ItemUIView.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/army/ArmyMessages.h"
#include "game/formation/FormationDebugMessages.h"
#include "game/gifts/OfferMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/hud/views/HudButtons.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/update/MissingPackage.h"
#include "net/ProxyManager.h"
#include "ui/effects/AnimationManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <map>

namespace {

/// These lead where the buttons of the present main screen lead.
constexpr std::string_view sharedRoutes[] = {
    "strengthen",
    "activity",
    "activity_gather",
    "second_queue",
    "download_reward",
    "shop",
    "gift",
    "equip_resolve",
    "totallogin",
    "lord",
    "hero",
    "pack",
    "mail",
    "formation",
    "barrierall",
    "set",
    "sevenday",
    "sevenday2",
    "svch",
    "flash_sale",
    "exchange_store",
    "random_chest",
};

// The choice between the player's guild and the list of guilds waits in a callback, so that it
// rests on refreshed guild data.
void openGuild() {
    gJumpEntryMgr->withFreshGuild(
        [] { _GPHC<HGuildCommand>()->hasGuild() ? _GSN(SHOW_GUILD_VIEW{}) : _GSN(SHOW_GUILD_LIST_VIEW{}); });
}

// The payment view opens only if `openPackageDownload` returns false.
void openTotalPayment() {
    if (!openPackageDownload()) gSceneMgr->getScene().openView(TotalPayment{});
}

/// An entry's own `fun` follows.
const std::map<std::string_view, void (*)()> ownRoutes = {
    {"cumulative_payment", openTotalPayment},
    {"battle", [] { tell(EnterFormation{}); }},
    {"facebook", [] { gJumpEntryMgr->goTo("FaceBook"); }},
    {"union", openGuild},
    {"task", [] {}},
    {"march", _GSN<SHOW_LEGIONINFOVIEW>},
    {"ranking", [] { gJumpEntryMgr->goTo("rank"); }},
    {"server", [] { gJumpEntryMgr->goTo("newActivity"); }},
    {"theme_activity", [] { gThemeActivityMgr->openThemeActivityView(); }},
    {"elevation", [] {}},
};

}  // namespace

// Icons are kept by name, so a second icon of the same name takes the place of the first in the
// map.
ItemUIView::ItemUIView(MainUIFunctionEntry entry) : ItemUILayout(std::move(entry)) {
    gCommunicateUIMgr->icons[option().name] = *this;
    button().onClicked([this] { onClicked(); });
    if (option().isLight && !gCommunicateUIMgr->tappedIcons.contains(option().name)) playingEffects();
}

void ItemUIView::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) registerForGuide(option().controlId, button());
}

void ItemUIView::onClicked() {
    const MainUIFunctionEntry& entry = option();
    // `insert` reports true for the first tap of a name only, so later taps skip the glow.
    if (entry.isLight && gCommunicateUIMgr->tappedIcons.insert(entry.name).second) stopEffects();

    // The list holds lower-case names, but the handler takes the flag. This way returns at once,
    // so an entry's `fun` isn't called for these names.
    if (std::ranges::count(sharedRoutes, entry.name)) return pressHudButton(entry.flag, button());
    const auto route = ownRoutes.find(entry.name);
    if (route == ownRoutes.end()) return log::info("undefine name = ", entry.name);
    route->second();
    // For "task" and "elevation" the route itself is empty, and whatever happens comes from here.
    if (entry.fun) entry.fun();
}

// Removing the old animation first keeps repeated calls from piling up several.
void ItemUIView::playIdleAction() {
    stopIdleAction();
    engine().pictures().loadSheet("BuildingIdel");
    idle_ = add(gAnimation->getPlayingAnimation("BuildingIdel"));
    idle_->setScale(0.6f);
    // Its tall frames are made for buildings and have the sign at their upper edge.
    idle_->align(anchor::top, {side / 2, side / 3});
}

void ItemUIView::stopIdleAction() {
    if (idle_) idle_->remove();
}
