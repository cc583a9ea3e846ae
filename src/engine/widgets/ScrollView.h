#pragma once

#include "base/Signal.h"
#include "engine/layout/LayoutHost.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>
#include <vector>

enum class ScrollDirection { Vertical, Horizontal, Both };

struct ScrollViewOptions {
    Size size;  ///< of what is seen
    ScrollDirection direction = ScrollDirection::Vertical;
    bool bounce = true;  ///< the content can be dragged past its ends and comes back
};

/// A window on a content that is larger. The content follows the finger, glides on after a quick release and
/// rests with its top or left end in sight. It never keeps a touch from the nodes below.
class ScrollView : public Node, public LayoutHost {
public:
    explicit ScrollView(const ScrollViewOptions& options);

    /// What scrolls. Its size tells how far; without one the box around its children does.
    Node& content() const { return *content_; }

    const Rect& view() const { return view_; }
    void setView(const Rect& view);
    void setDirection(ScrollDirection direction) { direction_ = direction; }

    /// Of the content in the view: (0, 0) shows its bottom left corner there. Code may go beyond the ends.
    Vec2 offset() const;
    void setOffset(Vec2 offset);
    void scrollTo(Vec2 offset, float seconds, std::function<void()> done = {});
    void scrollBy(Vec2 way, float seconds, std::function<void()> done = {});
    void scrollToTop();
    bool isScrolling() const;

    bool isAtTop() const;
    bool isAtBottom() const;
    bool isAtLeft() const;
    bool isAtRight() const;

    Signal<const Touch&> began;  ///< a finger came down
    Signal<> moved;              ///< the offset changed, whatever changed it
    Signal<const Touch&> ended;  ///< the finger left; the offset is still where it left it
    Signal<> settled;            ///< the content came to rest
    Signal<> bottomReached;

    /// Hears every touch before the view does and may refuse its beginning.
    void setGuard(std::function<bool(const Touch&)> guard) { guard_ = std::move(guard); }
    /// For controls that are dragged themselves: the scroll views around the node let go of the finger.
    static void keepFinger(const Node& control, ScrollDirection axis = ScrollDirection::Both);

protected:
    void takeParts(std::vector<std::unique_ptr<Node>> parts) override;
    const Rect* clip() const override { return &view_; }
    void onNodeEvent(NodeEvent event) override;
    /// For content that grows or shrinks: a drag or glide goes on from where this leads.
    void shift(Vec2 way);
    Vec2 withinEnds(Vec2 offset) const;
    /// Whether the content stands there, but for a rounding.
    bool isAt(Vec2 offset) const;
    /// Whether the present or last touch has gone so far that it is no tap on the content.
    bool isDrag() const { return taken_; }

private:
    struct Sample {
        double time;
        Vec2 point;
    };
    struct Ends {
        Vec2 low, high;
    };

    TouchAnswer touched(const Touch& touch);
    void begin(const Touch& touch);
    TouchAnswer follow(const Touch& touch);
    void finish(const Touch& touch);
    void letGo();
    void settle(Vec2 speed);
    void note(const Touch& touch);
    void play(float seconds, std::function<Vec2(float share)> offsetAt, std::function<void()> done);

    /// Between these offsets the content rests.
    Ends ends() const;
    Vec2 held(Vec2 offset) const { return bounces_ ? offset : withinEnds(offset); }
    void moveTo(Vec2 offset);
    Vec2 alongAxis(Vec2 way) const;
    Vec2 speed();
    void forgetOldSamples();

    Node* content_;
    Rect view_;
    ScrollDirection direction_;
    bool bounces_;
    std::function<bool(const Touch&)> guard_;

    int finger_ = -1;  ///< of several the last one counts
    bool dragging_ = false;
    bool taken_ = false;        ///< from the content, which gets no tap any more
    bool interrupted_ = false;  ///< the finger stopped the content on its way
    Vec2 grip_;                 ///< the offset to which the finger's way is added
    Vec2 shifted_;              ///< by code, since the drag or the motion began
    std::vector<Sample> samples_;
};
