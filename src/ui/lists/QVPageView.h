#pragma once

#include "ui/lists/QVListView.h"

#include <vector>

struct PageViewOptions {
    Size size;           ///< of the view and of each page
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
    /// From a table, a page for each entry.
    void onCreateItem(ViewEntry::Create create) { create_ = std::move(create); }
    void setDataAndReload(const Data& table, int page = 1, const ViewEntry::Before& before = {});

    Signal<int> turned;  ///< to this page; not told when pages are set
    /// So many pages on, or back; nothing when there is no such page.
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
    int target_ = 0;   ///< may lie one beside the ends of a circle
    float speed_ = 0;  ///< of the finger, in points from one event to the next
};

inline std::unique_ptr<QVPageView> createPageView(PageViewOptions options) {
    return std::make_unique<QVPageView>(options);
}
