#pragma once

#include "game/items/bag/BagEntry.h"
#include "ui/lists/LongList.h"

#include <optional>
#include <vector>

/// The cells of one tab of the bag, four to a row, of which one is selected. It follows the bag and the
/// lord's equipment by itself: a change of count redraws one label, and all entries that come or go in one
/// frame are laid out together.
class BagGrid : public LongList {
public:
    BagGrid();

    /// Shows the tab from its top and selects its first cell, or nothing.
    void showTab(int tab);
    const BagEntry& selection() const { return selection_; }
    Signal<> selectionChanged;

private:
    class Cell;
    struct Place {
        int sort;
        BagEntry entry;
        auto operator<=>(const Place&) const = default;
    };

    void fill(Show show);
    void refillSoon();
    std::unique_ptr<Node> createRow(int row);
    /// Nothing for an entry that belongs to no tab, or to another one.
    std::optional<Place> placeOf(const BagEntry& entry) const;
    bool holds(const Place& place) const;
    Cell* cellOf(const BagEntry& entry) const;  ///< null while it is out of view

    void followItem(const std::string& id, const Data& count);
    void followPiece(const std::string& idu, const Data& piece);
    void select(BagEntry entry);
    void selectFirst();

    std::vector<Place> places_;  ///< of the tab, in order
    int tab_ = 1;
    BagEntry selection_;
    bool isRefillDue_ = false;
    bool hasLostItem_ = false;  ///< since the last layout
};
