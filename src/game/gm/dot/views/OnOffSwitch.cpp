/*
 * Keeps its own state, draws light and word from it and reports a tap to the function it was
 * given.
 */
#include "game/gm/dot/views/OnOffSwitch.h"

#include "engine/nodes/ColorLayer.h"
#include "ui/widgets/QVLabel.h"

OnOffSwitch::OnOffSwitch(bool isOn, std::function<void(bool on)> flipped)
    : isOn_(isOn), flipped_(std::move(flipped)) {
    constexpr Size wanted{50, 22};
    setName("switch");
    setSize(wanted);
    make<ColorLayer>(QVColor::black, wanted).setOpacity(100);
    light_ = &make<Shapes>();
    text_ = &add(createLabel({.size = QVFont::qv_14, .color = QVColor::white, .align = Align::Centre}));
    // Draws the first state without a call of `flipped_`, which hears of taps alone.
    show();
    onTap([this] {
        isOn_ = !isOn_;
        show();
        flipped_(isOn_);
    });
}

void OnOffSwitch::show() {
    constexpr float edge = 10;
    const Vec2 middle = size().at(anchor::centre);
    light_->clear();
    // On a width of 50 the light sits at 40 for on and at 10 for off, with the word on the other
    // side.
    light_->disc({isOn_ ? size().width - edge : edge, middle.y}, isOn_ ? 7.5f : 8,
                 isOn_ ? QVColor::green : QVColor::red);
    text_->setText(Finished{isOn_ ? "ON" : "OFF"});
    text_->setPosition({isOn_ ? middle.x - 8 : middle.x + 9, middle.y});
}
