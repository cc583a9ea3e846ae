/*
 * Lays an invisible mask that only watches over the scene and starts a countdown of 300 seconds,
 * which begins again whenever a finger is lifted. The countdown belongs to the mask's scope and so
 * ends with it.
 */
#include "ui/prompts/QVMaskForLongStandby.h"

#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "ui/prompts/QVMask.h"
#include "ui/scenes/SceneMgr.h"

// A second call in the same scene changes nothing, not even the countdown; in a new scene the old
// mask is replaced.
void QVMaskForLongStandby::addMask() {
    Node* scene = engine().scene();
    if (!scene || (mask_ && mask_->parent() == scene)) return;
    if (mask_) mask_->remove();
    mask_ = scene->add(std::make_unique<QVMask>(MaskOptions{.alpha = 0, .watchOnly = true}),
                       SceneMgr::LOADING_LEVEL);
    mask_->touched.connect(mask_->scope(), [this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) handleStandby();
    });
    handleStandby();
}

void QVMaskForLongStandby::handleStandby() {
    constexpr double standby = 300;
    gTimer->start("USER_LONG_STANDBY_TIMER_EVENT", {.count = standby, .endsAtZero = true}, mask_->scope(),
                  [](const Timer::Tick& tick) {
                      if (tick.counts <= 0) gEvent->dispatchTaskEvent(UserLongStandby{});
                  });
}
