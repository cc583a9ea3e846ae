/*
 * Shows a hero's state on a tappable portrait and decides when it flashes. The flash follows from
 * two values, `percent_` and `unabled_`: `setProgress()` starts or stops it by the anger, while
 * `setUnabled()` stops it and may run a countdown, whose end starts it again on a full button.
 * Taps pass through `buttonHandle()`, which tells the callback whether the button was full.
 */
#include "game/stage/views/screen/SkillButtonView.h"

#include "base/Text.h"
#include "core/DebugSwitches.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/PushButton.h"
#include "game/hero/HeroTable.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/MilitaryRank.h"

#include <algorithm>

// The bars and the label are references into `page_`, so `page_` must stay declared before them in
// the class.
SkillButtonView::SkillButtonView(SkillButtonOptions options, SkillButtonLook look)
    : options_(std::move(options)),
      look_(look),
      page_(add(Layout::load(look.layout))),
      blood_(page_.part<Bar>("blood")),
      anger_(page_.part<Bar>("anger")),
      leftTime_(page_.part<Label>("leftTime")) {
    setSize(page_.size());
    setAnchor(anchor::centre);
    portrait_ =
        &page_.part("portrait")
             .make<PushButton>(PushButtonOptions{.image = "avatar/avatar_" + options_.heroId + ".png"});
    portrait_->setCascade(true, true);
    portrait_->setTouchable(bool(options_.callback));
    portrait_->onClicked([this] { buttonHandle(); });
    if (look_.showsRank)
        page_.part<NineSlice>("frame").setPicture(engine().pictures().get(frameOf(options_.militaryLv)));
    showStars();
}

std::string SkillButtonView::frameOf(int militaryLv) {
    const auto look = militaryLookOf(militaryLv);
    return look ? look->frame : "hero_frame_color1.png";
}

/// The first stands in the middle, the others by turns to its right and its left.
void SkillButtonView::showStars() {
    constexpr float apart = 14;
    // The limit is the hero's maximum but at least 1, so a maximum of 0 still lets one star show.
    const int stars = std::min(options_.stars, std::max(hero::getMaxStarByHeroId(options_.heroId), 1));
    Node& row = page_.part("stars");
    for (int index = 0; index < stars; ++index) {
        // Indices 0, 1, 2, 3, 4 give steps 0, 1, -1, 2, -2, hence x of 0, 14, -14, 28, -28.
        const int steps = index % 2 == 1 ? (index + 1) / 2 : -index / 2;
        row.make<Sprite>("star.png").setPosition({float(steps) * apart, 0});
    }
}

void SkillButtonView::buttonHandle() {
    // The debug switch makes a tap count as one on a full button, whatever the anger.
    if (!unabled_ && options_.callback) options_.callback(isFull() || (*gDebug)["open"]);
}

void SkillButtonView::setProgress(double percent, float duration) {
    // The new value holds at once while the bar still glides, so `isFull()` can be ahead of what
    // is seen. `onFull()` runs on each call with a full value, not just the first; `flash()`
    // ignores the repeats.
    percent_ = percent;
    anger_.fillTo(float(percent / 100), duration);
    if (!isFull())
        stopFlash();
    else if (!unabled_)
        onFull();
}

void SkillButtonView::setBloodProgress(double percent) { blood_.setShare(float(percent / 100)); }

void SkillButtonView::setUnabled(bool unabled, std::optional<int> seconds) {
    unabled_ = unabled;
    portrait_->setTint(unabled ? look_.disabled : Color{});
    anger_.setTint(unabled ? look_.disabled : Color{});
    // Ends an earlier countdown before a new one starts. On a full button this may light the
    // flash, so `stopFlash()` has to come after it.
    removeTimeCount();
    if (!unabled) return;
    if (seconds) startTimeCount(*seconds);
    stopFlash();
}

// Calls itself once a second: 2 shows "2", then "1", then the label goes. Zero or less is shown
// without a timer and stays until the next `setUnabled()`.
void SkillButtonView::startTimeCount(int seconds) {
    leftTime_.setVisible(true);
    leftTime_.setText(Finished{text::of(seconds)});
    if (seconds <= 0) return;
    leftTime_.after(1, [this, left = seconds - 1] { left > 0 ? startTimeCount(left) : removeTimeCount(); });
}

/// A full button flashes again from here on, though the battle may lift the silence a moment later.
void SkillButtonView::removeTimeCount() {
    // The visible label is the mark of a countdown; without it there is nothing to end and no
    // flash to bring back.
    if (!leftTime_.isVisible()) return;
    leftTime_.setVisible(false);
    leftTime_.stopAll();
    if (isFull()) flash();
}

void SkillButtonView::flash() {
    // A flash that is running goes on undisturbed, so the appearance plays only when one begins.
    if (flash_) return;
    flash_ = addCentred(gAnimation->getPlayingAnimation(look_.flash));
    flash_->setScale(look_.flashScale);
    flash_->setName("flash");
    addCentred(gAnimation->getPlayAnimationOnce(look_.appearance, {}));
}

void SkillButtonView::stopFlash() {
    if (flash_) flash_->remove();
    flash_ = {};
}

void SkillButtonView::skillExplosion() { addCentred(gAnimation->getPlayAnimationOnce(look_.explosion, {})); }

Node& SkillButtonView::addCentred(std::unique_ptr<Node> node) {
    node->setPosition(size().at(anchor::centre));
    return add(std::move(node));
}

void SkillButtonView::tips() {
    constexpr float stays = 3;
    Node& bubble = page_.part("tips");
    // Drops the hiding still due from an earlier call, so the bubble stays its full three seconds
    // after the latest one.
    bubble.stopAll();
    bubble.run(act::sequence({act::show(), act::wait(stays), act::hide()}));
}
