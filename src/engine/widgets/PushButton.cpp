/*
 * Runs a button as a small state machine: touched follows one finger, changeState stores the new
 * state, and showState picks the picture and label for it and calls placeParts, which takes the
 * button's size from the picture and fits the captions. Pictures and labels sit in arrays indexed
 * by State, with the normal entry as the fallback for the others. Signals go out after the new
 * state is shown, so a listener can read or change the button at once.
 */
#include "engine/widgets/PushButton.h"

#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"

#include <algorithm>
#include <cmath>
#include <utility>

template <>
Fields<PushButtonOptions> fieldsOf() {
    return {
        {"image", &PushButtonOptions::image, required},
        {"pressedImage", &PushButtonOptions::pressedImage},
        {"disabledImage", &PushButtonOptions::disabledImage},
        {"flipX", &PushButtonOptions::flipX},
        {"flipY", &PushButtonOptions::flipY},
        {"text", &PushButtonOptions::text},
        {"size", &PushButtonOptions::size},
        {"color", &PushButtonOptions::color},
        {"textOffset", &PushButtonOptions::textOffset},
        {"enabled", &PushButtonOptions::enabled},
    };
}

namespace {

constexpr int labelOrder = 1;   // above the picture
constexpr float plateEdge = 4;  // beside the longest caption
constexpr float smallestCaption = 0.6f;
constexpr Vec2 middle{0.5f, 0.5f};

const LayoutKind<PushButton, PushButtonOptions> kind("pushButton");

}  // namespace

// The names go in the order of State: normal, pressed, disabled.
PushButton::PushButton(PushButtonOptions options)
    : images_{std::move(options.image), std::move(options.pressedImage), std::move(options.disabledImage)},
      textOffset_(options.textOffset) {
    setAnchor(middle);
    picture_ = &make<Sprite>(images_[0]);
    picture_->setFlipped(options.flipX, options.flipY);
    if (!options.text.text().empty())
        setLabel(State::Normal, {.text = options.text, .size = options.size, .color = options.color});
    onTouch([this](const Touch& touch) { return touched(touch); });
    showState();
    // A caption beside the picture takes taps, too.
    const Vec2 place = size().at(middle) + textOffset_;
    if (!Rect{0, 0, size().width, size().height}.contains(place)) setHitAreaWithChildren();
    if (!options.enabled) setEnabled(false);
}

void PushButton::setEnabled(bool enabled) {
    // A pressed button counts as enabled, so enabling it again doesn't break off the press, and
    // enabledChanged reports real changes only.
    if (enabled == isEnabled()) return;
    setTouchable(enabled);
    changeState(enabled ? State::Normal : State::Disabled);
    enabledChanged(enabled);
}

void PushButton::setImage(State state, const std::string& name) {
    images_[std::size_t(state)] = name;
    showState();
}

void PushButton::setFlipped(bool x, bool y) { picture_->setFlipped(x, y); }

void PushButton::setShader(std::shared_ptr<const Shader> shader) { picture_->setShader(std::move(shader)); }

void PushButton::setLabel(State state, LabelOptions options) {
    Label*& label = labels_[std::size_t(state)];
    // The old label is a child node and has to leave before its pointer is overwritten.
    if (label) label->remove();
    label = &add(std::make_unique<Label>(std::move(options)), labelOrder);
    label->setAnchor(middle);
    showState();
}

void PushButton::setText(const Words& text) {
    for (Label* label : labels_)
        if (label) label->setText(text);
    // New text can have another width, so the scale is worked out again.
    placeParts();
}

PushButton& PushButton::onClicked(std::function<void()> function) {
    clicked.connect(scope(), [function = std::move(function)](const Press&) { function(); });
    return *this;
}

void PushButton::showState() {
    const auto state = std::size_t(state_);
    picture_->setPicture(images_[state].empty() ? images_[0] : images_[state]);
    const Label* shown = labels_[state] ? labels_[state] : labels_[0];
    for (Label* label : labels_)
        if (label) label->setVisible(label == shown);
    placeParts();
}

void PushButton::placeParts() {
    setSize(picture_->size());
    picture_->setPosition(size().at(middle));
    const Vec2 place = size().at(middle) + textOffset_;
    // A caption beneath a picture has room of its own.
    const float room = size().width - 2 * (std::abs(textOffset_.x) + plateEdge);
    const bool isOnPlate = room > 0 && Rect{0, 0, size().width, size().height}.contains(place);
    for (Label* label : labels_) {
        if (!label) continue;
        label->setPosition(place);
        const float width = label->size().width;
        // With a picture 100 wide and textOffset.x at 10, room is 100 - 2 * (10 + 4) = 72: a
        // caption of 90 shrinks to 0.8, while one of 200 would need 0.36 and stops at 0.6.
        label->setScale(isOnPlate && width > room ? std::max(room / width, smallestCaption) : 1);
    }
}

void PushButton::onNodeEvent(NodeEvent event) {
    // The end of the touch may never reach a button that leaves the scene.
    if (event == NodeEvent::Exit && state_ == State::Pressed) changeState(State::Normal);
}

TouchAnswer PushButton::touched(const Touch& touch) {
    // One that comes down while the button rests does nothing to its end.
    if (touch.phase == TouchPhase::Began) finger_ = isEnabled() ? touch.id : -1;
    // Other fingers are claimed but change nothing; on an enabled button the newest finger
    // replaces an older one.
    if (touch.id != finger_) return TouchAnswer::Claim;

    const Press press{touch.point, isHit(touch.point)};
    const bool over = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
    // Leaving the button ends the press but not the touch: finger_ stays, so coming back presses
    // again. While the button is Disabled neither branch matches.
    if (state_ == State::Pressed && (over || !press.inside)) {
        changeState(State::Normal);
        released(press);
    } else if (state_ == State::Normal && !over && press.inside) {
        changeState(State::Pressed);
        pressed(press);
    }
    // Follows released, whose listeners may have disabled the button; isEnabled then holds the
    // click back. A cancelled touch never clicks.
    if (touch.phase == TouchPhase::Ended && press.inside && isEnabled()) clicked(press);
    return TouchAnswer::Claim;
}

void PushButton::changeState(State state) {
    state_ = state;
    showState();
}
