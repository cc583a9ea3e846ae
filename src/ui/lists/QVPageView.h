#pragma once

#include "ui/lists/QVListView.h"

#include <vector>

struct PageViewOptions {
    Size size;           ///< the size of the view and of each page
    bool bCirc = false;  ///< the first page follows the last one
};

/// Pages side by side. A long or quick drag turns to the next one; after any other the page comes back.
///
///     auto& pages = add(createPageView({.size = {800, 500}}));
///     pages.setPages(std::move(heroes), 3);
///     pages.turned.connect(scope(), [this](int page) { showArrows(page); });
class QVPageView : public ScrollView {
public:
    explicit QVPageView(PageViewOptions options);

    void setPages(std::vector<std::unique_ptr<Node>> pages, int page = 1);
    /// Sets the factory that `setDataAndReload` calls to make a page for each entry of a table.
    void onCreateItem(ViewEntry::Create create) { create_ = std::move(create); }
    void setDataAndReload(const Data& table, int page = 1, const ViewEntry::Before& before = {});

    Signal<int> turned;  ///< emits the new page; not emitted when the pages are set
    /// Turns `step` pages forward, or back if negative. Does nothing if there is no such page.
    void onPageChange(int step, bool animated = false);
    int getCurPage() const { return page_; }
    int getMaxPage() const { return int(pages_.size()); }

private:
    void snap();
    void turnTo(int place, float seconds);
    void arrive();
    void placePages();
    bool hasNeighbour(int step) const;
    Vec2 offsetOf(int place) const { return {float(1 - place) * view().width, 0}; }

    PageViewOptions options_;
    ViewEntry::Create create_;
    std::vector<Node*> pages_;
    int page_ = 0;
    int target_ = 0;   ///< in a circular view it may lie one page past either end
    float speed_ = 0;  ///< the finger's speed, in points per touch event
};

inline std::unique_ptr<QVPageView> createPageView(PageViewOptions options) {
    return std::make_unique<QVPageView>(options);
}
