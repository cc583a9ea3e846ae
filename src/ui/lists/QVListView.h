#pragma once

#include "base/Data.h"
#include "engine/widgets/ListView.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// An entry of a table for which a list or page view shows something.
struct ViewEntry {
    int index;  ///< its place in the view, from 1
    std::string key;
    Data data;

    /// Makes the node of an entry. Returning null leaves the entry out.
    using Create = std::function<std::unique_ptr<Node>(const ViewEntry& entry)>;
    using Before = std::function<bool(const ViewEntry& a, const ViewEntry& b)>;
    /// The entries of a table, sorted by `before`, or in the table's order if that is empty.
    static std::vector<ViewEntry> of(const Data& table, const Before& before);
};

struct QVListViewOptions {
    Size size;
    ScrollDirection direction = ScrollDirection::Vertical;
    /// A drag of some length turns to the next page, as large as the view; after any other the page comes
    /// back.
    bool canPageChange = false;
    int showNum = 0;  ///< the most rows to make; 0 is no limit
};

/// A list that makes a row for each entry of a table:
///
///     auto& list = add(createListView({.size = {700, 380}}));
///     list.onCreateItem([](const ViewEntry& entry) { return createRankRow(entry.data); });
///     list.setDataAndReload(answer.ranks);
///
/// For cells side by side, or a list that follows changes of its table, use `QVScrollList`.
class QVListView : public ListView {
public:
    explicit QVListView(QVListViewOptions options);

    void onCreateItem(ViewEntry::Create create) { create_ = std::move(create); }
    void setDataAndReload(const Data& table, const ViewEntry::Before& before = {});

    // --- Pages
    Signal<int> pageChanged;
    void setCanPageChange(bool can) { options_.canPageChange = can; }
    /// Turns `step` pages forward, or back if negative. Does nothing if there is no such page.
    void onPageChange(int step);
    void setCurPage(int page) { onPageChange(page - page_); }
    void resetCurPage() { page_ = 1; }  ///< without scrolling
    int getCurPage() const { return page_; }
    void setMaxPage(int pages) { pages_ = pages; }

    bool isTouchedViewRect(Vec2 onScreen) const { return view().contains(fromScreen(onScreen)); }

private:
    void followDrag(const Touch& touch);
    void showPage();

    QVListViewOptions options_;
    ViewEntry::Create create_;
    int page_ = 1, pages_ = 1;
};

inline std::unique_ptr<QVListView> createListView(QVListViewOptions options) {
    return std::make_unique<QVListView>(options);
}
