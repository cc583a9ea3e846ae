#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>

/// A box on a screen from which objects are dragged into other boxes. Its object is drawn at its centre, and
/// is its sibling in the node tree.
class QVDragItem {
public:
    explicit QVDragItem(Node& box, int group = -1, int zorder = 1)
        : box_(box), group_(group), zorder_(zorder) {}

    Node* getDragBox() const { return box_.get(); }
    Node* getDragObj() const { return obj_.get(); }
    int getGroup() const { return group_; }
    bool isHit(Vec2 onScreen) const;

    /// Replaces the object in the box. Null empties the box.
    void setDragObj(std::unique_ptr<Node> obj);
    std::unique_ptr<Node> takeDragObj();
    /// Forgets the object without removing it, after another box has taken it.
    void forgetDragObj() { obj_ = {}; }

    /// A factory of the box's object, for boxes that never become empty.
    using Make = std::function<std::unique_ptr<Node>()>;
    void setDragObjFun(Make make) { make_ = std::move(make); }
    const Make& getDragObjFun() const { return make_; }

    int index = 0;         ///< free for the owner's use
    Signal<bool> covered;  ///< true when an object is held over the box, false when it leaves

private:
    Weak<Node> box_, obj_;
    Make make_;
    int group_, zorder_;
};
