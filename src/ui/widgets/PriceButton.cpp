/*
 * Puts a centred row of icons and amounts on a button and swaps it for a caption once the good is
 * sold.
 */
#include "ui/widgets/PriceButton.h"

#include "base/Text.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/ItemLook.h"

#include <utility>

// Defined with QVButton; it must be declared before `kind` uses it, or the general template would
// be instantiated.
template <>
Fields<ButtonOptions> fieldsOf();

static const LayoutKind<PriceButton, ButtonOptions> kind("priceButton");

PriceButton::PriceButton(ButtonOptions options)
    : QVButton(std::move(options)), line_(&add(std::make_unique<LayoutBox>(LayoutBoxOptions{.gap = 4}), 2)) {
    line_->align(anchor::centre, size().at(anchor::centre));
}

void PriceButton::setPrice(const Amounts<double>& price) {
    constexpr float iconScale = 0.75f;
    line_->removeChildren();
    for (const auto& [code, amount] : price) {
        line_->make<Sprite>(getItemIconPath(code, 40)).setScale(iconScale);
        line_->add(createLabel({.text = Finished{text::of(amount)}, .size = 18, .color = QVColor::ricewhite}))
            .setName("price_" + code);
    }
    line_->layOut();
}

void PriceButton::setSold() {
    // `setPrice` does not show the row again, so a later price stays hidden.
    line_->setVisible(false);
    setLabel(State::Disabled,
             {.text = "word_alreadyBuy", .color = QVColor::ricewhite, .align = Align::Centre});
    // Unlike `setEnabled`, this also ends a running click pause, whose timer would otherwise
    // enable the button again.
    setIsEnabled(false);
}
