#pragma once

#include "game/items/bag/BagEntry.h"
#include "ui/lists/QVScrollList.h"

#include <unordered_map>

/// The cells of the bag, four to a row, of which those of one tab are shown and one is selected. It follows
/// the bag and the lord's equipment by itself. Each entry gets its cell once; a change of count redraws one
/// label, and all entries that come or go in one frame are laid out together.
class BagGrid : public QVScrollList {
public:
    BagGrid();

    /// Shows the tab from its top and selects its first cell, or nothing.
    void showTab(int tab);
    const BagEntry& selection() const { return selection_; }
    Signal<> selectionChanged;

private:
    class Cell;

    void addCell(const BagEntry& entry);
    void followItem(const std::string& id, const Data& count);
    void followPiece(const std::string& idu, const Data& piece);
    void removeCell(const std::string& key);
    void layOutSoon();
    void select(BagEntry entry);
    BagEntry firstShown() const;
    void drawCellsInView();

    std::unordered_map<std::string, Cell*> cells_;  ///< by their keys in the list
    int tab_ = 1;
    BagEntry selection_;
    bool isLayoutDue_ = false;
    bool hasLostItem_ = false;  ///< since the last layout
};
