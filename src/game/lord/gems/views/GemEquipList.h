#pragma once

#include "game/lord/equip/LordEquip.h"
#include "ui/lists/QVScrollList.h"

#include <optional>
#include <vector>

/// The pieces that take gems, of which one is selected: the first, until the player taps another. The rows
/// fade in one by one and follow their pieces.
class GemEquipList : public QVScrollList {
public:
    /// What a row says below the name of its piece.
    using Caption = Finished (*)(const EquipPiece& piece);
    /// Fills `place`, whose child it is to become.
    GemEquipList(const Node& place, Caption caption);

    /// Nothing when the lord has no such piece.
    std::optional<EquipPiece> selection() const;
    /// Another piece is selected, or a piece has changed.
    Signal<> changed;

private:
    std::unique_ptr<Node> createRow(const std::string& idu, const Data& record);
    void showRow(Node& row, const EquipPiece& piece) const;
    void followPieces();
    void refresh();
    std::vector<EquipPiece>::const_iterator placeOf(const std::string& idu) const;

    Caption caption_;
    std::vector<EquipPiece> pieces_;  ///< as they are shown
    std::string selected_;
};
