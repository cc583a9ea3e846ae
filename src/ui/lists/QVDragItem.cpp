/*
 * Holds at most one object for a box, through weak pointers, as the node tree owns both.
 */
#include "ui/lists/QVDragItem.h"

bool QVDragItem::isHit(Vec2 onScreen) const {
    if (!box_) return false;
    if (box_->size() != Size{}) return box_->isHit(onScreen);
    // A box without a size of its own is hit by its layout size.
    const Size size = box_->layoutSize();
    return Rect{0, 0, size.width, size.height}.contains(box_->fromScreen(onScreen));
}

void QVDragItem::setDragObj(std::unique_ptr<Node> obj) {
    if (obj_) obj_->remove();
    obj_ = obj.get();
    // Without a parent to add it to, obj is destroyed on return.
    if (!obj || !box_ || !box_->parent()) return;
    Node& placed = box_->parent()->add(std::move(obj), box_->order() + zorder_);
    // With the box's centre at 100 and the object's at 30, it moves by 70.
    placed.setPosition(placed.position() + box_->box().centre() - placed.box().centre());
}

std::unique_ptr<Node> QVDragItem::takeDragObj() {
    auto taken = obj_ ? obj_->detach() : nullptr;
    forgetDragObj();
    return taken;
}
