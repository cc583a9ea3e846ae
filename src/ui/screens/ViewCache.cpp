/*
 * Keeps one view per kind in a map of weak references and, apart from it, a record of which are
 * open: a list in opening order and the nested groups that hide and show them. A view is added
 * first and can then be opened, hidden and opened again until it is destroyed. The background is
 * off while a full view is open.
 */
#include "ui/screens/ViewCache.h"

#include "base/Log.h"

#include <algorithm>

BaseView* ViewCache::find(std::string_view kind) const {
    const auto found = views_.find(kind);
    return found != views_.end() ? found->second.get() : nullptr;
}

void ViewCache::add(const std::string& kind, BaseView& view) {
    views_[kind] = view;
    // Many dialogs remove themselves.
    view.onEvent([this, &view](NodeEvent event) {
        // When `remove` destroys the view, it has forgotten it before this event, so `forget`
        // returns false and the view is not closed twice.
        if (event == NodeEvent::Cleanup && forget(view)) close(view);
    });
}

bool ViewCache::holds(const BaseView& view) const {
    return std::any_of(views_.begin(), views_.end(),
                       [&](const auto& entry) { return entry.second.get() == &view; });
}

/// False when the view is not of this cache, or not any more.
bool ViewCache::forget(const BaseView& view) {
    return std::erase_if(views_, [&](const auto& entry) { return entry.second.get() == &view; }) > 0;
}

void ViewCache::open(BaseView& view) {
    opened_.push_back(view);
    if (view.getViewType() == BaseView::UNKOWN_TYPE_VIEW) return;
    // Asked before `groups_.open`, after which `haveView` would be true: the first full view alone
    // switches the background off.
    if (view.getViewType() == BaseView::FULL_VIEW && !groups_.haveView()) showBackground_(false);
    groups_.open(view);
}

void ViewCache::remove(BaseView& view, bool destroy) {
    if (!holds(view)) return log::warn("view does not belongs to MgrBase");
    // Without `destroy` the view stays in `views_`, so `find` still returns it.
    if (destroy) {
        view.onRemove();
        forget(view);
    }
    close(view);
    if (destroy)
        view.remove();
    else
        view.setVisible(false);
}

void ViewCache::remove(std::string_view kind, bool destroy) {
    if (BaseView* view = find(kind))
        remove(*view, destroy);
    else
        log::info("cannot find view:", kind);
}

void ViewCache::removeAll() {
    // A copy, because `remove` erases from `views_` during the loop.
    const auto views = views_;
    for (const auto& [kind, view] : views)
        if (view) remove(*view.get(), true);
}

void ViewCache::removeOpened() {
    const auto opened = opened_;
    // A view opened twice is listed twice; once it is destroyed, `holds` is false and its second
    // entry is passed over.
    for (const auto& view : opened)
        if (view && holds(*view.get())) remove(*view.get(), true);
}

void ViewCache::close(BaseView& view) {
    const auto entry = std::find_if(opened_.begin(), opened_.end(),
                                    [&](const auto& opened) { return opened.get() == &view; });
    if (entry != opened_.end())
        opened_.erase(entry);
    else if (!opened_.empty())
        opened_.pop_back();
    if (view.getViewType() == BaseView::UNKOWN_TYPE_VIEW) return;
    groups_.close(view);
    if (!groups_.haveView()) showBackground_(true);
}
