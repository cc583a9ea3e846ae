#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/formation/FormationEnums.h"
#include "game/hero/HeroRecords.h"

#include <array>
#include <optional>

class RowBox;

/// Shows one squad three times, with its hero in the front, the middle and the back row, and lets the player
/// choose one. Its size is 797 x 225. Rows count from 0, like `hero_pos`.
class RowAreaPanel : public Node {
public:
    RowAreaPanel();

    /// A row was tapped and is marked now; also the one that was marked already.
    Signal<int> selected;

    /// Leaves the mark where it is.
    void showHero(const HeroRecord& hero);
    void setRowBoxSelect(int row);
    std::optional<int> getSelectedRow() const { return row_; }

private:
    std::array<RowBox*, formation::rows> boxes_;
    std::optional<int> row_;
};
