#pragma once

#include "ui/lists/QVDragItem.h"

#include <functional>
#include <memory>
#include <vector>

class ScrollView;

struct DragOptions {
    bool bISOModel = false;            ///< drags a faint copy, while the box keeps showing its object
    bool bExchangeModel = false;       ///< dropping on a full box swaps the two objects
    float touchOffsetDis = 0;          ///< the distance from which a touch is a drag and no tap
    bool isCleanWhenObjRemove = true;  ///< stops the actions of an object that is taken from its box
};

enum class EVENT_DRAG {
    eDragUpBefore,    ///< asks whether the object may be picked up
    eDragUpAfter,     ///< the object has been picked up
    eDragMoveBefore,  ///< the object leaves its box
    eDragMove,
    eDragDownBefore,  ///< asks whether it may drop into `tagItem`; without one it returns regardless
    eDragDownAfter,
    eDragOnClicked,  ///< the object was only tapped
};

struct DragEvent {
    EVENT_DRAG name;
    QVDragItem& dragItem;           ///< the box that the object comes from
    QVDragItem* tagItem = nullptr;  ///< the box that it is dropped on
    Node* dragObj = nullptr;
    Vec2 pos;                ///< the finger's position on the screen
    bool longpress = false;  ///< the drag began with a long press
};

/// Lies over a screen and lets the player drag things from box to box. The owner decides what goes where:
///
///     auto& area = make<QVDrag>(DragOptions{.bExchangeModel = true});
///     area.addDragItem(box, createIcon(…));
///     area.registStateChange([this](const DragEvent& event) { return allows(event); });
class QVDrag : public Node {
public:
    explicit QVDrag(DragOptions options = {});

    /// The owner's handler, whose result permits or refuses a step. Without one nothing can be picked up.
    using StateChange = std::function<bool(const DragEvent& event)>;
    void registStateChange(StateChange change) { change_ = std::move(change); }

    /// Adds a box. Boxes are hit-tested in the order of adding.
    QVDragItem& addDragItem(Node& box, std::unique_ptr<Node> obj = {}, int group = -1, int zorder = 1);
    /// Removes a box. An object that is being dragged from it returns first.
    void removeDragItem(const QVDragItem& item);
    void removeDragAll();
    QVDragItem* find(const Node& box) const;
    /// No drag begins on this node.
    void addHinder(Node& node) { hinders_.push_back(node); }

    void setISOModel(bool on) { options_.bISOModel = on; }
    void setExchangeModel(bool on) { options_.bExchangeModel = on; }

    /// Whether the point is on content that is scrolled out of sight, which is a reason to refuse a drag.
    static bool handlerScrollView(const ScrollView& view, Vec2 onScreen);

protected:
    using Item = std::shared_ptr<QVDragItem>;

    virtual TouchAnswer onTouchHandler(const Touch& touch);
    bool isHindered(Vec2 point) const;
    const std::vector<Item>& items() const { return items_; }

    bool pickUp(const Item& item, Vec2 point, bool longpress = false);
    /// Follows the finger. Returns whether it has moved too far for a tap.
    bool move(const Touch& touch);
    void drop(Vec2 point);
    void giveBack();
    bool isDragging() const { return from_ != nullptr; }
    bool tell(DragEvent event) const { return change_ && change_(event); }

private:
    void lift(Vec2 point);
    std::unique_ptr<Node> takeCarried(QVDragItem& from);
    bool dropInto(QVDragItem& target, Vec2 point);

    DragOptions options_;
    StateChange change_;
    std::vector<Item> items_;
    std::vector<Weak<Node>> hinders_;

    Item from_;
    Weak<Node> carried_;
    Vec2 grip_;  ///< the offset from the dragged object to the finger
    bool isLifted_ = false;
    bool isTap_ = false;
};

inline std::unique_ptr<QVDrag> createDrag(DragOptions options = {}) {
    return std::make_unique<QVDrag>(options);
}
