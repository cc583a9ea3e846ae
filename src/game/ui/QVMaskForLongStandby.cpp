/*
 * Notices that the player has not touched the screen for a long time. addMask lays an invisible
 * mask over the current scene that lets touches through, and each lifted finger starts the
 * countdown anew through handleStandby.
 */
#include "game/ui/QVMaskForLongStandby.h"

#include "engine/Engine.h"
#include "game/core/GlobalEvent.h"
#include "game/core/PlotEvents.h"
#include "game/core/SceneMgr.h"
#include "game/core/Timer.h"
#include "game/ui/QVMask.h"

void QVMaskForLongStandby::addMask() {
    Node* scene = engine().scene();
    // Calling this again on the same scene changes nothing; after a change of scene the mask moves
    // to the new one.
    if (!scene || (mask_ && mask_->parent() == scene)) return;
    if (mask_) mask_->remove();
    mask_ = scene->add(std::make_unique<QVMask>(MaskOptions{.alpha = 0, .watchOnly = true}),
                       SceneMgr::LOADING_LEVEL);
    mask_->touched.connect(mask_->scope(), [this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) handleStandby();
    });
    // Starts the first countdown, so a player who never touches the scene is noticed too.
    handleStandby();
}

void QVMaskForLongStandby::handleStandby() {
    constexpr double standby = 300;
    gTimer->start("USER_LONG_STANDBY_TIMER_EVENT", {.count = standby, .endsAtZero = true}, mask_->scope(),
                  [](const Timer::Tick& tick) {
                      // Ticks before zero are ignored.
                      if (tick.counts <= 0) gEvent->dispatchTaskEvent(UserLongStandby{});
                  });
}
