/*
 * Carries an object from one box to another under the finger, one drag at a time. A touch runs
 * from pickUp through move, which lifts the object out on the first real movement, to drop, which
 * ends in dropInto or giveBack. The shared state is from_, the source box, and carried_, a weak
 * pointer to its object; from_ is set exactly while a drag is on. The owner's handler is called
 * between these steps and may end the drag or change the boxes, so the code works on copies and
 * checks the state again after asking.
 */
#include "ui/lists/QVDrag.h"

#include "engine/Engine.h"
#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <utility>

static constexpr int aboveAllOthers = 1000;
// On the scale on which takeCarried restores 255.
static constexpr float faint = 150;

QVDrag::QVDrag(DragOptions options) : options_(options) {
    setSize(engine().screen());
    onTouch([this](const Touch& touch) { return onTouchHandler(touch); });
}

// --- The boxes

QVDragItem& QVDrag::addDragItem(Node& box, std::unique_ptr<Node> obj, int group, int zorder) {
    items_.push_back(std::make_shared<QVDragItem>(box, group, zorder));
    QVDragItem& item = *items_.back();
    if (obj) item.setDragObj(std::move(obj));
    return item;
}

void QVDrag::removeDragItem(const QVDragItem& item) {
    if (from_.get() == &item) giveBack();
    std::erase_if(items_, [&](const Item& each) { return each.get() == &item; });
}

void QVDrag::removeDragAll() {
    giveBack();
    // The objects are siblings of their boxes and not children of this node, so removeChildren
    // would not reach them. giveBack comes first so that a carried object is removed with its
    // box's others.
    for (const Item& item : std::exchange(items_, {})) item->setDragObj(nullptr);
    hinders_.clear();
    removeChildren();
}

QVDragItem* QVDrag::find(const Node& box) const {
    const auto found = std::find_if(items_.begin(), items_.end(),
                                    [&](const Item& item) { return item->getDragBox() == &box; });
    return found != items_.end() ? found->get() : nullptr;
}

bool QVDrag::isHindered(Vec2 point) const {
    return std::any_of(hinders_.begin(), hinders_.end(),
                       [point](const Weak<Node>& node) { return node && node->isHit(point); });
}

// Each rectangle is tested in its own node's coordinates, because the content moves against the
// view.
bool QVDrag::handlerScrollView(const ScrollView& view, Vec2 onScreen) {
    const Size content = view.content().size();
    return Rect{0, 0, content.width, content.height}.contains(view.content().fromScreen(onScreen)) &&
           !view.view().contains(view.fromScreen(onScreen));
}

// --- A touch

TouchAnswer QVDrag::onTouchHandler(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began: {
            if (isDragging() || isHindered(touch.point)) return TouchAnswer::Look;
            // pickUp asks the owner, who may add or remove boxes; the copy keeps the loop and its
            // items valid.
            const auto items = items_;
            // Stops at the first box that is picked up. If the owner refuses one, the next box
            // under the finger is tried.
            const bool isPicked = std::any_of(items.begin(), items.end(), [&](const Item& item) {
                return item->getDragObj() && item->isHit(touch.point) && pickUp(item, touch.point);
            });
            return isPicked ? TouchAnswer::Claim : TouchAnswer::Look;
        }
        case TouchPhase::Moved:
            move(touch);
            break;
        // A tap passes through drop as well, since pickUp has already begun a drag that has to be
        // closed.
        case TouchPhase::Ended:
            if (from_ && isTap_)
                tell({.name = EVENT_DRAG::eDragOnClicked,
                      .dragItem = *from_,
                      .dragObj = carried_.get(),
                      .pos = touch.point});
            drop(touch.point);
            break;
        case TouchPhase::Cancelled:
            giveBack();
            break;
    }
    return TouchAnswer::Claim;
}

bool QVDrag::pickUp(const Item& item, Vec2 point, bool longpress) {
    if (!tell({.name = EVENT_DRAG::eDragUpBefore, .dragItem = *item, .pos = point})) return false;
    // Read only after the owner has agreed, because the handler may have replaced or removed the
    // object.
    Node* obj = item->getDragObj();
    if (!obj) return false;
    from_ = item;
    carried_ = obj;
    // With the finger at x 110 and the object at 100 the grip is 10, so move puts the object at
    // 140 when the finger is at 150. Without it the object would jump to the finger.
    grip_ = fromScreen(point) - fromScreen(obj->screenPosition());
    isLifted_ = false;
    isTap_ = true;
    tell({.name = EVENT_DRAG::eDragUpAfter, .dragItem = *item, .pos = point, .longpress = longpress});
    return true;
}

