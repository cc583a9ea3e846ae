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
    virtual void onOpened() {}  ///< made or shown again
    /// A call has found it open: with these arguments, which it would have got.
    virtual void onOpenedAgain(const ViewArguments&) {}
    virtual void onRemove() {}    ///< before it goes
    virtual void showEffect() {}  ///< a hidden one is shown again

    Type getViewType() const { return type_; }
    /// Closes a view of the typed stack.
    void closeView();

protected:
    void registerViewType(Type type) { type_ = type; }
    /// True when the view closes itself in another way.
    virtual bool onCloseView() { return false; }
    virtual void onEnter() { tellEntered(); }
    virtual void onExit() { tellExited(); }
    void onNodeEvent(NodeEvent event) override;

private:
    Type type_ = UNKOWN_TYPE_VIEW;
};
