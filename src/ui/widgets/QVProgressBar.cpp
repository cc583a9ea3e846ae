/*
 * Builds a bar from a ground picture, a filling, a centred text and an optional icon, and takes
 * its own size from the ground. `updateSale` turns a percentage into a share from 0 to 1 and
 * places filling and icon by it; the constructor calls it last, when both exist. The text is
 * independent of the share and changes only through its own setters.
 */
#include "ui/widgets/QVProgressBar.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "ui/widgets/QVLabel.h"

template <>
Fields<ProgressBarOptions> fieldsOf() {
    return {
        {"imgBg", &ProgressBarOptions::imgBg, required},
        {"imgFront", &ProgressBarOptions::imgFront, required},
        {"bgSize", &ProgressBarOptions::bgSize},
        {"frontSize", &ProgressBarOptions::frontSize},
        {"frontAt", &ProgressBarOptions::frontAt},
        {"offX", &ProgressBarOptions::offX},
        {"percent", &ProgressBarOptions::percent},
        {"revert", &ProgressBarOptions::revert},
        {"bolAnimation", &ProgressBarOptions::bolAnimation},
        {"loadIcon", &ProgressBarOptions::loadIcon},
    };
}

namespace {

const LayoutKind<QVProgressBar, ProgressBarOptions> kind("progressBar");

// Filling and icon both take this long, so that they arrive together.
constexpr float fillTime = 0.7f;
constexpr int iconTag = 1;

std::unique_ptr<Node> pictureOf(const std::string& image, Size size) {
    if (size == Size{}) return std::make_unique<Sprite>(image);
    return std::make_unique<NineSlice>(image, size);
}

}  // namespace

QVProgressBar::QVProgressBar(const ProgressBarOptions& options) : options_(options) {
    Node& ground = add(pictureOf(options.imgBg, options.bgSize));
    setSize(ground.size());
    ground.setPosition(size().at(anchor::centre));

    front_ = &make<Bar>(pictureOf(options.imgFront, options.frontSize));
    front_->setAnchor(anchor::leftBottom);
    text_ = &add(
        createLabel({.color = QVColor::ricewhite, .outline = QVColor::black, .align = Align::Centre}), 10);
    text_->setPosition(size().at(anchor::centre) - Vec2{0, 1});
    if (!options.loadIcon.empty()) icon_ = &add(std::make_unique<Sprite>(options.loadIcon), 20);
    updateSale(options.percent);
}

void QVProgressBar::updateSale(float percent, bool fromLast) {
    // The comparison is false for NaN, which therefore counts as 0; 1.4 is cut to 1. With
    // `revert`, 0.2 then shows as 0.8.
    float share = percent > 0 ? std::min(percent, 1.0f) : 0;  // what is no number is nothing
    if (options_.revert) share = 1 - share;

    // Read before `setShare` below overwrites the present length.
    const float last = options_.bolAnimation && fromLast ? front_->share() : 0;
    // On a bar 200 wide a share of 0.25 puts the icon's end at x 50.
    const Vec2 iconStart{size().width * last, size().height / 2 + 2},
        iconEnd{size().width * share, iconStart.y};
    // The offset shrinks as the bar fills: with `offX` 10 and a share of 0.25 it is 7.5. It takes
    // its final value at once, even when the filling is animated.
    front_->setPosition(options_.frontAt + Vec2{options_.offX * (1 - share), 0});
    if (options_.bolAnimation) {
        front_->setShare(last);
        front_->fillTo(share, fillTime);
    } else {
        front_->setShare(share);
    }
    if (!icon_) return;
    icon_->setPosition(options_.bolAnimation ? iconStart : iconEnd);
    if (options_.bolAnimation) icon_->run(act::moveTo(fillTime, iconEnd), iconTag);
}

void QVProgressBar::setRate(double count, double total, bool isMax) {
    text_->setText(isMax ? Finished{"MAX"} : Finished{_N(count).text + "/" + _N(total).text});
}

void QVProgressBar::setTime(double seconds) { text_->setText(Finished{getTimeString(seconds)}); }
