/*
 * Builds a face of body, eyes and mouth and animates it. Breathing runs on body and eyes under one
 * tag, so that `takeDragPose()` can stop it and put the scales back, and `comeHome()` starts it
 * again once the face has turned upright.
 */
#include "game/gm/dot/views/DotFace.h"

#include "engine/nodes/Shapes.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

namespace {

constexpr int AC_TAG_IDLE = 1;
constexpr float eyeScale = 0.5f;

/// For ever: narrows the node, rests and widens it again.
Action breathe(Vec2 narrow, Vec2 wide) {
    // One round takes 4 seconds: 1.5 to narrow, 0.5 to rest and 2 to widen.
    return act::forever(act::sequence({act::scaleTo(1.5f, narrow), act::wait(0.5f), act::scaleTo(2, wide)}));
}

}  // namespace

DotFace::DotFace(Size size) {
    setSize(size);
    setAnchor(anchor::centre);
    const Vec2 middle = size.at(anchor::centre);
    auto& body = make<Shapes>();
    body.setSize(size);
    body.align(anchor::centre, middle);
    body.disc(middle, size.width / 2, QVColor::black);
    body.setOpacity(125);
    body_ = &body;
    for (const float height : {0.3f, 0.7f}) {
        auto& eye = make<Sprite>("com_red_dot.png");
        eye.setPosition(size.at({0.6f, height}));
        eye.setOpacity(100);
        eyes_.push_back(&eye);
    }
    auto& mouth =
        add(createLabel({.text = Finished{"д"}, .color = QVColor::ricewhite, .align = Align::Centre}));
    mouth.setPosition({20, middle.y});
    mouth.setRotation(90);
    // Runs without the idle tag and on the mouth itself, so the drag pose doesn't stop it.
    mouth.run(act::forever(act::sequence({act::scaleTo(1, 0.8f), act::wait(0.2f), act::scaleTo(1, 1)})));
    for (Node* eye : eyes_) eye->setScale(eyeScale);
    idle();
}

void DotFace::idle() {
    body_->run(breathe({0.9f, 1}, {1, 1}), AC_TAG_IDLE);
    for (Node* eye : eyes_) eye->run(breathe({0.1f, eyeScale}, {eyeScale, eyeScale}), AC_TAG_IDLE);
}

void DotFace::takeDragPose() {
    // Ends a turn begun by `comeHome()`, which would otherwise rotate the face back and start the
    // breathing in the middle of a drag.
    stopActions();
    setRotation(-90);
    body_->stop(AC_TAG_IDLE);
    // The breathing may have been stopped at any width, so the full size is set again.
    body_->setScale(1);
    for (Node* eye : eyes_) {
        eye->stop(AC_TAG_IDLE);
        eye->setScale(eyeScale);
    }
}

void DotFace::comeHome() {
    run(act::sequence({act::rotateTo(0.4f, 0), act::call([this] { idle(); })}));
}
