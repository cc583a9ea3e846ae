// The actions that let the player tap one control and nothing else.

#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "game/guide/GuideAction.h"
#include "game/guide/GuideHole.h"
#include "game/guide/GuideMgr.h"
#include "game/guide/LedControls.h"
#include "game/guide/views/LedMask.h"
#include "game/stage/BattleScreenMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/GuideMask.h"
#include "ui/scenes/SceneMgr.h"

namespace {

/// One step's word to another that waits in `clickRectWaitEvent`.
struct ClickRectEvent {
    // Compared as a whole with the suffix a step waits for.
    std::string suffix;
};

void whenSent(GuideStep& step, const std::string& suffix, std::function<void()> then) {
    // The listener belongs to the step's scope and holds its own copies of `suffix` and `then`, as
    // it is called after this function has returned.
    gEvent->addTaskListener<ClickRectEvent>(step.scope(), [=](const ClickRectEvent& event) {
        if (event.suffix == suffix) then();
    });
}

/// What the three click actions do. The callbacks of its step keep it alive.
class LedClick : public std::enable_shared_from_this<LedClick> {
public:
    LedClick(GuideStep& step, LedMaskOptions options) : step_(step), options_(std::move(options)) {}

    /// Null when the control is missing.
    static std::shared_ptr<LedClick> start(GuideStep& step, const LedMaskOptions& options) {
        // Tested before anything is registered or shown, so a failed step leaves nothing to undo.
        if (!controlRect(options.controlId)) {
            step.fail("the control " + options.controlId);
            return nullptr;
        }
        const auto click = std::make_shared<LedClick>(step, options);
        step.whenCutShort([click] { click->undo(); });
        // With another mask still up, the new one is not opened within this call but through a
        // timer. In between, the step can already be ended or cut short, which is why `mask_` may
        // be empty later.
        if (gGuideMgr->isMaskShowing)
            engine().after(step.scope(), 0, [click] { click->show(); });
        else
            click->show();
        return click;
    }

    void end(bool clicks) {
        // `finish` may drop the step's callbacks, which hold the other references to this object,
        // and the code below still uses its members.
        const auto self = shared_from_this();
        // The mask goes first, so it can't catch the click. `afterDone` refers to the parameter
        // `clicks`, so it must not be kept beyond this call.
        step_.finish({.beforeDone = [this] { removeMask(); },
                      .afterDone =
                          [&] {
                              // The battle runs again before the click reaches its control.
                              gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{false});
                              if (clicks) click();
                              // Shut last, because the click needs the hole open.
                              hole_.shut();
                          }});
        gGuideMgr->isMaskShowing = false;
    }

private:
    void show() {
        mask_ = gSceneMgr->getScene().add(std::make_unique<LedMask>(options_), SceneMgr::MASK_LEVEL);
        hole_.open(mask_->opening());
        gGuideMgr->isMaskShowing = true;
        // Every pause sent here is matched by a false event, in `end` or in `undo`.
        gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{true});

        const auto self = shared_from_this();
        // The hole follows the control when it moves; otherwise it would stay open at the old
        // place.
        mask_->moved.connect(step_.scope(), [self] { self->hole_.open(self->mask_->opening()); });
        // Not while the player's own touch is being delivered.
        mask_->tapped.connect(
            step_.scope(), [self] { engine().after(self->step_.scope(), 0, [self] { self->end(true); }); });
    }

    void click() {
        // An event can end the step before its hole was opened.
        if (const auto control = controlRect(options_.controlId); control && !wasShown_) hole_.open(*control);
        clickControl(options_.controlId);
    }

    void removeMask() {
        // Noted before the removal, since `mask_` can't tell afterwards; `click` reads it.
        wasShown_ = bool(mask_);
        if (mask_) mask_->remove();
    }

    // For a step that is cut short: the same clearing up as in `end`, but without finishing the
    // step or clicking.
    void undo() {
        removeMask();
        hole_.shut();
        gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{false});
        gGuideMgr->isMaskShowing = false;
    }

    GuideStep& step_;
    const LedMaskOptions options_;
    Weak<LedMask> mask_;
    GuideHole hole_;
    bool wasShown_ = false;
};

using Flag = std::optional<int>;

LedMaskOptions optionsOf(const std::string& controlId, Flag style, Flag fly) {
    // An absent flag is unequal to 1, so it counts like 0: a close mask that doesn't fly.
    return {controlId, style == 1 ? LedMaskOptions::Wide : LedMaskOptions::Close, fly == 1};
}

void clickRect(GuideStep& step, const std::string& controlId, Flag style, Flag fly) {
    LedClick::start(step, optionsOf(controlId, style, fly));
}

void clickRectFree(GuideStep& step, const std::string& controlId, Flag fly) {
    LedClick::start(step, {controlId, LedMaskOptions::Free, fly == 1});
}

void blockUntil(GuideStep& step, const std::string& suffix) {
    const Weak<Node> layer = gSceneMgr->getScene().add(std::make_unique<GuideMask>(), SceneMgr::MASK_LEVEL);
    // The layer may have gone with its scene by then, hence the weak reference and the test.
    const auto remove = [layer] {
        if (layer) layer->remove();
    };
    step.whenCutShort(remove);
    // No control is clicked here; the event just takes the layer away and finishes the step.
    whenSent(step, suffix, [&step, remove] { step.finish({.beforeDone = remove}); });
}

void clickRectWaitEvent(GuideStep& step, const std::string& controlId, const std::string& suffix, Flag style,
                        Flag fly, Flag noClick) {
    // The text "null", not an empty id, stands for no control: the whole screen is blocked until
    // the event.
    if (controlId == "null") return blockUntil(step, suffix);
    // When the control is missing, `start` has already failed the step, so no listener is added.
    // Otherwise the step ends by the player's tap or by the event, and a `noClick` of 1 keeps the
    // event from clicking the control.
    if (const auto click = LedClick::start(step, optionsOf(controlId, style, fly)))
        whenSent(step, suffix, [click, noClick] { click->end(noClick != 1); });
}

void dispatchEvent(GuideStep& step, const std::string& suffix) {
    // Sent before this step ends, and received by those steps whose suffix is the same.
    gEvent->dispatchTaskEvent(ClickRectEvent{suffix});
    step.endAtOnce();
}

// Each name is paired with a function whose parameters after the step are the action's arguments;
// those of type Flag may be absent.
const GuideAction actions[] = {
    {"clickRect", clickRect},
    {"clickRectFree", clickRectFree},
    {"clickRectWaitEvent", clickRectWaitEvent},
    {"dispatchEvent", dispatchEvent},
};

}  // namespace
