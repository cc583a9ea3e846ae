/*
 * Lays items of equal size along one axis and turns the end of a touch into a tap, a double tap, a
 * fling or a call for more items. The guard set in the constructor records when a touch began and
 * how far it went; `finishTouch` reads both to decide, and hands taps to `tap`, which waits before
 * it reports a single one. `bar_` exists only in a horizontal layer, so the other methods also use
 * it to tell the direction. `items_` points to nodes that `content()` owns.
 */
#include "ui/lists/ScrollViewLayer.h"

#include "base/Clock.h"
#include "engine/Engine.h"
#include "engine/nodes/ColorLayer.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

// The tags may be equal because the actions run on different nodes, the layer and the bar.
constexpr int tapTag = 1, fadeTag = 1;
constexpr float tapTolerance = 10, farPastEnd = 100;
constexpr float doubleTapTime = 0.2f, flickTime = 0.5f;
constexpr float barHeight = 4;

}  // namespace

ScrollViewLayer::ScrollViewLayer(ScrollViewOptions options) : ScrollView(options), options_(options) {
    if (options_.direction == ScrollDirection::Horizontal) {
        bar_ = &add(std::make_unique<ColorLayer>(QVColor::ricewhite, Size{0, barHeight}), 10);
        bar_->setOpacity(0);
    }
    setGuard([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) {
            beganAt_ = engine().clock().steady();
            distance_ = 0;
        }
        const Vec2 way = touch.point - touch.start;
        // Keeps the farthest distance, not the last, so a finger that moves away and returns
        // doesn't count as a tap.
        distance_ = std::max(distance_, std::abs(bar_ ? way.x : way.y));
        return isShown();
    });
    moved.connect(scope(), [this] { showBar(); });
    ended.connect(scope(), [this](const Touch& touch) { finishTouch(touch); });
}

// Takes the size of the first item for all. Five items 100 wide with a padding of 10 need 560, and
// their centres lie at 60, 170 and so on. Positions and content size count only the items passed
// in, so call `removeAllItems` before filling again.
void ScrollViewLayer::addItems(std::vector<std::unique_ptr<Item>> items, float padding) {
    if (items.empty()) return;
    const Size item = items.front()->box().size(), room = view().size();
    const float count = float(items.size());
    padding_ = padding;
    // At least as large as the view, so few items still start at its front.
    const Size whole{bar_ ? std::max(item.width * count + (count + 1) * padding, room.width) : room.width,
                     bar_ ? room.height : std::max(item.height * count + (count + 1) * padding, room.height)};
    float along = padding;
    for (auto& each : items) {
        Item& added = content().add(std::move(each));
        const Vec2 middle = bar_ ? Vec2{along + item.width / 2, room.height / 2}
                                 : Vec2{room.width / 2, whole.height - along - item.height / 2};
        added.setPosition(added.position() + middle - added.box().centre());
        along += (bar_ ? item.width : item.height) + padding;
        items_.push_back(&added);
    }
    content().setSize(whole);
    scrollToTop();
}

void ScrollViewLayer::removeAllItems() {
    items_.clear();
    content().removeChildren();
    setOffset({});
}

ScrollViewLayer::Item* ScrollViewLayer::find(std::string_view key, const Data& value) const {
    const auto found = std::find_if(items_.begin(), items_.end(),
                                    [&](const Item* item) { return item->getArgs()[key] == value; });
    return found != items_.end() ? *found : nullptr;
}

void ScrollViewLayer::scrollByIndex(int index, bool animated) {
    if (index < 1 || index > int(items_.size())) return;
    const Size item = items_[index - 1]->box().size(), room = view().size(), whole = content().size();
    // The item keeps the padding before it: with items 100 wide and a padding of 10, index 3 gives
    // -220, and the item that starts at 230 lands at 10.
    const float before = float(index - 1);
    const Vec2 wanted = bar_ ? Vec2{-(item.width + padding_) * before, 0}
                             : Vec2{0, room.height - whole.height + (item.height + padding_) * before};
    scrollTo(withinEnds(wanted), animated ? 0.3f : 0);
}

// --- Touches

void ScrollViewLayer::finishTouch(const Touch& touch) {
    // At least one frame, so that the division below can't be by zero.
    const float seconds = std::max(float(engine().clock().steady() - beganAt_), Engine::frameInterval);
    const Vec2 way = touch.point - touch.start;
    // The whole way sets the length of the fling, the axis only its sign: 100 points in 0.25
    // seconds give 80 more.
    const float fling = length(way) / seconds * 0.2f, along = bar_ ? way.x : way.y;
    if (bar_) {
        const float past = offset().x;
        if (past > farPastEnd) waterfallHandle(-1);
        if (past < view().width - content().size().width - farPastEnd) waterfallHandle(1);
    }
    if (distance_ < tapTolerance) {
        const auto hit = std::find_if(items_.begin(), items_.end(),
                                      [&](const Item* item) { return item->isHit(touch.point); });
        if (hit != items_.end()) tap(int(hit - items_.begin()) + 1);
    } else if (seconds < flickTime) {
        // A drag of half a second or longer is neither tap nor fling, and the list stays where it
        // was let go.
        const float step = along < 0 ? -fling : fling;
        scrollTo(withinEnds(offset() + (bar_ ? Vec2{step, 0} : Vec2{0, step})), 1);
    }
}

void ScrollViewLayer::tap(int index) {
    // Cancels a single tap that is still waiting, so a double tap doesn't report both. Of two
    // quick taps on different items, only the second counts.
    stop(tapTag);
    const double now = engine().clock().steady();
    const bool isSecond = tapped_ == index && now - tappedAt_ <= doubleTapTime;
    // 0 is no item's index, so a third quick tap starts a new count instead of making another
    // double tap.
    tapped_ = isSecond ? 0 : index;
    tappedAt_ = now;
    // The item may be removed during the wait; the weak reference is then empty and nothing is
    // called.
    Weak<Item> item = *items_[index - 1];
    if (isSecond) return item->onDoubleTouchEnd();
    run(act::sequence({act::wait(doubleTapTime), act::call([item] {
                           if (item) item->onTouchEnd();
                       })}),
        tapTag);
}

void ScrollViewLayer::showBar() {
    const float room = view().width, whole = content().size().width;
    if (!bar_ || whole <= room) return;
    // The bar is to the view as the view is to the content: with 500 of 1000 in sight it is 250
    // wide, and at offset -500 it starts at 250 and touches the right end.
    bar_->setSize({room * room / whole, barHeight});
    bar_->setPosition({std::clamp(-offset().x / whole, 0.0f, 1.0f) * room, 0});
    bar_->setOpacity(200);
    bar_->run(act::sequence({act::wait(0.5f), act::fadeOut(0.3f)}), fadeTag);
}
