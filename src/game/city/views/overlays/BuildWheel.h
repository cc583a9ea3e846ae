#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/city/views/overlays/WheelGeometry.h"

#include <vector>

struct BuildOffer;

/// The pictures of the offered buildings on a wheel, which a drag anywhere on the screen turns.
class BuildWheel : public Node {
public:
    BuildWheel(const std::vector<BuildOffer>& offers, Size screen);

    /// Puts an item on the selection line at once.
    void turnTo(std::size_t index);
    Signal<std::size_t> chosen;  ///< emitted at the end of a drag

private:
    TouchAnswer onDrag(const Touch& touch);
    void snap(float way);
    /// The turn at which this item stands on the selection line.
    static float turnOf(std::size_t index) { return WheelGeometry::pitch * float(index); }
    float heightOf(std::size_t index) const { return geometry_.selectionLine() + turn_ - turnOf(index); }
    void setTurn(float turn);

    WheelGeometry geometry_;
    float turn_ = 0;  ///< how far the first item is above the selection line
};
