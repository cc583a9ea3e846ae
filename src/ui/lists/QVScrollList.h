#pragma once

#include "base/Data.h"
#include "engine/widgets/ScrollView.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

struct ScrollListOptions {
    Size viewSize;  ///< without a width it is as broad as its cells
    ScrollDirection direction = ScrollDirection::Vertical;
    Vec2 gridSpace;        ///< the gap between the cells and around them
    bool stacked = false;  ///< one cell to a row, however narrow it is
    bool newestFirst = false;
};

/// The list of nearly every screen, placed by the top left corner of its view. Cells stand side by side as
/// long as there is room, so narrow ones make a grid.
///
///     auto& list = add(std::make_unique<QVScrollList>(ScrollListOptions{.viewSize = {528, 300}}));
///     list.initWithArray(guild().members(), [this](const Member& member) { return createCell(member); });
///
/// A list that is bound to `Data` adds and removes cells as entries come and go. All cells exist at once, so
/// a screen may reach into them; hidden cells take no room.
class QVScrollList : public ScrollView {
public:
    struct Item {
        std::string key;
        Data value;
        Node* node = nullptr;
    };
    /// Makes the cell of an entry. Returning null leaves the entry out.
    using Create = std::function<std::unique_ptr<Node>(const Data& value, const std::string& key)>;
    using Before = std::function<bool(const Item& a, const Item& b)>;

    struct Filling {
        Create create;
        Before sort;       ///< empty: the order of adding
        bool fit = false;  ///< the list becomes as high as its cells and doesn't scroll
        /// Makes this many cells at once and the rest one by one, so that a long list opens quickly.
        std::optional<int> immediateCount;
        std::function<void()> onDone;  ///< called when the last cell has been made
    };

    /// Where the list stands after a new layout: at its top, or as far from it as before. A list that was
    /// empty shows its top.
    enum class Then { ShowTop, Stay };
    /// The position in the view to which a cell is scrolled.
    enum class Place { Middle, Top, Bottom };
    /// The end past which the player has pulled the list.
    enum class Page { Left, Right, Top, Bottom };

    explicit QVScrollList(const ScrollListOptions& options);

    template <class Entries, class Make>
    void initWithArray(const Entries& entries, Make make) {
        startAnew({});
        int position = 0;
        for (const auto& entry : entries) addBindNode(std::to_string(++position), make(entry));
        layout();
    }
    void initWithTable(const Data& table, Filling filling);
    /// Like `initWithTable`, and follows entries that are added or removed later. Cells track changed values
    /// themselves.
    void initWithBindTable(const Data& table, Filling filling);

    // --- Editing by hand. None of these places the cells: call `layout` afterwards.
    void addBindItem(const std::string& key, const Data& value);
    /// Adds a cell, replacing the one that had this key.
    void addBindNode(const std::string& key, std::unique_ptr<Node> cell, const Data& value = {});
    void removeBindItem(const std::string& key);
    void clearBindItem();
    void updateSortFunction(Before sort) { filling_.sort = std::move(sort); }
    void layout(Then then = Then::ShowTop);
    Signal<> laidOut;

    /// All items, in the order of the last layout.
    const std::vector<Item>& getAllBindItems() const { return items_; }
    const Item* find(const std::string& key) const;
    const Item* getFirstVisibleItem() const;

    void scrollToItem(const std::string& key, Place place = Place::Middle);
    void scrollToNode(const Node& cell, Place place = Place::Middle);

    /// The list was pulled far past an end and let go: time for the next page, or the one before.
    Signal<Page> pulled;

private:
    void startAnew(Filling filling);
    void fill(const Data& table);
    void addNext(const Data& table);
    void tellDone() const;
    Size placeCells();
    void tellPull();

    ScrollListOptions options_;
    Filling filling_;
    std::vector<Item> items_;
    std::unordered_set<std::string> keys_;  ///< of `items_`, so that adding a cell needs no search
    std::vector<Item> waiting_;             ///< entries whose cells are still to be made, last first
    Scope binding_;
};
