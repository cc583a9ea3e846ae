/*
 * Runs one hint, as a mask with a hole over a control or as a dialog, and brings its own endings
 * together in onOver, which reports them; onDestory alone ends it silently.
 */
#include "game/guide/hints/MicroGuideStep.h"

#include "base/Log.h"
#include "core/messages/PlotEvents.h"
#include "game/guide/Conversation.h"
#include "game/guide/LedControls.h"
#include "game/guide/hints/PendingHints.h"
#include "ui/prompts/QVMaskForMicroGuide.h"
#include "ui/scenes/BaseScene.h"

void MicroGuideStep::doAction() {
    switch (hint_.action) {
        case HintAction::clickRect:
            return clickRect();
        case HintAction::showGuideDlg:
            return showGuideDlg();
        case HintAction::None:
            return onOver(false);
    }
}

void MicroGuideStep::clickRect() {
    constexpr float margin = 5;
    const std::optional<Rect> target = controlRect(hint_.control);
    if (!target) {
        log::info("weak hint ", hint_.id, ": the control ", hint_.control, " was not found");
        return onOver(false);
    }
    // Widens the control by the margin on each side: x 100 and width 40 become 95 and 50.
    const Rect hole{target->x - margin, target->y - margin, target->width + 2 * margin,
                    target->height + 2 * margin};
    const Words tip = hint_.text.empty() ? Words{} : Words::key(hint_.text.front().content);
    mask_ =
        gSceneMgr->getScene().add(std::make_unique<QVMaskForMicroGuide>(hole, tip), SceneMgr::GUIDE_LEVEL);
    // The first event after the touch began ends the hint, followed or not; it counts as followed
    // only if both tests of the mask pass.
    mask_->touched.connect(scope_, [this](const Touch& touch) {
        if (touch.phase != TouchPhase::Began)
            onOver(mask_->beganInHole() && mask_->isOnClipArea(touch.point));
    });
}

void MicroGuideStep::showGuideDlg() {
    closeDialog_ = playLines(scope_, {hint_.text.begin(), hint_.text.end()}, {}, [this] {
        log::info("weak hint ", hint_.id, ": the dialog has ended");
        onOver(true);
    });
}

void MicroGuideStep::onOver(bool wasFollowed) {
    // Recorded before the event goes out, so the root is off the pending lists when the next hint
    // is chosen. A followed lead-in isn't recorded by itself; it goes with its root.
    if (wasFollowed && hint_.depend_id.empty()) pending_.doRecordGId(hint_);
    onDestory();
    gEvent->dispatchTaskEvent(GuideWeakStepOver{hint_.id});
}

void MicroGuideStep::onDestory() {
    scope_.end();
    if (mask_) mask_->remove();
    if (closeDialog_) closeDialog_();
}
