#pragma once

#include "base/Scoped.h"
#include "base/Words.h"

#include <functional>
#include <memory>
#include <string>

class Node;
struct BuildingColumn;

// What the watchtower's screen and its older dialog share.

/// The left side: the tower, and what it is good for.
std::unique_ptr<Node> newTowerColumn(const BuildingColumn& tower, const Finished& caption,
                                     const Words& about);

struct MarchWarning {
    std::string icon;
    Words title;
    Words look;  ///< the caption of the button
    std::function<void()> onLook;
    Words arrivesIn;
    double start = 0;
    double arrival = 0;  ///< 0: not known
    Scoped<> arrived;
};
/// A march to the player in a list, with the time until it arrives.
std::unique_ptr<Node> newWarningRow(const MarchWarning& warning);
