/*
 * Turns touches into calls that icon classes override, sizes picture icons, and pages through a
 * strip of items between two buttons. The strip shows a window of showNums items starting at
 * currentpos_. Each button shifts that index by one, and update_self then lays out buttons and
 * items afresh, as it also does after a new item or direction.
 */
#include "ui/icons/QVIcon.h"

#include "engine/nodes/Sprite.h"

#include <algorithm>

icon_base::icon_base(float width, float height) {
    setAnchor(anchor::centre);
    setSize({width, height});
    onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) onPressed(touch);
        if (touch.phase == TouchPhase::Moved) onMoved(touch);
        // The release hook runs before the click hook, so QVIcon has already put its order back to
        // 0 when onClick starts.
        if (touch.phase == TouchPhase::Ended) {
            onReleased(touch);
            onClick(touch);
        }
        return TouchAnswer::Claim;
    });
}

icon_normal::icon_normal(const std::string& image, float margin) : icon_base(0, 0) {
    // Without an image the size stays 0 x 0 and picture_ stays null, which setDescriptionLable
    // checks.
    if (image.empty()) return;
    picture_ = &make<Sprite>(image);
    // The margin is added once to each dimension, so half of it lies on each side: 80 wide with a
    // margin of 10 gives 90. A negative margin counts as 0.
    const float around = std::max(margin, 0.0f);
    setSize({picture_->size().width + around, picture_->size().height + around});
    picture_->setPosition(size().at(anchor::centre));
}

void icon_normal::setDescriptionLable(const std::string& image, std::optional<Vec2> place) {
    if (!picture_ || image.empty()) return;
    picture_->make<Sprite>(image).setPosition(place.value_or(Vec2{picture_->size().width / 2, 0}));
}

QVIconGroup::QVIconGroup(IconGroupOptions options) : options_(std::move(options)) {
    first_ = &make<Sprite>(options_.minusimg);
    first_->onTap([this] { moveLeftOrUp(); });
    second_ = &make<Sprite>(options_.addimg);
    second_->onTap([this] { moveRightOrDown(); });
    update_self();
}

void QVIconGroup::addItem(std::unique_ptr<Node> item) {
    items_.push_back(&add(std::move(item)));
    update_self();
}

void QVIconGroup::moveLeftOrUp() {
    constexpr float atTheEnd = 178.5f;
    // With 5 items and 3 shown, currentpos_ stops at 2. A further tap only dims the button, until
    // the next update_self.
    if (currentpos_ + options_.showNums >= int(items_.size())) return first_->setOpacity(atTheEnd);
    ++currentpos_;
    update_self();
}

void QVIconGroup::moveRightOrDown() {
    constexpr float atTheEnd = 178.5f;
    if (currentpos_ <= 0) return second_->setOpacity(atTheEnd);
    --currentpos_;
    update_self();
}

void QVIconGroup::setDirection(IconGroupOptions::Direction direction) {
    options_.direction = direction;
    update_self();
}

void QVIconGroup::update_self() {
    const bool isRow = options_.direction == IconGroupOptions::DIRECTION_HORIZONTAL;
    const Vec2 side = isRow ? anchor::left : anchor::bottom;
    const auto next = [&](Vec2 place, const Node& node) {
        const float step = (isRow ? node.box().width : node.box().height) + options_.blankdist;
        return place + (isRow ? Vec2{step, 0} : Vec2{0, step});
    };
    first_->align(side, {});
    Vec2 place = next({}, *first_);
    for (int i = 0; i < int(items_.size()); ++i) {
        // At currentpos_ 1 with 3 shown, items 1 to 3 are visible. Hidden ones take up no room, so
        // the second button follows the last visible item.
        const bool isSeen = i >= currentpos_ && i < currentpos_ + options_.showNums;
        items_[std::size_t(i)]->setVisible(isSeen);
        if (!isSeen) continue;
        items_[std::size_t(i)]->align(side, place);
        place = next(place, *items_[std::size_t(i)]);
    }
    second_->align(side, place);
    first_->setOpacity(255);
    second_->setOpacity(255);
}
