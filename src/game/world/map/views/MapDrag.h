#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "ui/widgets/Fling.h"

#include <optional>

/// What the player's fingers do to the world map. It covers the screen behind the map, so whatever stands on
/// the map hears a touch first.
class MapDrag : public Node {
public:
    MapDrag();

    Signal<Vec2> moved;   ///< by so much on the screen, also while the map glides on
    Signal<> rested;      ///< the map stands still again
    Signal<Vec2> tapped;  ///< there on the screen

    /// Ends a fling. False when there is none.
    bool halt();
    /// A touch that something on the map has taken is no tap on the land.
    void refuseTap() { tapPoint_.reset(); }

private:
    void onTouch(const Touch& touch);
    void release(const Touch& touch);
    void glide();

    std::optional<Vec2> tapPoint_;
    double began_ = 0;
    std::optional<double> lastMove_;
    std::optional<Fling> fling_;
    TimerId flingTimer_ = 0;
};
