/*
 * Carries the tree of nodes: ownership, entering and leaving, actions and timers, geometry, touch
 * settings and drawing. A parent owns its children, and a child points back to it. Life runs from
 * Outside through Entering, Inside and Leaving back to Outside, and parents hear of each step
 * before their children. Handlers may change the tree at any such moment, so the code asks again
 * for the state it needs after calling them. Drawing walks the same tree with combined transforms,
 * tints and opacities.
 */
#include "engine/nodes/Node.h"

#include "base/Guard.h"
#include "engine/Engine.h"
#include "engine/drawing/Canvas.h"
#include "engine/nodes/Activity.h"
#include "engine/nodes/NodeExtras.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace {

// Rounds to the nearest value, and 255 leaves the other factor as it is: 128 times 128 gives 64.
std::uint8_t multiply(std::uint8_t a, std::uint8_t b) { return std::uint8_t((a * b + 127) / 255); }

Color multiply(Color a, Color b) {
    return {multiply(a.r, b.r), multiply(a.g, b.g), multiply(a.b, b.b), multiply(a.a, b.a)};
}

}  // namespace

Node::Node() = default;

Node::~Node() {
    // Children are destroyed after this body; by then they must not reach for a parent that is
    // half gone.
    for (auto& child : children_) child->parent_ = nullptr;
}

// Runs in place of the usual deletion, before any destructor, so onNodeEvent() of the derived
// class still hears of Cleanup. If the engine keeps the node for this frame, its destruction is
// put off.
void Node::operator delete(Node* node, std::destroying_delete_t) {
    node->cleanUp();
    if (!Engine::keepForThisFrame(node)) destroy(node);
}

void Node::destroy(Node* node) {
    // Finds the start of the complete object, which may differ from the Node in it. It has to be
    // asked before the destructor ends the object.
    void* memory = dynamic_cast<void*>(node);
    node->~Node();
    ::operator delete(memory);
}

Node::Extras& Node::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// --- The tree

void Node::adopt(std::unique_ptr<Node> child, int order) {
    // A node counts as inside itself, so this refuses both itself and any ancestor, which would
    // close a circle.
    if (!child || isInside(*child)) throw std::logic_error("no node that could be added here");
    Node& added = *child;
    added.parent_ = this;
    added.order_ = order;
    added.arrival_ = ++lastArrival_;
    // Only a child that belongs before the last one spoils the order: 2 after 0, 0, 5 does,
    // another 5 doesn't.
    if (!children_.empty() && children_.back()->order_ > order) sorted_ = false;
    children_.push_back(std::move(child));
    // The new child catches up with its parent. If the parent is still entering, the child only
    // enters now and finishes together with it.
    if (isRunning()) added.enter();
    if (life_ == Life::Inside) added.finishEntering();
}

// The node must be a child of this one. The caller gets the ownership; dropping the result deletes
// the node.
std::unique_ptr<Node> Node::release(Node& child) {
    const auto place = std::find_if(children_.begin(), children_.end(),
                                    [&](const auto& candidate) { return candidate.get() == &child; });
    std::unique_ptr<Node> released = std::move(*place);
    children_.erase(place);
    child.parent_ = nullptr;
    return released;
}

void Node::remove() {
    if (going_ || !parent_) return;
    // Set before the handlers run, so that a remove() or detach() from one of them does nothing.
    going_ = true;
    leave();
    cleanUp();
    // Deletes this node, as nobody takes the released pointer; nothing may touch a member
    // afterwards.
    if (parent_) parent_->release(*this);
}

void Node::removeChildren() {
    forEachChild([](Node& child) {
        child.going_ = true;
        child.leave();
        child.cleanUp();
    });
    // Handlers may have added children in the meantime; these aren't marked as going and stay. The
    // marked ones are destroyed at the end of the function, when the list is in order again.
    std::vector<std::unique_ptr<Node>> removed;
    for (auto& child : children_) {
        if (!child->going_) continue;
        child->parent_ = nullptr;
        removed.push_back(std::move(child));
    }
    std::erase(children_, nullptr);
}

std::unique_ptr<Node> Node::detach() {
    if (going_ || !parent_) return nullptr;
    // There is no cleanUp() here, unlike in remove(), so the scope goes on and the node can be
    // added to another parent.
    leave();
    return parent_ ? parent_->release(*this) : nullptr;
}

