#pragma once

#include "ui/screens/ViewNode.h"

class ViewArguments;

/// A view that a scene opens: `openView` keeps one of each kind, `openViewEx` stacks them. The larger ones
/// hide what they cover.
class BaseView : public ViewNode {
public:
    enum Type {
        UNKOWN_TYPE_VIEW = -1,  ///< hides nothing and is never hidden
        SMALL_VIEW = 1,
        MID_EXT_VIEW = 2,
        MID_VIEW = 3,
        LARGE_VIEW = 4,
        FULL_VIEW = 5,  ///< hides the scene's background, too
    };

    /// Builds the view; runs once, right after the constructor. An error in it is logged, and the view opens
    /// with what it has.
    virtual void init() {}
    virtual void onOpened() {}  ///< called when the view is created or shown again
    /// Called when `openView` finds the view already open, with the arguments of that call.
    virtual void onOpenedAgain(const ViewArguments&) {}
    /// Whether the view serves everybody who opens it, wherever it lies. Any other is made anew, on top, when
    /// another screen covers it.
    virtual bool isShared() const { return false; }
    virtual void onRemove() {}    ///< called before the view is removed
    virtual void showEffect() {}  ///< called when a hidden view is shown again

    Type getViewType() const { return type_; }
    /// Closes a view of the typed stack.
    void closeView();

protected:
    void registerViewType(Type type) { type_ = type; }
    /// An override returns true if it closes the view in its own way.
    virtual bool onCloseView() { return false; }
    virtual void onEnter() { tellEntered(); }
    virtual void onExit() { tellExited(); }
    void onNodeEvent(NodeEvent event) override;
    bool covers() const override { return isVisible() && type_ != UNKOWN_TYPE_VIEW; }

private:
    Type type_ = UNKOWN_TYPE_VIEW;
};
