#pragma once

#include "base/Data.h"
#include "engine/widgets/ScrollView.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct ScrollListOptions {
    Size viewSize;  ///< without a width it is as broad as its cells
    ScrollDirection direction = ScrollDirection::Vertical;
    Vec2 gridSpace;        ///< between the cells and around them
    bool stacked = false;  ///< one cell to a row, however narrow it is
    bool newestFirst = false;
};

/// The list of nearly every screen, placed by the top left corner of its view. Cells stand side by side as
/// long as there is room, so narrow ones make a grid.
///
///     auto& list = add(std::make_unique<QVScrollList>(ScrollListOptions{.viewSize = {528, 300}}));
///     list.initWithArray(guild().members(), [this](const Member& member) { return createCell(member); });
///
/// A list of `Data` follows the entries that come and go. All cells are there at once, so a screen may reach
/// into them; those that it hides take no room.
class QVScrollList : public ScrollView {
public:
    struct Item {
        std::string key;
        Data value;
        Node* node = nullptr;
    };
    /// Nothing leaves the entry out.
    using Create = std::function<std::unique_ptr<Node>(const Data& value, const std::string& key)>;
    using Before = std::function<bool(const Item& a, const Item& b)>;

    struct Filling {
        Create create;
        Before sort;       ///< none: in the order of adding
        bool fit = false;  ///< the list becomes as high as its cells and doesn't scroll
        /// So many cells at once, the others one by one, so that a long list opens quickly.
        std::optional<int> immediateCount;
        std::function<void()> onDone;  ///< when the last of them is there
    };

    /// What a new layout does with what the player sees.
    enum class Then { ShowTop, KeepOffset, KeepCells };
    /// Where a cell comes to stand in the view.
    enum class Place { Middle, Top, Bottom };
    /// Past which end the player has pulled.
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
    /// Entries that come or go later do so in the list, too. Their changes are up to the cells.
    void initWithBindTable(const Data& table, Filling filling);

    // --- By hand. Nothing of this places the cells: `layout` does.
    void addBindItem(const std::string& key, const Data& value);
    /// Takes the place of the cell that had this key.
    void addBindNode(const std::string& key, std::unique_ptr<Node> cell, const Data& value = {});
    void removeBindItem(const std::string& key);
    void clearBindItem();
    void updateSortFunction(Before sort) { filling_.sort = std::move(sort); }
    void layout(Then then = Then::ShowTop);
    Signal<> laidOut;

    /// In the order of the last layout.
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
    std::vector<Item> waiting_;  ///< in reverse
    Scope binding_;
};
