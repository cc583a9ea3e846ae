#pragma once

#include "ui/screens/BaseView.h"

#include <memory>
#include <vector>

/// Which open views cover which. Views of one type lie in one group, where the newest covers the older ones;
/// what is opened over a larger view lies in a smaller group inside the larger one's.
class ViewGroup {
public:
    explicit ViewGroup(int type = BaseView::FULL_VIEW) : type_(type) {}

    /// Adds a view and hides what it covers. Call it on the outermost group.
    void open(BaseView& view);
    /// Shows what the view has covered. Does nothing for a view that is in no group.
    void close(const BaseView& view);
    /// Whether the group itself holds a view, not counting its nested groups.
    bool haveView() const;

private:
    struct Member {
        Weak<BaseView> view;
        bool wasVisible = true;
        std::unique_ptr<ViewGroup> group;  ///< set instead of `view` for a nested group
    };

    ViewGroup& groupFor(int type);
    ViewGroup* take(const BaseView& view);
    void hideAll();
    void showNewest();
    static void show(Member& member);

    int type_;
    std::vector<Member> members_;  ///< the newest last
};
