/*
 * Moves a text and fades it through separate actions: the node rises and grows while the label
 * fades. Both run side by side, so their times have to match. A vanishing message removes itself
 * at the end.
 */
#include "ui/prompts/QVShowMsg.h"

static constexpr float growTime = 0.45f, riseTime = 1.35f, fadeTime = 0.5f;

QVShowMsg::QVShowMsg(ShowMsgOptions options)
    : text_(&add(createLabel({.text = options.label,
                              .size = options.size,
                              .color = options.color,
                              .font = options.font,
                              .outline = QVColor::black,
                              .align = Align::Centre}))) {}

void QVShowMsg::motion(Vec2 target, bool vanishes) {
    if (!vanishes) return run(act::moveTo(riseTime, target));
    run(act::sequence({act::scaleTo(growTime, 1), act::moveTo(riseTime, target)}));
    // Waits 0.45 + 1.35 = 1.8 seconds, until the node has arrived; with the fade the message lasts
    // 2.3 seconds.
    text_->run(act::sequence(
        {act::wait(growTime + riseTime), act::fadeOut(fadeTime), act::call([this] { remove(); })}));
}

void QVShowMsg::motion2(Vec2 target, bool vanishes) {
    if (!vanishes) return motion(target, false);
    text_->run(
        act::sequence({act::scaleTo(growTime, 2), act::fadeOut(fadeTime), act::call([this] { remove(); })}));
}
