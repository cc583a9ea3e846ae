/*
 * Covers the scene with a mask while something loads, and shows a turning wheel on it if that
 * takes longer than half a second. The mask is kept hidden between uses and made anew when the
 * scene changes.
 */
#include "ui/prompts/QVLoading.h"

#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/prompts/QVMask.h"
#include "ui/scenes/SceneMgr.h"

namespace {

constexpr int waitTag = 9006, timeOutTag = 9008, hideTag = 102030;
constexpr float wheelDelay = 0.5f, timeOut = 10;
constexpr const char* wheel = "wheel";

}  // namespace

std::unique_ptr<Node> createLoadingWheel() {
    auto node = std::make_unique<Node>();
    node->make<Sprite>("com_loading_bar_bg.png");
    auto& front = node->make<Sprite>("com_loading_bar_front.png");
    // Twelve steps of 30 degrees make a full turn in 1.2 seconds.
    front.every(0.1f, [&front] { front.setRotation(front.rotation() + 30); });
    return node;
}

void QVLoading::showLoading(bool show) {
    Node* scene = engine().scene();
    if (!scene) return;
    // Relies on `mask_` becoming null with the removal, so that the next check makes a mask for
    // the current scene.
    if (mask_ && mask_->parent() != scene) mask_->remove();
    if (!mask_) {
        if (!show) return;
        mask_ = scene->add(std::make_unique<QVMask>(MaskOptions{.alpha = 0}), SceneMgr::LOADING_LEVEL);
    }
    mask_->setVisible(show);
    mask_->stop(waitTag);
    // Each call also ends a time-out that is running, so `handleTimeOut` has to come after
    // `showLoading(true)`.
    mask_->stop(timeOutTag);
    if (show)
        mask_->run(act::sequence({act::wait(wheelDelay), act::call([this] { showAni(); })}), waitTag);
    else if (Node* turning = mask_->child(wheel))
        turning->setVisible(false);
}

void QVLoading::showAni() {
    if (!mask_->child(wheel)) {
        Node& node = mask_->add(createLoadingWheel());
        node.setName(wheel);
        node.setPosition(mask_->size().at(anchor::centre));
        node.setScale(0.7f);
    }
    mask_->child(wheel)->setVisible(true);
}

void QVLoading::setTimeOut(float seconds) {
    // Runs on the scene, not the mask, so it needs no mask yet and later calls of `showLoading`
    // don't cancel it.
    if (Node* scene = engine().scene())
        scene->run(act::sequence({act::wait(seconds), act::call([this] { showLoading(false); })}), hideTag);
}

void QVLoading::handleTimeOut(std::function<void()> then) {
    if (!mask_) return;
    const auto hide = [this, then = std::move(then)] {
        // Hides first, so that `then` may start loading again without being undone.
        showLoading(false);
        if (then) then();
    };
    mask_->run(act::sequence({act::wait(timeOut), act::call(hide)}), timeOutTag);
}
