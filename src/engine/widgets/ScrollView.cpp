/*
 * Moves a content node behind a fixed view, driven by code, by a finger or by a timed motion. The
 * offset isn't stored: it is the content's position minus the view's origin, and moveTo applies
 * each new one and sends moved. A touch runs through begin, follow and finish; finish hands the
 * speed to settle, which asks ScrollMotion for a path on each axis and lets play run it. Shifts
 * made by code meanwhile collect in shifted_ and are added to drags and motions, so content can
 * grow under a finger without a jump.
 */
#include "engine/widgets/ScrollView.h"

#include "base/Clock.h"
#include "engine/Engine.h"
#include "engine/layout/LayoutKind.h"
#include "engine/widgets/ScrollMotion.h"

#include <algorithm>
#include <utility>

template <>
Choices<ScrollDirection> choicesOf() {
    return {{"vertical", ScrollDirection::Vertical},
            {"horizontal", ScrollDirection::Horizontal},
            {"both", ScrollDirection::Both}};
}

template <>
Fields<ScrollViewOptions> fieldsOf() {
    return {{"size", &ScrollViewOptions::size, required},
            {"direction", &ScrollViewOptions::direction},
            {"bounce", &ScrollViewOptions::bounce}};
}

namespace {

const LayoutKind<ScrollView, ScrollViewOptions> kind("scroll");

constexpr float followFrom = 10;  // points; a finger is never quite still
constexpr float takeFrom = 20;    // points; from here on it is no tap on the content
constexpr double speedWindow = 0.1;
constexpr float nearEnough = 0.5f;
constexpr int motionTag = 0x5C2011;

bool shareAxis(ScrollDirection a, ScrollDirection b) {
    return a == b || a == ScrollDirection::Both || b == ScrollDirection::Both;
}

}  // namespace

ScrollView::ScrollView(const ScrollViewOptions& options)
    : content_(&make<Node>()), direction_(options.direction), bounces_(options.bounce) {
    setView({0, 0, options.size.width, options.size.height});
    setSwallows(false);
    setLooksFirst(true);
    onTouch([this](const Touch& touch) { return touched(touch); });
}

void ScrollView::takeParts(std::vector<std::unique_ptr<Node>> parts) {
    for (auto& part : parts) {
        const int order = part->order();
        content_->add(std::move(part), order);
    }
    // Comes after the parts, since the ends can depend on the box around them.
    scrollToTop();
}

void ScrollView::setView(const Rect& view) {
    const Vec2 offset = this->offset();
    view_ = view;
    setSize(view.size());
    setHitArea(view);
    setOffset(offset);
}

// --- Where the content stands

Vec2 ScrollView::offset() const { return content_->position() - view_.origin(); }

void ScrollView::setOffset(Vec2 offset) {
    stop(motionTag);
    // Goes through shift, so a drag in progress carries on from the new place instead of jumping
    // back.
    shift(offset - this->offset());
}

void ScrollView::shift(Vec2 way) {
    if (way == Vec2{}) return;
    shifted_ += way;
    moveTo(offset() + way);
}

void ScrollView::moveTo(Vec2 offset) {
    if (offset == this->offset()) return;
    // Asked before the move, so that bottomReached comes on arrival and not with each step at the
    // bottom.
    const bool wasAtBottom = isAtBottom();
    content_->setPosition(view_.origin() + offset);
    moved();
    if (!wasAtBottom && isAtBottom()) bottomReached();
}