Node* Node::child(std::string_view name) const {
    Node* found = nullptr;
    // Of several with the same name the one added last wins, whatever its drawing order.
    for (const auto& child : children_)
        if (child->name_ == name && (!found || child->arrival_ > found->arrival_)) found = child.get();
    return found;
}

Node* Node::childByTag(int tag) const {
    Node* found = nullptr;
    for (const auto& child : children_)
        if (child->tag_ == tag && (!found || child->arrival_ > found->arrival_)) found = child.get();
    return found;
}

bool Node::isInside(const Node& ancestor) const {
    const Node* node = this;
    while (node && node != &ancestor) node = node->parent_;
    return node;
}

void Node::setOrder(int order) {
    if (order_ == order) return;
    order_ = order;
    if (parent_) parent_->sorted_ = false;
}

void Node::sortChildren() const {
    if (sorted_) return;
    sorted_ = true;
    std::sort(children_.begin(), children_.end(), [](const auto& a, const auto& b) {
        // The arrival decides between equal orders, because std::sort doesn't keep their sequence
        // by itself.
        return a->order_ != b->order_ ? a->order_ < b->order_ : a->arrival_ < b->arrival_;
    });
}

// --- Life

template <class Call>
void Node::forEachChild(Call call) {
    if (children_.empty()) return;
    // A copy, since the calls may add or remove children. One removed meanwhile is skipped by its
    // parent_, which relies on the engine keeping its memory for the frame; one added meanwhile is
    // brought up to date by adopt().
    std::vector<Node*> present;
    present.reserve(children_.size());
    for (const auto& child : children_) present.push_back(child.get());
    for (Node* child : present)
        if (child->parent_ == this) call(*child);
}

void Node::announce(NodeEvent event) {
    guarded("node event", [&] { onNodeEvent(event); });
    if (extras_) guarded("handler of a node event", [&] { extras_->events(event); });
}

void Node::enter() {
    if (life_ != Life::Outside) return;
    life_ = Life::Entering;
    announce(NodeEvent::Enter);
    // Asked again, because a handler may have just taken this node out.
    if (isRunning()) forEachChild([](Node& child) { child.enter(); });
}

void Node::finishEntering() {
    if (life_ != Life::Entering) return;
    life_ = Life::Inside;
    announce(NodeEvent::EnterFinished);
    if (isRunning()) forEachChild([](Node& child) { child.finishEntering(); });
}

void Node::beginExit() {
    if (life_ == Life::Outside || life_ == Life::Leaving) return;
    life_ = Life::Leaving;
    announce(NodeEvent::ExitBegun);
    forEachChild([](Node& child) { child.beginExit(); });
}

void Node::exit() {
    if (life_ == Life::Outside) return;
    // Does nothing after leave(), but no node gets Exit without ExitBegun before it.
    beginExit();
    life_ = Life::Outside;
    announce(NodeEvent::Exit);
    forEachChild([](Node& child) { child.exit(); });
}

void Node::leave() {
    beginExit();
    exit();
}

void Node::cleanUp() {
    if (cleanedUp_) return;
    cleanedUp_ = true;
    announce(NodeEvent::Cleanup);
    forEachChild([](Node& child) { child.cleanUp(); });
    // Comes last: the handlers of onEvent() are tied to this scope and must still hear of Cleanup.
    scope_.end();
}

void Node::onEvent(std::function<void(NodeEvent)> handler) {
    extras().events.connect(scope_, std::move(handler));
}

// --- Over time

template <class Question>
std::shared_ptr<Activity> Node::findActivity(Question question) const {
    if (!extras_) return nullptr;
    // The list holds weak pointers, so an activity that is gone or over is passed by.
    for (const auto& kept : extras_->activities)
        if (const auto activity = kept.lock(); activity && !activity->isOver() && question(*activity))
            return activity;
    return nullptr;
}

TimerId Node::keep(const std::shared_ptr<Activity>& activity) {
    auto& activities = extras().activities;
    // Clears out what has expired, or a node that starts many actions would gather dead entries.
    std::erase_if(activities, [](const auto& old) { return old.expired(); });
    activities.push_back(activity);
    return activity->id();
}

