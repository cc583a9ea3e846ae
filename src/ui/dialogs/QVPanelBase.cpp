/*
 * Builds a dialog, opens it with a zoom, and can fade it out and bring it back without building it
 * again. `showDialog` calls `init` before it adds the dialog to its parent, so the content is
 * there when `onEnter` chooses between the zoom and reporting the entry at once. During the zoom,
 * two flags and a separate touch blocker hold its state; `endOpening` resets them both at the
 * regular end and when the dialog leaves early.
 */
#include "ui/dialogs/QVPanelBase.h"

#include "base/Guard.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "ui/prompts/QVMask.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/DebugArea.h"

#include <utility>
#include <vector>

namespace {

constexpr int openingTag = 1, leavingTag = 2;
constexpr float leavingTime = 0.2f;
constexpr Vec2 leavingWay{0, -30};

// The reference is weak because a child may go while the dialog fades or stays hidden.
struct Faded {
    Weak<Node> node;
    float opacity;
};
void collect(const Node& parent, std::vector<Faded>& found) {
    for (const auto& child : parent.children()) {
        found.push_back({*child, child->opacity()});
        collect(*child, found);
    }
}

}  // namespace

QVPanelBase::QVPanelBase(DialogOptions options) : options_(std::move(options)) { setAnchor(anchor::centre); }

void QVPanelBase::init() {
    // After a refusal `built_` stays false, and `onEnter` removes the dialog as soon as it is
    // added.
    if (!checkPrecondition()) return;
    built_ = true;
    setExtParams();
    setSize(wantedSize());
    if (options_.addMask) addMask();
    if (options_.isDebug) showDebugArea(*this);
    Node& touchNode = make<Node>();
    touchNode.setSize(size());
    touchNode.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    touchNode_ = touchNode;
    createFrame();
    createBase();
}

Size QVPanelBase::wantedSize() const { return options_.size.value_or(engine().screen()); }

void QVPanelBase::addMask() {
    QVMask& mask = add(std::make_unique<QVMask>(MaskOptions{.alpha = options_.maskAlpha}), -1);
    mask.align(anchor::centre, size().at(anchor::centre));
    mask.clicked.connect(scope(), [this](const Touch&) {
        if (options_.closesOutside) onClose();
    });
    mask_ = mask;
}

void QVPanelBase::removeMask() {
    if (mask_) mask_->remove();
}

void QVPanelBase::swallow(bool on) {
    if (touchNode_) touchNode_->setSwallows(on);
}

void QVPanelBase::onClose() {
    if (!parent()) return;  // has gone already
    closed();
    remove();
}

// --- Opening

void QVPanelBase::onEnter() {
    if (!built_) return remove();
    if (!options_.needNotCleanUp) engine().pictures().freeUnused();
    // `opened_` limits the zoom to the first entry. A dialog that returns after a finished zoom
    // gets neither another zoom nor another report of its entry.
    if (!options_.needScale)
        tellEntered();
    else if (!std::exchange(opened_, true))
        scaleShow();
}

void QVPanelBase::onExit() {
    // This has to come before `endOpening`, which clears `opening_`; otherwise a zoom that was cut
    // short would count as done.
    if (opening_) opened_ = false;  // it opens anew when it comes back
    stop(openingTag);
    endOpening();
    if (built_) tellExited();
}

// The dialog stays clipped to nothing for 0.2, grows from 0.8 to `openScaleRate` in 0.2 and
// settles at 1 in 0.1, so an opening takes 0.5 in all.
void QVPanelBase::scaleShow() {
    opening_ = waiting_ = true;
    setScale(0.8f);
    if (mask_) mask_->setVisible(false);
    // The blocker belongs to the engine's scene, not to the dialog, so it doesn't go with the
    // dialog by itself. Its hit test therefore holds a weak reference and lets touches through
    // once the dialog is gone or not shown.
    if (!blocker_) {
        QVMask& blocker =
            engine().scene()->add(std::make_unique<QVMask>(MaskOptions{.alpha = 0}), SceneMgr::MASK_LEVEL);
        blocker.setHitTest([dialog = Weak<Node>(*this)](Vec2) { return dialog && dialog->isShown(); });
        blocker_ = blocker;
    }
    run(act::sequence({act::wait(0.2f), act::call([this] { waiting_ = false; }),
                       act::scaleTo(0.2f, options_.openScaleRate), act::call([this] {
                           if (mask_) mask_->setVisible(true);
                       }),
                       act::scaleTo(0.1f, 1), act::call([this] { finishOpening(); })}),
        openingTag);
}

void QVPanelBase::finishOpening() {
    if (isVisible()) {
        guarded("end of an opening", [&] { scaleOver(); });
        // `showEffect` also zooms dialogs without `needScale`. Those have reported their entry in
        // `onEnter`, so here they only emit `scaleOver`.
        if (options_.needScale) {
            guarded("end of an opening", [&] { onScaleOver(); });
            if (options_.tellsEntering) tellEntered();
        }
    }
    endOpening();
}

void QVPanelBase::endOpening() {
    opening_ = waiting_ = false;
    if (blocker_) blocker_->remove();
}

/// Hides the waiting dialog without a change to its visibility, which belongs to the scene.
const Rect* QVPanelBase::clip() const {
    static constexpr Rect nothing{};
    return waiting_ ? &nothing : nullptr;
}

// --- Hiding and coming back

void QVPanelBase::removeEffect(std::function<void()> done) {
    if (mask_) mask_->setVisible(false);
    auto faded = std::make_shared<std::vector<Faded>>();
    collect(*this, *faded);
    const auto show = [faded](float share) {
        for (const Faded& each : *faded)
            if (each.node) each.node->setOpacity(each.opacity * share);
    };
    // Place and opacities are taken before the fade starts, so even a half-finished fade can be
    // undone exactly. Halfway through, a child with opacity 200 is at 100, and `show(1)` returns
    // it to 200.
    comeBack_ = [this, show, place = position()] {
        stop(leavingTag);
        show(1);
        setPosition(place);
    };
    run(act::sequence({act::together({act::moveBy(leavingTime, leavingWay),
                                      act::progress(leavingTime, [show](Node&, float t) { show(1 - t); })}),
                       act::call([done = std::move(done)] {
                           if (done) done();
                       })}),
        leavingTag);
}

void QVPanelBase::showEffect() {
    // The function is taken out before it runs, so a later call can't restore an outdated place.
    // Without a preceding `removeEffect` only the zoom runs.
    if (const auto comeBack = std::exchange(comeBack_, nullptr)) comeBack();
    scaleShow();
}

QVPanelBase& showDialog(std::unique_ptr<QVPanelBase> dialog, Node* parent, std::optional<int> order) {
    // The dialog has no parent yet while its hooks run, so they can't use `parent()`.
    guarded("dialog", [&] { dialog->init(); });
    dialog->align(anchor::centre, engine().screen().at(anchor::centre));
    const bool hasScene = gSceneMgr && gSceneMgr->hasScene();
    Node& place = parent ? *parent : hasScene ? gSceneMgr->getScene().getUILayer() : *engine().scene();
    return place.add(std::move(dialog), order.value_or(gSceneMgr ? gSceneMgr->zOrder() : 0));
}