ScrollView::Ends ScrollView::ends() const {
    const Rect box = content_->size() == Size{} ? content_->boxWithChildren() : content_->box();
    const Vec2 bottomLeft = content_->position() - box.origin();
    // These two offsets bring corner to corner. For a box that starts at the content's position
    // and is 1000 high in a view of 400, y rests between -600 (top in sight) and 0 (bottom in
    // sight). A box 200 high gets 200 for both ends, so it hangs at the top.
    const Vec2 topRight = bottomLeft + Vec2{view_.width - box.width, view_.height - box.height};
    // Content that is smaller than the view rests at its top left.
    Ends ends{{std::min(topRight.x, bottomLeft.x), topRight.y},
              {bottomLeft.x, std::max(topRight.y, bottomLeft.y)}};
    const Vec2 here = offset();
    // On an axis that doesn't scroll both ends are the present offset, so clamping to them changes
    // nothing there.
    if (direction_ == ScrollDirection::Vertical) ends.low.x = ends.high.x = here.x;
    if (direction_ == ScrollDirection::Horizontal) ends.low.y = ends.high.y = here.y;
    return ends;
}

void ScrollView::scrollToTop() {
    const Ends ends = this->ends();
    // Moving the content up raises the offset, so the top is the low end of y, while the left is
    // the high end of x.
    setOffset({ends.high.x, ends.low.y});
}

bool ScrollView::isAtTop() const { return offset().y <= ends().low.y + nearEnough; }
bool ScrollView::isAtBottom() const { return offset().y >= ends().high.y - nearEnough; }
bool ScrollView::isAtLeft() const { return offset().x >= ends().high.x - nearEnough; }
bool ScrollView::isAtRight() const { return offset().x <= ends().low.x + nearEnough; }

// --- Moving by itself

void ScrollView::scrollTo(Vec2 offset, float seconds, std::function<void()> done) {
    const Vec2 from = this->offset();
    // Fast at first, then slowing: half the time covers 1 - 0.5 * 0.5 = 0.75 of the way.
    play(
        seconds,
        [from, way = offset - from](float share) { return from + way * (1 - (1 - share) * (1 - share)); },
        std::move(done));
}

void ScrollView::scrollBy(Vec2 way, float seconds, std::function<void()> done) {
    scrollTo(offset() + way, seconds, std::move(done));
}

bool ScrollView::isScrolling() const { return isActing(motionTag); }

void ScrollView::play(float seconds, std::function<Vec2(float share)> offsetAt, std::function<void()> done) {
    stop(motionTag);
    // Reset here, so only shifts made during this motion are added to its path, which is fixed
    // beforehand.
    shifted_ = {};
    const auto step = [this, offsetAt = std::move(offsetAt)](float share) {
        moveTo(offsetAt(share) + shifted_);
    };
    const auto finish = [this, step, done = std::move(done)] {
        step(1);
        if (done) done();
        settled();
    };
    if (seconds <= 0) return finish();
    run(act::sequence(
            {act::progress(seconds, [step](Node&, float share) { step(share); }), act::call(finish)}),
        motionTag);
}

void ScrollView::settle(Vec2 speed) {
    const Ends ends = this->ends();
    const Vec2 from = offset();
    const ScrollMotion x(from.x, speed.x, ends.low.x, ends.high.x);
    const ScrollMotion y(from.y, speed.y, ends.low.y, ends.high.y);
    const float seconds = std::max(x.seconds(), y.seconds());
    // Both axes run on one clock, the longer of the two times; the axis that needs less arrives
    // sooner and then stays at its resting place.
    play(seconds,
         [=, this](float share) {
             return held({x.at(share * seconds), y.at(share * seconds)});
         },
         {});
}

bool ScrollView::isAt(Vec2 offset) const { return length(offset - this->offset()) < nearEnough; }

Vec2 ScrollView::withinEnds(Vec2 offset) const {
    const Ends ends = this->ends();
    return {std::clamp(offset.x, ends.low.x, ends.high.x), std::clamp(offset.y, ends.low.y, ends.high.y)};
}

// --- Under the finger

