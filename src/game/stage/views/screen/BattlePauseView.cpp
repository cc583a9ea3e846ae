/*
 * Covers the screen with a dark veil and lays a page with two buttons on it: one runs the caller's
 * callback, the other quits the battle and announces it as lost.
 */
#include "game/stage/views/screen/BattlePauseView.h"

#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/widgets/QVButton.h"

BattlePauseView::BattlePauseView(std::function<void()> onContinue) {
    constexpr Color veil{0, 0, 0, 170};
    constexpr int lost = 2;
    make<ColorLayer>(veil, engine().screen());
    const Layout& page = add(Layout::load("battlePause.layout"));
    page.part<QVButton>("btnContinue").onClicked(std::move(onContinue));
    page.part<QVButton>("btnQuit").onClicked([] {
        // If leaving is refused, the tap has no effect and the page stays open.
        if (!gBattleMgr->mayLeave()) return;
        gBattleMgr->quitBattleScene();
        gEvent->dispatchTaskEvent(BattleEnd{.result = lost});
    });
}
