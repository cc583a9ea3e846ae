#pragma once

#include "engine/nodes/Node.h"

class Layout;

/// A piece in the lists of both fashion screens, 80 x 80. It is grey until the lord owns it.
class FashionPieceCell : public Node {
public:
    explicit FashionPieceCell(int piece);

    int piece() const { return tag(); }
    /// Shows whether the lord owns it, and with `withLevel` the stars of its level.
    void refresh(bool withLevel);
    void setWorn(bool worn);          ///< a check mark
    void setSelected(bool selected);  ///< a frame
    /// Marks a piece that is sold for a time only. A tap on the mark says so.
    void markAsLimited();

private:
    Layout& page_;
};
