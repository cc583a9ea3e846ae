/*
 * Draws a progress bar in a frame, with a knob and an animated figure placed by the same share.
 * Both are children of the bar, so their positions count from it.
 */
#include "ui/scenes/TransitionBar.h"

#include "engine/Engine.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Animations.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"

#include <algorithm>

namespace {

constexpr float wayOfRunner = 550;
constexpr int runnerFrames = 12;

const LayoutKind<TransitionBar, TransitionBarOptions> kind("transitionBar");

}  // namespace

template <>
Fields<TransitionBarOptions> fieldsOf() {
    return {{"share", &TransitionBarOptions::share}};
}

TransitionBar::TransitionBar(const TransitionBarOptions& options) {
    auto& frame = make<Sprite>("transitionBg.png");
    setSize(frame.size());
    setAnchor(anchor::centre);
    frame.setPosition(size().at(anchor::centre));

    bar_ = &frame.make<Bar>("transitionBar.png");
    bar_->align(anchor::centre, frame.size().at(anchor::centre) + Vec2{0, 2});
    bar_->setName("bar");
    knob_ = &bar_->make<Sprite>("transitionBtn.png");
    auto& runner = bar_->make<Sprite>("Loading_1.png");
    runner.run(act::forever(act::play(engine().animations().make("Loading", runnerFrames))));
    runner_ = &runner;
    // Comes last, because it uses the bar, the knob and the figure.
    setShare(options.share);
}

float TransitionBar::share() const { return bar_->share(); }

void TransitionBar::setShare(float share) {
    bar_->setShare(share);
    // A share of 0.5 gives x = 275. A share of 1.2 is clamped and gives 550, while the bar above
    // receives it unchanged.
    const float x = std::clamp(share, 0.0f, 1.0f) * wayOfRunner;
    knob_->setPosition({x, 5});
    runner_->setPosition({x, 20});
}
