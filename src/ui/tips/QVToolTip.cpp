/*
 * Sizes a text, draws a ground behind it and tries the sides of the parent node until the tip lies
 * wholly on the screen. This waits until the tip enters the scene, because it needs the parent's
 * place there. Later texts repeat the whole layout.
 */
#include "ui/tips/QVToolTip.h"

#include "engine/Engine.h"
#include "engine/nodes/Shapes.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>
#include <array>

static constexpr Size usual{200, 300};
static constexpr float gap = 20, margin = 5;

QVToolTip::QVToolTip(const std::string& markup, bool aboveFirst)
    : text_(&add(createRichText({.fontColor = QVColor::ricewhite, .width = usual.width}), 1)),
      aboveFirst_(aboveFirst) {
    text_->setString(markup);
    // Touches anywhere must reach the handler, since one outside closes the tip. The handler
    // itself checks whether the point lies inside.
    setHitTest([](Vec2) { return true; });
    onTouch([this](const Touch& touch) {
        if (isHit(touch.point) && Rect{0, 0, size().width, size().height}.contains(fromScreen(touch.point)))
            return TouchAnswer::Claim;
        remove();
        return TouchAnswer::Look;
    });
}

void QVToolTip::onNodeEvent(NodeEvent event) {
    if (event != NodeEvent::Enter) return;
    if (gCurrentToolTip) {
        Weak<QVToolTip>& current = gCurrentToolTip->tip;
        if (current && current.get() != this) current->remove();
        current = *this;
    }
    layOut();
}

void QVToolTip::setString(const std::string& markup) {
    text_->setString(markup);
    if (isRunning()) layOut();
}

void QVToolTip::layOut() {
    fitText();
    const auto [width, height] = size();
    // The ground is drawn for one size, so each layout replaces it.
    if (ground_) ground_->remove();
    auto& ground = add(std::make_unique<Shapes>());
    ground.box({0, 0, width, height}, {20, 20, 20, 230});
    ground.frame({0, 0, width, height}, QVColor::ricewhite, 0.5f);
    ground_ = &ground;
    text_->align(anchor::leftTop, {margin, height - margin});
    place();
}

/// A high text becomes a broader one. What fits nowhere is as high as it is.
void QVToolTip::fitText() {
    // Starting from the usual width keeps an earlier, broader text from affecting this one.
    text_->setWidth(usual.width);
    const auto [width, height] = text_->size();
    // The new width keeps the area about the same: a text 200 by 450 with a limit of 300 becomes
    // 200 * 450 / 300 + 10 = 310 wide.
    if (width > usual.width)
        text_->setWidth(std::min(width, most_.width));
    else if (height > most_.height)
        text_->setWidth(std::min(width * height / most_.height + 10, most_.width));
    setSize({text_->size().width + 2 * margin, text_->size().height + 2 * margin});
}

void QVToolTip::place() {
    const auto [width, height] = size();
    const Size picture = parent()->size(), screen = engine().screen();
    // The entries must stay in the order of Side, whose values index them.
    const std::array<Vec2, 4> places{
        {{picture.width + gap, 0}, {-width - gap, 0}, {0, picture.height + gap}, {0, -height - gap}}};
    const std::array order =
        aboveFirst_ ? std::array{Above, Right, Left, Below} : std::array{Right, Left, Above, Below};
    // The index outlives the call, so a changed text doesn't jump back to a side that was too
    // small.
    for (; tried_ < order.size(); ++tried_) {
        setPosition(places[order[tried_]]);
        const Rect box = toScreen().box({0, 0, width, height});
        if (box.x >= 0 && box.y >= 0 && box.right() <= screen.width && box.top() <= screen.height)
            return onDiretionUpdated(order[tried_]);
    }
    // The position is still that of the last try. The next layout begins with the first side
    // again.
    tried_ = 0;
    unableFixPosition();
}
