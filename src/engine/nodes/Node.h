#pragma once

#include "base/Scope.h"
#include "engine/Geometry.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Touch.h"

#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <new>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Activity;
class Canvas;

/// Every node hears these in this order, and each of them before its children do. `Cleanup` comes once,
/// before the end of the node, whatever happens.
enum class NodeEvent { Enter, EnterFinished, ExitBegun, Exit, Cleanup };

using TimerId = std::uint64_t;

/// A place on the screen that may show something, hold others, act over time and be touched.
///
/// A parent owns its children. A node that is removed or deleted cleans up at once, but its memory lives
/// until the frame ends, so it may end in its own callback. Who keeps a node across frames keeps a
/// `Weak<Node>`.
class Node {
public:
    static constexpr int forever = std::numeric_limits<int>::max();
    static constexpr int noTag = 0;

    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    /// Every way to end a node leads through here: it still is what it was when it hears `Cleanup`.
    static void operator delete(Node* node, std::destroying_delete_t);

    // --- The tree
    /// Children are drawn by order, then as they came; those below 0 lie under the node's own picture.
    template <class T>
    T& add(std::unique_ptr<T> child, int order = 0) {
        T* added = child.get();
        adopt(std::move(child), order);
        return *added;
    }
    /// Makes a child in place: `panel.make<Sprite>("frame.png")`.
    template <class T, class... Arguments>
    T& make(Arguments&&... arguments) {
        return add(std::make_unique<T>(std::forward<Arguments>(arguments)...));
    }
    /// Cleans up and goes at the end of the frame. Does nothing to a node that is already going or has no
    /// parent.
    void remove();
    void removeChildren();
    /// Leaves the tree alive, with actions, timers and bindings: for a change of parent, or to come back.
    /// Nothing when `remove` would do nothing.
    std::unique_ptr<Node> detach();

    Node* parent() const { return parent_; }
    const std::vector<std::unique_ptr<Node>>& children() const { return children_; }
    /// The last child that was given this name or tag, or nothing. Direct children only.
    Node* child(std::string_view name) const;
    Node* childByTag(int tag) const;
    bool isRunning() const { return life_ != Life::Outside; }  ///< part of the current scene
    bool isInside(const Node& ancestor) const;                 ///< the ancestor itself counts

    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    int order() const { return order_; }
    void setOrder(int order);

    // --- Where it stands
    Vec2 position() const { return position_; }  ///< of the anchor, in the parent
    void setPosition(Vec2 position);
    Vec2 anchor() const { return anchor_; }  ///< as shares of the size; may lie outside 0 to 1
    void setAnchor(Vec2 anchor);
    /// `title.align(anchor::top, {480, 600})`
    void align(Vec2 anchor, Vec2 position);
    Vec2 scale() const { return scale_; }
    void setScale(Vec2 scale);
    void setScale(float scale) { setScale(Vec2{scale, scale}); }
    /// Draws it smaller if it is wider than that, and never larger than it is.
    void shrinkTo(float width);
    float rotation() const { return rotation_; }  ///< degrees, clockwise
    void setRotation(float degrees);

    Size size() const { return size_; }
    virtual void setSize(Size size);
    Rect box() const;              ///< in the parent, with scale and rotation
    Rect boxWithChildren() const;  ///< the same around everything visible inside
    /// What layouts reckon with, when it differs from the scaled size.
    Size layoutSize() const;
    void setLayoutSize(Size size);

    Transform toParent() const;
    Transform toScreen() const;
    /// A node that stands nowhere answers (0, 0) as its place on the screen.
    Vec2 screenPosition() const;
    Vec2 toScreen(Vec2 own) const { return toScreen()(own); }
    Vec2 fromScreen(Vec2 screen) const { return toScreen().inverse()(screen); }

    // --- How it looks
    bool isVisible() const { return visible_; }
    void setVisible(bool visible);
    bool isShown() const;                       ///< itself and all its parents
    float opacity() const { return opacity_; }  ///< 0 to 255, with fractions
    void setOpacity(float opacity);
    Color tint() const { return tint_; }  ///< multiplies the picture's colours
    void setTint(Color tint);
    /// Opacity and tint reach the children only when this is on.
    void setCascade(bool opacity, bool tint);

