/*
 * Draws a two-state switch and reports each flip: a click on the knob inverts the state, moves and
 * recolours the parts, then hands the new value to the callback. The constructor draws the
 * starting state through the same show(), but without calling back.
 */
#include "game/settings/views/SettingSwitch.h"

#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVButton.h"

#include <utility>

SettingSwitch::SettingSwitch(bool on, std::function<void(bool on)> changed)
    : on_(on), changed_(std::move(changed)) {
    setAnchor(anchor::centre);
    auto& track = make<Sprite>("setting_switch_bg.png");
    // The knob and both labels are placed by shares of this size, so it has to be set before them.
    setSize(track.size());
    track.setPosition(size().at(anchor::centre));
    knob_ = &add(createButton({.images = "setting_switch_knob.png", .limitSecond = 0.5f}));
    knob_->setName("knob");
    knob_->onClicked([this] { flip(); });
    const auto label = [this](const char* text, float share) {
        auto& made = add(createLabel({.text = text, .size = QVFont::qv_18, .align = Align::Centre}));
        made.setPosition(size().at({share, 0.5f}));
        return &made;
    };
    offLabel_ = label("button_off", 0.25f);
    onLabel_ = label("button_no", 0.75f);
    show();
}

void SettingSwitch::flip() {
    on_ = !on_;
    show();
    changed_(on_);
}

void SettingSwitch::show() {
    knob_->setPosition(size().at({on_ ? 0.75f : 0.25f, 0.5f}));
    offLabel_->setColor(on_ ? QVColor::lightbrown : QVColor::ricewhite);
    onLabel_->setColor(on_ ? QVColor::ricewhite : QVColor::lightbrown);
}
