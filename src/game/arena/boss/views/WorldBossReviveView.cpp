/*
 * Shows how long the player still has to wait, read anew from the fight twice a second, and offers
 * a button to revive at once.
 */
#include "game/arena/boss/views/WorldBossReviveView.h"

#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

WorldBossReviveView::WorldBossReviveView() {
    setName("revive");
    auto& panel = add(Layout::load("worldBossRevive.layout"));
    panel.align(anchor::centre, size().at(anchor::centre));
    panel.part<QVButton>("btnRevive").onClicked([] { gWorldBossMgr->reviveNow(); });
    const auto showTime = [&panel] {
        // Rounded up, so 0.2 seconds left still show as one.
        const double left = std::ceil(gWorldBossMgr->fight.reviveTime());
        panel.part<Label>("timeLeft").setText(Finished{getTimeString(left)});
    };
    every(0.5f, showTime);
    showTime();
}
