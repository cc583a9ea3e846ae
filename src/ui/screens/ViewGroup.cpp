#include "ui/screens/ViewGroup.h"

#include <algorithm>

void ViewGroup::open(BaseView& view) {
    take(view);  // one that is opened again leaves its old place, or it would be hidden with its group
    ViewGroup& group = groupFor(view.getViewType());
    group.hideAll();
    group.members_.push_back({.view = view, .wasVisible = view.isVisible() || view.getBolOnScaleShow()});
}

void ViewGroup::close(const BaseView& view) {
    if (ViewGroup* group = take(view)) group->showNewest();
}

bool ViewGroup::haveView() const {
    return std::any_of(members_.begin(), members_.end(), [](const Member& member) { return !member.group; });
}

/// The group of that type that lies on top, made when another type does.
ViewGroup& ViewGroup::groupFor(int type) {
    if (type_ == type) return *this;
    if (members_.empty() || !members_.back().group)
        members_.push_back({.group = std::make_unique<ViewGroup>(type_ - 1)});
    return members_.back().group->groupFor(type);
}

/// Gives the group in which the view was, unless that is empty now and has gone, too.
ViewGroup* ViewGroup::take(const BaseView& view) {
    for (auto member = members_.begin(); member != members_.end(); ++member) {
        if (member->view.get() == &view) {
            members_.erase(member);
            return this;
        }
        if (!member->group) continue;
        ViewGroup* found = member->group->take(view);
        if (!member->group->members_.empty()) {
            if (found) return found;
            continue;
        }
        members_.erase(member);
        return nullptr;
    }
    return nullptr;
}

void ViewGroup::hideAll() {
    for (Member& member : members_) {
        if (member.group) member.group->hideAll();
        if (member.view) member.view->setVisible(false);
    }
}

void ViewGroup::showNewest() {
    if (members_.empty()) return;
    show(members_.back());
    if (!members_.back().group) return;
    const auto newestView =
        std::find_if(members_.rbegin(), members_.rend(), [](const Member& member) { return !member.group; });
    if (newestView != members_.rend()) show(*newestView);
}

void ViewGroup::show(Member& member) {
    if (member.group) member.group->showNewest();
    if (member.view) member.view->setVisible(member.wasVisible);
}
