#pragma once

#include "core/SceneId.h"
#include "engine/nodes/Node.h"
#include "ui/screens/ViewCache.h"
#include "ui/screens/ViewStack.h"
#include "ui/screens/Views.h"

#include <deque>

class GuideMask;

/// A scene with what the screens of all scenes share: a layer for views and the rules by which they open,
/// cover each other and close.
///
///     gSceneMgr->getScene().openView(GuildMemberCard{.guild = id});
class BaseScene : public Node {
public:
    explicit BaseScene(SceneId id);
    ~BaseScene() override;

    SceneId getSceneId() const { return id_; }
    /// The node to which views are added by default.
    Node& getUILayer();
    void setUILayer(Node& layer) { uiLayer_ = layer; }

    // --- Views with one instance of each kind
    /// Creates the view, or shows the existing one with its old arguments. One that lies under another screen
    /// makes way for a new one. Returns null if no view is registered for them.
    BaseView* openView(const ViewArguments& arguments, Node* parent = nullptr);
    template <class Arguments>
    BaseView* getView() const {
        return cache_.find(typeName<Arguments>());
    }
    /// Closes a view. Unless it is destroyed, it stays hidden for the next `openView`.
    void removeView(BaseView& view, bool destroy = true) { cache_.remove(view, destroy); }
    template <class Arguments>
    void removeView(bool destroy = true) {
        cache_.remove(typeName<Arguments>(), destroy);
    }
    void closeAllOpenView() { cache_.removeAll(); }
    /// Closes the open views, but keeps the hidden ones.
    void closeAllOpenViewEx() { cache_.removeOpened(); }
    const std::vector<Weak<BaseView>>& getViewStack() const { return cache_.opened(); }

    // --- The typed stack: a sequence of screens that may hold several of one kind
    BaseView* openViewEx(const ViewArguments& arguments, Node* parent = nullptr);
    void closeViewEx(BaseView& view) { stack_.close(view); }
    void closeAllViewEx() { stack_.closeAll(); }
    template <class Arguments>
    BaseView* getViewEx() const {
        return stack_.find(typeName<Arguments>());
    }

    /// Opens a pop-up once those queued before it have closed. It is dropped while the tutorial runs.
    void openViewSeq(const ViewArguments& arguments, Node* parent = nullptr);

    // --- The guide mask, which limits where the player may touch during the tutorial
    virtual void createGuideMask();
    void closeGuideMask();
    /// Leaves one rectangle open, given by its middle and its size.
    void setGuideRect(Vec2 centre, Size size);
    /// The mask's opening, from its bottom left corner; empty if there is no mask.
    Rect getLastGuideRect() const;

    /// While a view covers the whole screen, the scene behind it need not be drawn.
    virtual void setBackgroundVisible(bool) {}

protected:
    virtual void onEnter();
    virtual void onExit();
    virtual void onEnterForeground() {}
    virtual void onEnterBackground() {}
    void onNodeEvent(NodeEvent event) override;

private:
    struct Request {
        ViewArguments arguments;
        Weak<Node> parent;
    };
    void listenToKeys();
    void askToQuit();
    BaseView* makeView(const ViewArguments& arguments, Node* parent);
    void openFirstOfSequence();
    bool openOfSequence(const Request& request);
    void showBackground(bool visible);

    SceneId id_;
    Weak<Node> uiLayer_;
    ViewCache cache_;
    ViewStack stack_;
    std::deque<Request> sequence_;
    Weak<BaseView> shownOfSequence_;
    Weak<GuideMask> guideMask_;
    Weak<Node> quitQuestion_;
};