    /// What the parents add to the look of a node.
    struct Look {
        Color tint;
        float opacity = 255;
    };
    /// The node and everything in it, as it looks where a parent stands like this.
    void drawTree(Canvas& canvas, const Transform& parent, Look inherited);

    // --- Over time. Only nodes of the running scene move on; hidden ones do too.
    /// An action replaces the one that runs under its tag; those without a tag run side by side.
    void run(const Action& action, int tag = noTag);
    bool isActing(int tag) const;
    void stop(int tag);  ///< runs no end callback
    void stopActions();
    /// Ends actions, delays and repeating timers alike.
    void stopAll();
    /// Interval 0 is every frame. Fires at most once a frame.
    TimerId every(float seconds, std::function<void()> tick, int times = forever);
    TimerId after(float seconds, std::function<void()> call);
    void cancel(TimerId timer);
    void pause();  ///< its own actions and timers, not its children's
    void resume();
    bool isPaused() const { return paused_; }
    void pauseAll();  ///< the whole subtree
    void resumeAll();

    // --- Touch. A handler makes the node touchable; several are asked in turn.
    void onTouch(TouchHandler handler);
    void onTouches(TouchesHandler handler);
    void onTap(std::function<void()> tapped, float tolerance = 20);
    void setTouchable(bool touchable);
    bool isTouchable() const;
    /// A claimed touch goes no further. Read after the handler has run, so the handler may decide.
    void setSwallows(bool swallows);
    /// Sees touches on its content before the content does, even when the content swallows them.
    void setLooksFirst(bool first);
    /// In the node's own space. Default: its box.
    void setHitArea(Rect area);
    void setHitTest(std::function<bool(Vec2 own)> test);
    /// The box around the node and everything visible inside.
    void setHitAreaWithChildren();
    /// Whether this point of the screen lies in the hit area, seen or not.
    bool isHit(Vec2 screen) const { return isHit(toScreen(), screen); }

    // --- Life
    void onEvent(std::function<void(NodeEvent)> handler);
    /// For everybody who calls this node back. Ends with `Cleanup`.
    const Scope& scope() const { return scope_; }

protected:
    /// Draws the node's own picture, in its own space.
    virtual void draw(Canvas&) {}
    /// Around the children and the own picture: clips and the like.
    virtual void beforeDrawing(Canvas&) {}
    virtual void afterDrawing(Canvas&) {}
    /// All that is seen and touched of this node and its children, in its own space.
    virtual const Rect* clip() const { return nullptr; }
    virtual void onNodeEvent(NodeEvent) {}

private:
    friend class Engine;
    friend class Touches;

    struct Extras;  ///< what only few nodes have
    enum class Life : std::uint8_t { Outside, Entering, Inside, Leaving };

    void adopt(std::unique_ptr<Node> child, int order);
    std::unique_ptr<Node> release(Node& child);
    void sortChildren() const;
    /// Calls for each child that is there now and is still there when its turn comes.
    template <class Call>
    void forEachChild(Call call);

    void enter();
    void finishEntering();
    void beginExit();
    void exit();
    void leave();
    void cleanUp();
    void announce(NodeEvent event);
    static void destroy(Node* node);

    void findTouched(Vec2 screen, const Transform& parent, std::vector<Node*>& found);
    bool isHit(const Transform& place, Vec2 screen) const;
    Rect boxOfTree(const Transform& toSpace) const;
    Extras& extras();
    TimerId keep(const std::shared_ptr<Activity>& activity);
    /// One that is not over and for which the question holds.
    template <class Question>
    std::shared_ptr<Activity> findActivity(Question question) const;

    Node* parent_ = nullptr;
    mutable std::vector<std::unique_ptr<Node>> children_;
    std::string name_;
    std::unique_ptr<Extras> extras_;
    Scope scope_;
    Vec2 position_, anchor_, scale_{1, 1};
    Size size_;
    float rotation_ = 0;
    float opacity_ = 255;
    Color tint_;
    int tag_ = -1;
    int order_ = 0;
    std::uint32_t arrival_ = 0;  ///< among its siblings; keeps equal orders apart
    std::uint32_t lastArrival_ = 0;
    Life life_ = Life::Outside;
    bool visible_ = true;
    bool cascadesOpacity_ = false;
    bool cascadesTint_ = false;
    bool paused_ = false;
    bool going_ = false;
    bool cleanedUp_ = false;
    mutable bool sorted_ = true;
};
