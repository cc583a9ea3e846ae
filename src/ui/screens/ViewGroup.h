#pragma once

#include "ui/screens/BaseView.h"

#include <memory>
#include <vector>

/// Which open views cover which. Views of one type lie in one group, where the newest covers the older ones;
/// what is opened over a larger view lies in a smaller group inside the larger one's.
class ViewGroup {
public:
    explicit ViewGroup(int type = BaseView::FULL_VIEW) : type_(type) {}

    /// For the outermost group: hides what the view covers.
    void open(BaseView& view);
    /// Shows what the view has covered. Does nothing for a view that is in no group.
    void close(const BaseView& view);
    /// A view of the group itself, not of a smaller one inside.
    bool haveView() const;

private:
    struct Member {
        Weak<BaseView> view;
        bool wasVisible = true;
        std::unique_ptr<ViewGroup> group;  ///< in the place of a view
    };

    ViewGroup& groupFor(int type);
    ViewGroup* take(const BaseView& view);
    void hideAll();
    void showNewest();
    static void show(Member& member);

    int type_;
    std::vector<Member> members_;  ///< the newest last
};
