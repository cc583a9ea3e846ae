#pragma once

#include "engine/nodes/Node.h"

#include <functional>

class Layout;
struct SoldierRow;

/// The card of one kind of soldier in the barracks. It reads its count and its lock once, when it is made.
class BarracksSoldierCell : public Node {
public:
    static constexpr Size cellSize{286, 370};

    BarracksSoldierCell(const SoldierRow& options, std::function<void(BarracksSoldierCell&)> tapped);

    void setIsSelected(bool isSelected);
    bool getIsSelected() const;
    const SoldierRow& getOptions() const { return options_; }

private:
    void showLockOrCount() const;

    const SoldierRow& options_;
    Layout& card_;
};
