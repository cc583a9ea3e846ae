#pragma once

#include "ui/lists/QVDragItem.h"

#include <functional>
#include <memory>
#include <vector>

class ScrollView;

struct DragOptions {
    bool bISOModel = false;            ///< what is dragged is faint, and its box shows another one
    bool bExchangeModel = false;       ///< a full box gives what it holds in exchange
    float touchOffsetDis = 0;          ///< from here on it is no tap
    bool isCleanWhenObjRemove = true;  ///< what is taken out of its place stops acting
};

enum class EVENT_DRAG {
    eDragUpBefore,    ///< may it be picked up?
    eDragUpAfter,     ///< it was
    eDragMoveBefore,  ///< it leaves its box
    eDragMove,
    eDragDownBefore,  ///< may it go into `tagItem`? Without one it goes back, whatever the answer is
    eDragDownAfter,
    eDragOnClicked,  ///< it was only tapped
};

struct DragEvent {
    EVENT_DRAG name;
    QVDragItem& dragItem;           ///< where it comes from
    QVDragItem* tagItem = nullptr;  ///< where it goes
    Node* dragObj = nullptr;
    Vec2 pos;                ///< of the finger, on the screen
    bool longpress = false;  ///< it was held until it came
};

/// Lies over a screen and lets the player drag things from box to box. The owner decides what goes where:
///
///     auto& area = make<QVDrag>(DragOptions{.bExchangeModel = true});
///     area.addDragItem(box, createIcon(…));
///     area.registStateChange([this](const DragEvent& event) { return allows(event); });
class QVDrag : public Node {
public:
    explicit QVDrag(DragOptions options = {});

    /// Without it nothing can be picked up.
    using StateChange = std::function<bool(const DragEvent& event)>;
    void registStateChange(StateChange change) { change_ = std::move(change); }

    /// Boxes are asked in the order in which they came.
    QVDragItem& addDragItem(Node& box, std::unique_ptr<Node> obj = {}, int group = -1, int zorder = 1);
    /// What is being dragged from it goes back first.
    void removeDragItem(const QVDragItem& item);
    void removeDragAll();
    QVDragItem* find(const Node& box) const;
    /// No drag begins on this node.
    void addHinder(Node& node) { hinders_.push_back(node); }

    void setISOModel(bool on) { options_.bISOModel = on; }
    void setExchangeModel(bool on) { options_.bExchangeModel = on; }

    /// A point on content that is scrolled out of sight: a reason to refuse.
    static bool handlerScrollView(const ScrollView& view, Vec2 onScreen);

protected:
    using Item = std::shared_ptr<QVDragItem>;

    virtual TouchAnswer onTouchHandler(const Touch& touch);
    bool isHindered(Vec2 point) const;
    const std::vector<Item>& items() const { return items_; }

    bool pickUp(const Item& item, Vec2 point, bool longpress = false);
    /// Tells whether the finger has gone so far that it is no tap.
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
    Vec2 grip_;  ///< from the thing to the finger
    bool isLifted_ = false;
    bool isTap_ = false;
};

inline std::unique_ptr<QVDrag> createDrag(DragOptions options = {}) {
    return std::make_unique<QVDrag>(options);
}