void Node::run(const Action& action, int tag) {
    // An action replaces the running one with the same tag; those with noTag run side by side.
    stop(tag);
    keep(engine().activities().act(*this, action, tag));
}

bool Node::isActing(int tag) const {
    return tag != noTag && findActivity([tag](const Activity& activity) { return activity.tag() == tag; });
}

void Node::stop(int tag) {
    if (tag == noTag) return;
    if (const auto acting = findActivity([tag](const Activity& activity) { return activity.tag() == tag; }))
        acting->end();
}

void Node::stopActions() {
    // Actions have the id 0, timers another one; that is why cancel() ignores 0. The search starts
    // anew after each end(), which may change the list, and it finishes only because an ended
    // activity is over.
    const auto isAction = [](const Activity& activity) { return activity.id() == 0; };
    while (const auto activity = findActivity(isAction)) activity->end();
}

void Node::stopAll() {
    while (const auto activity = findActivity([](const Activity&) { return true; })) activity->end();
}

TimerId Node::every(float seconds, std::function<void()> tick, int times) {
    return keep(engine().activities().every(scope_, this, seconds, std::move(tick), times));
}

TimerId Node::after(float seconds, std::function<void()> call) {
    return keep(engine().activities().after(scope_, this, seconds, std::move(call)));
}

void Node::cancel(TimerId timer) {
    if (timer == 0) return;
    if (const auto found = findActivity([timer](const Activity& activity) { return activity.id() == timer; }))
        found->end();
}

void Node::pause() { paused_ = true; }
void Node::resume() { paused_ = false; }

void Node::pauseAll() {
    pause();
    // Reaches the children of this moment; one added later isn't paused.
    for (const auto& child : children_) child->pauseAll();
}

void Node::resumeAll() {
    resume();
    for (const auto& child : children_) child->resumeAll();
}

// --- Where it stands

void Node::setPosition(Vec2 position) { position_ = position; }
void Node::setAnchor(Vec2 anchor) { anchor_ = anchor; }

void Node::align(Vec2 anchor, Vec2 position) {
    setAnchor(anchor);
    setPosition(position);
}

void Node::setScale(Vec2 scale) { scale_ = scale; }
// Measures the unscaled size, so it can be called again: 250 points into 100 give a scale of 0.4,
// and a narrower node returns to 1.
void Node::shrinkTo(float width) { setScale(size().width > width ? width / size().width : 1); }
void Node::setRotation(float degrees) { rotation_ = degrees; }
void Node::setSize(Size size) { size_ = size; }

Transform Node::toParent() const {
    Transform transform{scale_.x, 0, 0, scale_.y, 0, 0};
    if (rotation_ != 0) {
        const float angle = rotation_ * std::numbers::pi_v<float> / 180;
        const float cosine = std::cos(angle), sine = std::sin(angle);
        transform = {cosine * scale_.x, -sine * scale_.x, sine * scale_.y, cosine * scale_.y, 0, 0};
    }
    // The position is where the anchor lands. A box of 100 by 50 anchored at its centre and placed
    // at (200, 100) has its corner at (150, 75). The offsets in the transform must still be 0
    // here.
    const Vec2 corner = position_ - transform(size_.at(anchor_));
    transform.x = corner.x;
    transform.y = corner.y;
    return transform;
}

Transform Node::toScreen() const {
    Transform transform = toParent();
    // Each parent multiplies from the left, so the node's own transform is applied first.
    for (const Node* node = parent_; node; node = node->parent_) transform = node->toParent() * transform;
    return transform;
}

Vec2 Node::screenPosition() const { return parent_ ? parent_->toScreen(position_) : Vec2{}; }

Rect Node::box() const { return toParent().box({0, 0, size_.width, size_.height}); }

Rect Node::boxWithChildren() const { return boxOfTree(toParent()); }

Rect Node::boxOfTree(const Transform& toSpace) const {
    Rect box = toSpace.box({0, 0, size_.width, size_.height});
    for (const auto& child : children_)
        if (child->visible_) box = box.unionWith(child->boxOfTree(toSpace * child->toParent()));
    return box;
}

