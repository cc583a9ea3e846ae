#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>

/// A box on a screen from which things are dragged into others. What it holds stands in its middle, beside it
/// in the tree.
class QVDragItem {
public:
    explicit QVDragItem(Node& box, int group = -1, int zorder = 1)
        : box_(box), group_(group), zorder_(zorder) {}

    Node* getDragBox() const { return box_.get(); }
    Node* getDragObj() const { return obj_.get(); }
    int getGroup() const { return group_; }
    bool isHit(Vec2 onScreen) const;

    /// In place of what it held. Nothing empties the box.
    void setDragObj(std::unique_ptr<Node> obj);
    std::unique_ptr<Node> takeDragObj();
    /// Somebody else has it now.
    void forgetDragObj() { obj_ = {}; }

    /// Makes more of what the box holds, for boxes that don't become empty.
    using Make = std::function<std::unique_ptr<Node>()>;
    void setDragObjFun(Make make) { make_ = std::move(make); }
    const Make& getDragObjFun() const { return make_; }

    int index = 0;         ///< for the owner
    Signal<bool> covered;  ///< something is held over the box, or not any more

private:
    Weak<Node> box_, obj_;
    Make make_;
    int group_, zorder_;
};
