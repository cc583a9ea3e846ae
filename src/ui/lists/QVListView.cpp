/*
 * Fills a list with a row for each table entry and, if paging is on, lets a drag turn whole pages.
 * setDataAndReload has ViewEntry::of sort and number the entries, then hands them to create_. When
 * a touch ends, followDrag may step page_ through onPageChange, and showPage scrolls to where
 * page_ belongs. The number of pages comes from setMaxPage and is not derived from the rows.
 */
#include "ui/lists/QVListView.h"

#include "base/Log.h"

#include <algorithm>
#include <cmath>

static constexpr float longEnough = 60;
static constexpr float turnTime = 0.2f;

std::vector<ViewEntry> ViewEntry::of(const Data& table, const Before& before) {
    std::vector<ViewEntry> entries;
    for (auto& [key, value] : table.entries()) entries.push_back({0, std::move(key), std::move(value)});
    // Entries that compare equal keep the table's order. Numbering follows the sort, so index
    // tells the place in the view.
    if (before) std::stable_sort(entries.begin(), entries.end(), before);
    int index = 0;
    for (ViewEntry& entry : entries) entry.index = ++index;
    return entries;
}

QVListView::QVListView(QVListViewOptions options)
    : ListView({.size = options.size, .direction = options.direction}), options_(options) {
    ended.connect(scope(), [this](const Touch& touch) {
        if (options_.canPageChange) followDrag(touch);
    });
    settled.connect(scope(), [this] {
        if (options_.canPageChange) showPage();
    });
}

void QVListView::setDataAndReload(const Data& table, const ViewEntry::Before& before) {
    // Comes before the check for an empty table, so that such a table clears the list.
    removeRows();
    if (table.size() == 0) return log::info("QVListView -setDateAndReload data is nil.");
    page_ = 1;
    for (const ViewEntry& entry : ViewEntry::of(table, before)) {
        // Counts rows, not entries: with a limit of 3 and the second entry left out, the rows have
        // the indexes 1, 3 and 4.
        if (options_.showNum > 0 && rowCount() == options_.showNum) break;
        if (auto row = create_ ? create_(entry) : nullptr) addRow(std::move(row));
    }
    scrollToTop();
}

void QVListView::followDrag(const Touch& touch) {
    const Vec2 way = touch.point - touch.start;
    const bool isSideways = options_.direction == ScrollDirection::Horizontal;
    // Positive means forward: the finger goes left, or up in a vertical list. Sideways, (-80, 100)
    // turns, as 80 reaches 60 and half the length of 128; (-60, 120) does not, as half of 134 is
    // 67.
    const float along = isSideways ? -way.x : way.y;
    // Steeper than 60 degrees it is meant for something else.
    if (std::abs(along) >= longEnough && std::abs(along) >= length(way) / 2) onPageChange(along > 0 ? 1 : -1);
    // If no page was turned and nothing moves, the page is put back here; otherwise settled does
    // it.
    if (!isScrolling()) showPage();
}

void QVListView::onPageChange(int step) {
    const int target = page_ + step;
    // pages_ is 1 until setMaxPage is called, and until then every step is refused.
    if (step == 0 || target < 1 || target > pages_) return;
    page_ = target;
    showPage();
    pageChanged(page_);
}

void QVListView::showPage() {
    const auto [width, height] = view().size();
    const float pages = float(page_);
    // With y upwards, a view 380 high and content of 1140 put page 1 at -760 and page 3 at 0.
    // Sideways, page 3 of a view 700 wide lies at -1400.
    const Vec2 place = options_.direction == ScrollDirection::Horizontal
                           ? Vec2{-width * (pages - 1), 0}
                           : Vec2{0, height * pages - content().size().height};
    // This runs each time the list settles; a list already in place must not be scrolled again.
    if (!isAt(place)) scrollTo(place, turnTime);
}
