/*
 * Adds and removes the passing extras over the main screen: the guild help button, the watchtower
 * prompt, the guild recommendation and the effect for the lord's power. The first three are
 * children held through weak handles, so a guest may vanish by itself and its handle then simply
 * reads as empty. The refresh methods compare the present data with these handles and can be
 * called again whenever the data changes.
 */
#include "game/hud/views/HudGuests.h"

#include "core/ServerClock.h"
#include "engine/Engine.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/joining/views/GuildRecommendView.h"
#include "game/hud/views/LordSwordChangeEft.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/world/views/ObervationTowerPrompt.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

const LayoutKind<HudGuests> kind("hudGuests");

// Taken by reference, so that the member itself is cleared. A guest already gone, or never there,
// is no error.
void removeGuest(Weak<Node>& guest) {
    if (guest) guest->remove();
    guest = {};
}

}  // namespace

void HudGuests::refershRedTip_GuildHelp() {
    if (gRedTips->guild.helpNums.get() <= 0)
        removeGuest(guildHelp_);
    else if (!guildHelp_)
        addGuildHelp();
}

void HudGuests::addGuildHelp() {
    constexpr float height = 140, way = 100;
    auto& button = add(createButton({.images = {"guild_help_normal.png", "guild_help_pressed.png"}}));
    button.setName("btnGuildHelp");
    button.onClicked([] { _GSN(SHOW_GUILD_GOD_HELP_VIEW{}); });
    // Starts beyond the right edge and slides 100 to the left within a second.
    button.setPosition({engine().screen().width + button.size().width / 2, height});
    button.run(act::moveBy(1, {-way, 0}));

    // Drawn behind the button because of the order -1, and invisible until the first fade-in.
    auto& halo = button.add(std::make_unique<Sprite>("building_circle.png"), -1);
    halo.setPosition(button.size().at(anchor::centre));
    halo.setOpacity(0);
    halo.run(act::forever(act::sequence({act::fadeIn(0.5f), act::fadeOut(0.5f)})));
    guildHelp_ = button;
}

void HudGuests::updateObervationTower() {
    constexpr Vec2 fromLeftTop{330, -110};
    // The old prompt goes before the time is checked, so a warning that has run out leaves none
    // behind.
    removeGuest(towerPrompt_);
    const auto& warning = _GPHC<HObservationTowerCommand>()->getPromptData();
    // Keeps a copy of the end time, because the timer below outlives the reference to the warning.
    const auto isOver = [end = warning.promptTime] { return getServerTime() > end; };
    if (isOver()) return;
    auto& shown = add(newObervationTowerPrompt(warning.type));
    shown.setPosition(engine().screen().at(anchor::leftTop) + fromLeftTop);
    // Looks once a second, so the prompt may stay up to about a second past its end.
    shown.every(1, [&shown, isOver] {
        if (isOver()) shown.remove();
    });
    towerPrompt_ = shown;
}

bool HudGuests::showJoinGuildView(Vec2 tip) {
    auto view = newGuildRecommendView();
    // Without a view there is nobody to recommend; the caller learns it from false.
    if (!view) return false;
    auto& shown = add(std::move(view));
    shown.align(anchor::bottom, tip);
    recommendView_ = shown;
    return true;
}

void HudGuests::removeGuideRemindView() { removeGuest(recommendView_); }

void HudGuests::onLordSwordChange() {
    constexpr float height = 105;
    LordSwordChangeEft::showRecord(*this, gLordMgr->getLordSword(), height);
}