TouchAnswer ScrollView::touched(const Touch& touch) {
    // Only the beginning can be refused; finger_ then stays as it was, and the id test below
    // ignores the rest of that touch.
    const bool refused = guard_ && !guard_(touch);
    if (touch.phase == TouchPhase::Began) {
        if (refused) return TouchAnswer::Look;
        begin(touch);
    }
    if (touch.id != finger_) return TouchAnswer::Claim;
    if (touch.phase == TouchPhase::Moved) return follow(touch);
    if (touch.phase != TouchPhase::Began) finish(touch);
    return TouchAnswer::Claim;
}

void ScrollView::begin(const Touch& touch) {
    keepFinger(*this, direction_);
    finger_ = touch.id;
    // Read before the next two lines wipe out both answers; finish needs it to settle content that
    // was stopped beyond an end.
    interrupted_ = dragging_ || isScrolling();
    dragging_ = taken_ = false;
    stop(motionTag);
    samples_.clear();
    note(touch);
    began(touch);
}

TouchAnswer ScrollView::follow(const Touch& touch) {
    note(touch);
    const Vec2 way = alongAxis(fromScreen(touch.point) - fromScreen(touch.start));
    const float distance = length(way);
    if (!dragging_ && distance > followFrom) {
        keepFinger(*this);  // from here on it is no drag along another axis
        dragging_ = true;
        shifted_ = {};
        // Takes off the 10 points that were needed to start, so the content doesn't jump: a finger
        // 12 points along moves it by 2.
        grip_ = offset() - way * (followFrom / distance);
        // Who pulls on at the end asks for more again.
        if (way.y > 0 && isAtBottom()) bottomReached();
    }
    if (dragging_) moveTo(held(grip_ + way + shifted_));
    taken_ = taken_ || distance > takeFrom;
    return taken_ ? TouchAnswer::Take : TouchAnswer::Claim;
}

void ScrollView::finish(const Touch& touch) {
    const bool released = touch.phase == TouchPhase::Ended;
    const Vec2 speed = released && taken_ ? this->speed() : Vec2{};
    const bool wasMoved = std::exchange(dragging_, false) || interrupted_;
    finger_ = -1;
    if (released) ended(touch);
    // Who heard that may have sent the content somewhere else.
    if (wasMoved && !isScrolling()) settle(speed);
}

void ScrollView::onNodeEvent(NodeEvent event) {
    // The rest of a touch doesn't reach a view that has left the scene.
    if (event == NodeEvent::Exit) letGo();
}

void ScrollView::letGo() {
    if (finger_ < 0) return;
    finger_ = -1;
    if (std::exchange(dragging_, false) || interrupted_) settle({});
}

void ScrollView::keepFinger(const Node& control, ScrollDirection axis) {
    // Starts at the parent, so a scroll view that calls this for itself keeps its own finger.
    for (Node* node = control.parent(); node; node = node->parent())
        if (auto* view = dynamic_cast<ScrollView*>(node); view && shareAxis(view->direction_, axis))
            view->letGo();
}

void ScrollView::note(const Touch& touch) {
    forgetOldSamples();
    samples_.push_back({engine().clock().steady(), fromScreen(touch.point)});
}

void ScrollView::forgetOldSamples() {
    const double oldest = engine().clock().steady() - speedWindow;
    std::erase_if(samples_, [&](const Sample& sample) { return sample.time < oldest; });
}

Vec2 ScrollView::speed() {
    forgetOldSamples();
    // A finger that sends no moves for more than 0.1 s before it lifts has no samples left, so
    // nothing glides. Otherwise 40 points in 0.08 s make 500 points a second; the frame interval
    // as the least time keeps samples that lie close together from giving a huge speed.
    if (samples_.empty()) return {};
    const Sample &first = samples_.front(), &last = samples_.back();
    const float seconds = std::max(float(last.time - first.time), Engine::frameInterval);
    return alongAxis(last.point - first.point) * (1 / seconds);
}

Vec2 ScrollView::alongAxis(Vec2 way) const {
    return {direction_ == ScrollDirection::Vertical ? 0 : way.x,
            direction_ == ScrollDirection::Horizontal ? 0 : way.y};
}
