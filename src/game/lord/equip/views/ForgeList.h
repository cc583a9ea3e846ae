#pragma once

#include "game/lord/equip/EquipMessages.h"
#include "game/lord/equip/LordEquip.h"
#include "ui/lists/QVScrollList.h"

#include <functional>
#include <string>
#include <vector>

/// The forge's list of the lord's equipment, worn pieces first. It fills row by row.
class ForgeList : public QVScrollList {
public:
    using Selected = std::function<void(const EquipPiece&)>;
    /// Selects the piece `idu` when its row appears. Without one that is the first worn piece, else the last
    /// of the bag.
    ForgeList(Size size, ForgeType tab, std::string idu, Selected selected);

private:
    class Row;

    void addNextRow();
    void select(const std::string& idu);

    const ForgeType tab_;
    const std::vector<EquipPiece> pieces_;
    const Selected selected_;
    std::string wanted_;
    bool isComplete_ = false;
};
