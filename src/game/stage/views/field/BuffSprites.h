#pragma once

#include <memory>
#include <string>

class Node;
namespace battle {
struct BuffLook;
}

/// What a buff's look shows, for a look that has an `animationId`: a halo, a banner or its animation.
std::unique_ptr<Node> makeBuffSprite(const battle::BuffLook& look);
/// Whether that lies over the figures.
bool liesOverFigures(const battle::BuffLook& look);

/// A picture that grows faint and clear again every second.
std::unique_ptr<Node> makeBlinking(const std::string& picture);