Size Node::layoutSize() const {
    if (extras_ && extras_->layoutSize) return *extras_->layoutSize;
    // A mirrored node has a negative scale but still takes up a positive size.
    return {size_.width * std::abs(scale_.x), size_.height * std::abs(scale_.y)};
}

void Node::setLayoutSize(Size size) { extras().layoutSize = size; }

// --- Touch

void Node::onTouches(TouchesHandler handler) {
    extras().touchHandlers.push_back(std::make_shared<TouchesHandler>(std::move(handler)));
}

void Node::onTouch(TouchHandler handler) {
    onTouches([handler = std::move(handler)](const Touch& touch, const auto&) { return handler(touch); });
}

void Node::onTap(std::function<void()> tapped, float tolerance) {
    // Each call has its own detector, whose state lives in the handler; hence the mutable lambda.
    onTouch([tapped = std::move(tapped), detector = TapDetector(tolerance)](const Touch& touch) mutable {
        if (detector.feed(touch)) tapped();
        return TouchAnswer::Claim;
    });
}

void Node::setTouchable(bool touchable) { extras().touchable = touchable; }

bool Node::isTouchable() const { return extras_ && extras_->touchable && !extras_->touchHandlers.empty(); }

void Node::setSwallows(bool swallows) { extras().swallowsTouches = swallows; }
void Node::setLooksFirst(bool first) { extras().looksFirst = first; }
void Node::setHitTest(std::function<bool(Vec2 own)> test) { extras().hitTest = std::move(test); }

void Node::setHitArea(Rect area) {
    setHitTest([area](Vec2 own) { return area.contains(own); });
}

void Node::setHitAreaWithChildren() {
    // Measured anew at each test, so children that move or appear count at once.
    setHitTest([this](Vec2 own) { return boxOfTree({}).contains(own); });
}

bool Node::isHit(const Transform& place, Vec2 screen) const {
    // Such a transform has no inverse, for example at scale 0.
    if (place.a * place.d == place.b * place.c) return false;  // squeezed to nothing
    const Vec2 own = place.inverse()(screen);
    if (extras_ && extras_->hitTest) return extras_->hitTest(own);
    return Rect{0, 0, size_.width, size_.height}.contains(own);
}

// --- How it looks

void Node::setVisible(bool visible) { visible_ = visible; }

bool Node::isShown() const {
    const Node* node = this;
    while (node && node->visible_) node = node->parent_;
    // Null means that the walk passed the root without meeting a hidden node.
    return !node;
}

void Node::setOpacity(float opacity) { opacity_ = std::clamp(opacity, 0.0f, 255.0f); }
void Node::setTint(Color tint) { tint_ = tint; }

void Node::setCascade(bool opacity, bool tint) {
    cascadesOpacity_ = opacity;
    cascadesTint_ = tint;
}

void Node::drawTree(Canvas& canvas, const Transform& parent, Look inherited) {
    if (!visible_) return;
    sortChildren();
    const Transform place = parent * toParent();
    // Half in half: 128 inside 128 gives an opacity of about 64.
    const Look own{multiply(inherited.tint, tint_), inherited.opacity * opacity_ / 255};
    // Without a cascade the children get what this node inherited, not its own look.
    const Look passedOn{cascadesTint_ ? own.tint : inherited.tint,
                        cascadesOpacity_ ? own.opacity : inherited.opacity};
    // Needed again after children were drawn, as each of them moves the canvas to its own place.
    const auto placeOwn = [&] { canvas.place(place, own.tint, own.opacity); };

    placeOwn();
    const Rect* clip = this->clip();
    if (clip) canvas.pushClip(*clip);
    beforeDrawing(canvas);

    auto child = children_.begin();
    // Children of negative order lie behind the node's own drawing, which is why the list is
    // sorted first.
    for (; child != children_.end() && (*child)->order_ < 0; ++child)
        (*child)->drawTree(canvas, place, passedOn);
    if (child != children_.begin()) placeOwn();
    // Opacity 0 skips just this node's drawing; children may still show when it doesn't cascade.
    if (own.opacity > 0) draw(canvas);
    for (; child != children_.end(); ++child) (*child)->drawTree(canvas, place, passedOn);

    if (!children_.empty()) placeOwn();
    afterDrawing(canvas);
    if (clip) canvas.popClip();
}
