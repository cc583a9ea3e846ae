/*
 * Shows a reward box as closed and grey, closed and shaking, or open. The owner calls show, which
 * changes picture, shader and motion together, and taps are passed on through clicked.
 */
#include "game/campaign/views/ShakingBox.h"

#include "engine/drawing/Shader.h"
#include "engine/nodes/Sprite.h"

#include <utility>

static constexpr int shakeTag = 3352;

static Action shake() {
    const Action jolt = act::sequence({act::rotateTo(0.065f, 7.5f), act::rotateTo(0.065f, 0)});
    // One round takes 1.51 seconds: two jolts of 0.13 and a rest of 1.25.
    return act::forever(act::sequence({jolt, jolt, act::wait(1.25f)}));
}

ShakingBox::ShakingBox(ShakingBoxOptions options)
    : options_(std::move(options)), picture_(make<Sprite>(options_.closed)) {
    setSize(options_.size);
    setAnchor(anchor::centre);
    picture_.align(options_.pictureAnchor, size().at(anchor::centre));
    onTap([this] { clicked(); });
}

void ShakingBox::show(State state) {
    // state_ starts empty, so the first call paints in any case.
    if (std::exchange(state_, state) == state) return;
    picture_.setPicture(state == State::Open ? options_.open : options_.closed);
    picture_.setShader(state == State::Locked ? Shader::grey() : nullptr);
    picture_.stop(shakeTag);
    // The shake may have been stopped in mid-tilt, so the picture is set upright again.
    picture_.setRotation(0);
    if (state == State::Waiting) picture_.run(shake(), shakeTag);
}
