/*
 * Stacks views by opening order and decides by their types which are visible. Opening hides the
 * views below of the same or a smaller type; when a view is cleaned up, its entry goes and the
 * views it covered are looked at again. Closing therefore only removes the node, and the cleanup
 * event does the rest. Views of unknown type are stacked but neither hide others nor get hidden.
 */
#include "ui/screens/ViewStack.h"

#include "base/Log.h"
#include "base/TypeName.h"

#include <algorithm>

void ViewStack::open(const std::string& kind, BaseView& view) {
    const BaseView::Type type = view.getViewType();
    if (type != BaseView::UNKOWN_TYPE_VIEW) {
        bool isFirstFullView = type == BaseView::FULL_VIEW;
        for (const Entry& below : entries_) {
            const BaseView::Type covered = below.view->getViewType();
            if (covered == BaseView::UNKOWN_TYPE_VIEW || covered > type) continue;
            below.view->setVisible(false);
            // Another full view below has switched the background off already, so it is not told
            // again.
            if (covered == BaseView::FULL_VIEW) isFirstFullView = false;
        }
        if (isFirstFullView) showBackground_(false);
    }
    entries_.push_back({kind, view});
    view.onEvent([this, &view](NodeEvent event) {
        // This also catches views that remove themselves without a call to `close`.
        if (event == NodeEvent::Cleanup) take(view);
    });
}

void ViewStack::close(BaseView& view) {
    if (entries_.empty()) return log::warn("关闭view时遇到ViewsStack是空的~~~");
    const auto found = std::find_if(entries_.begin(), entries_.end(),
                                    [&](const Entry& entry) { return entry.view.get() == &view; });
    if (found == entries_.end())
        return log::error("关闭view时， view并不在场景的ViewsStack里面 ", className(view));
    // A view below the top is logged but still closed; one that is not in the stack was left alone
    // above.
    if (found != entries_.end() - 1) log::info("关闭view时， view不是顶层view", className(view));
    view.remove();
}

// Goes from the top down. The loop ends because the cleanup that `remove` sets off takes the entry
// out.
void ViewStack::closeAll() {
    while (!entries_.empty()) close(*entries_.back().view.get());
}

BaseView* ViewStack::find(std::string_view kind) const {
    // Searched from the top, as several views of one kind can be open.
    const auto found = std::find_if(entries_.rbegin(), entries_.rend(),
                                    [&](const Entry& entry) { return entry.kind == kind; });
    return found != entries_.rend() ? found->view.get() : nullptr;
}

void ViewStack::take(const BaseView& view) {
    std::erase_if(entries_, [&](const Entry& entry) { return entry.view.get() == &view; });
    if (view.getViewType() != BaseView::UNKOWN_TYPE_VIEW) uncover(view.getViewType());
}

/// Shows from the top down what no larger view covers.
void ViewStack::uncover(BaseView::Type closed) {
    int shown = 0;
    bool isCovered = false;
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        BaseView& view = *entry->view.get();
        const BaseView::Type type = view.getViewType();
        if (type == BaseView::UNKOWN_TYPE_VIEW) continue;
        if (type >= closed) isCovered = true;
        // `shown` is the largest type made visible so far. From the top, types 1, 2, 2 show the
        // first two views and stop at the third, which the second one covers.
        if (type <= shown) break;
        view.setVisible(true);
        shown = type;
    }
    if (closed == BaseView::FULL_VIEW && !isCovered) showBackground_(true);
}
