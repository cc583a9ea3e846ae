/*
 * Shows a caption and, in a centred row, an icon with a price. A click passes the price and the
 * prompt's text and key to spendDiamonds, along with a function that runs ensureCallback.
 */
#include "ui/widgets/QVUseDiamondBtn.h"

#include "base/Text.h"
#include "engine/nodes/Sprite.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/Prompts.h"

#include <utility>

QVUseDiamondBtn::QVUseDiamondBtn(UseDiamondOptions options)
    : QVButton({.images = ButtonImages::red()}), options_(std::move(options)) {
    caption_ = &add(createLabel({.color = {240, 227, 176}, .align = Align::Centre}), 2);
    caption_->setPosition({80, 65});
    icon_ = &add(std::make_unique<Sprite>(options_.icon), 2);
    icon_->setAnchor(anchor::left);
    price_ = &add(createLabel({.color = {55, 210, 255}}), 2);
    setString(options_.text);
    setNum(options_.num);
    onClicked([this] { ask(); });
}

void QVUseDiamondBtn::setNum(double num) {
    constexpr float step = 40;
    // Icon and price are centred together about x = 81. A price 30 wide gives left = 81 - 35 = 46,
    // so the price goes to 86.
    options_.num = num;
    price_->setText(Finished{text::of(num)});
    const float left = 81 - (step + price_->size().width) / 2;
    icon_->setPosition({left, 25});
    price_->setPosition({left + step, 25});
}

void QVUseDiamondBtn::setString(const Words& text) { caption_->setText(text); }

void QVUseDiamondBtn::ask() {
    // Put as a negation so that NaN, too, counts as nothing to pay.
    if (!(options_.num > 0)) {
        if (!options_.niltips.text().empty()) showMsg(options_.niltips);
        return;
    }
    spendDiamonds(scope(), {.price = options_.num, .text = options_.tips, .promptKey = options_.promt_key},
                  [this] {
                      // The copy outlives a callback that replaces itself or destroys the button.
                      if (const auto callback = options_.ensureCallback) callback();
                  });
}
