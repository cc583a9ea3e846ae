#pragma once

#include "game/research/views/TechnologyNode.h"

struct Technology;

/// A technology in a tree of the institute, as it stands when the cell is made. A tap opens its screen.
class TechnologyCell : public TechnologyNode {
public:
    /// The technology needs a row for the level that is shown.
    explicit TechnologyCell(const Technology& technology);

    /// The shown level.
    int getLv() const { return lv_; }

private:
    TechnologyCell(const Technology& technology, int lv);

    int lv_;
};