bool QVDrag::move(const Touch& touch) {
    // With the default distance of 0 no length is smaller, so the first Moved already ends the
    // tap.
    isTap_ = length(touch.point - touch.start) < options_.touchOffsetDis;
    if (isTap_ || !from_) return !isTap_;
    if (!isLifted_) lift(touch.point);
    // lift tells the owner, who may have ended the drag there.
    if (!from_ || !carried_) return true;
    carried_->setPosition(fromScreen(touch.point) - grip_);
    // Keeps the source box alive for the event, even if the handler removes it.
    const Item from = from_;
    tell({.name = EVENT_DRAG::eDragMove, .dragItem = *from, .dragObj = carried_.get(), .pos = touch.point});
    return true;
}

/// Out of its box and under the finger.
void QVDrag::lift(Vec2 point) {
    const Item from = from_;
    tell({.name = EVENT_DRAG::eDragMoveBefore, .dragItem = *from, .pos = point});
    // Goes on only if the same drag is still running after the handler's turn.
    if (from_ != from || !carried_) return;
    isLifted_ = true;
    auto obj = carried_->detach();
    if (!obj) return;
    if (options_.isCleanWhenObjRemove) obj->stopAll();
    add(std::move(obj), aboveAllOthers);
    if (!options_.bISOModel) return;
    carried_->setOpacity(faint);
    if (!from->getDragObjFun()) return;
    // The box has to forget the carried object first, or setDragObj would remove it from under the
    // finger when it puts the factory's new one in place.
    from->forgetDragObj();
    from->setDragObj(from->getDragObjFun()());
}

// --- The end of a drag

std::unique_ptr<Node> QVDrag::takeCarried(QVDragItem& from) {
    // Leaves the source box empty in either case. Without a factory the box still points to the
    // carried object and only forgets it; otherwise it holds a substitute, which is removed. Works
    // for an object that was never lifted, too.
    auto obj = carried_ ? carried_->detach() : nullptr;
    if (from.getDragObj() == obj.get())
        from.forgetDragObj();
    else
        from.setDragObj(nullptr);  // one that stood for it
    carried_ = {};
    if (obj && options_.bISOModel) obj->setOpacity(255);
    return obj;
}

void QVDrag::giveBack() {
    // Clearing from_ first makes a second call, or one without a drag, do nothing.
    const Item from = std::exchange(from_, nullptr);
    if (from) from->setDragObj(takeCarried(*from));
}

// Asks for each box under the finger until one is allowed and takes the object. A release over the
// source box, or over none, is told once without a tagItem. Whatever has not been dropped goes
// back.
void QVDrag::drop(Vec2 point) {
    if (!from_) return;
    bool isOverBox = false;
    if (!from_->isHit(point)) {
        const auto items = items_;
        for (const Item& item : items) {
            if (!item->isHit(point)) continue;
            isOverBox = true;
            const bool isAllowed = tell({.name = EVENT_DRAG::eDragDownBefore,
                                         .dragItem = *from_,
                                         .tagItem = item.get(),
                                         .dragObj = carried_.get(),
                                         .pos = point});
            if (!from_) return;  // who was asked has ended the drag
            if (isAllowed && dropInto(*item, point)) return;
        }
    }
    if (!isOverBox)
        tell({.name = EVENT_DRAG::eDragDownBefore,
              .dragItem = *from_,
              .dragObj = carried_.get(),
              .pos = point});
    giveBack();
}

bool QVDrag::dropInto(QVDragItem& target, Vec2 point) {
    // Refused before anything has changed, so drop can still try another box or give the object
    // back.
    if (target.getDragObj() && !options_.bExchangeModel) return false;
    const Item from = std::exchange(from_, nullptr);
    // Both objects are taken out before either is placed, because setDragObj removes what a box
    // still holds.
    auto obj = takeCarried(*from), other = target.takeDragObj();
    if (options_.bISOModel) {
        // A copy, as the next line overwrites the target's factory. The factories travel with
        // their objects; if the target was empty, the source keeps its own.
        const auto make = target.getDragObjFun();
        target.setDragObjFun(from->getDragObjFun());
        if (other) from->setDragObjFun(make);
    }
    // Noted for the event, since obj is null once it has been moved.
    Node* const dropped = obj.get();
    target.setDragObj(std::move(obj));
    from->setDragObj(std::move(other));
    tell({.name = EVENT_DRAG::eDragDownAfter,
          .dragItem = *from,
          .tagItem = &target,
          .dragObj = dropped,
          .pos = point});
    return true;
}
