#pragma once

#include "ui/lists/QVDrag.h"

/// Drags heroes between a list that scrolls and the boxes of a formation. A hero leaves the list when the
/// finger goes upwards or rests on it; any other way scrolls the list.
class QVDragForFormation : public QVDrag {
public:
    enum DRAG_GROUP {
        LIST_HERO,
        FMT_BOX,      ///< its signal `covered` reports a hero held over it
        RECYCLE_BOX,  ///< takes heroes out of the formation
    };

    using QVDrag::QVDrag;

    /// Emits true while the list must not scroll, and false afterwards: `list.setTouchable(!on)`.
    Signal<bool> swallowsTouch;

private:
    TouchAnswer onTouchHandler(const Touch& touch) override;
    void begin(const Touch& touch);
    void decide(Vec2 point, bool isStart);
    void take(Vec2 point, bool longpress = false);
    void showCovered(Vec2 point, bool isOver);
    void reset();

    Item asked_;  ///< the box under the finger, while the touch may still become a drag
    Vec2 reference_;
    TimerId hold_ = 0;
    bool isClick_ = false;
};

inline std::unique_ptr<QVDragForFormation> createDrag4Fmt(DragOptions options = {}) {
    return std::make_unique<QVDragForFormation>(options);
}
