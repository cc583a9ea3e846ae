#pragma once

#include "engine/layout/Layout.h"

#include <string>

/// What the player has of gold, iron, food, wood and stone, and how full it makes his warehouse.
class ResourcePanel : public Node {
public:
    ResourcePanel();

    /// Follows the player's resources from now on.
    void show();
    /// For another limit of the warehouse.
    void updateRightUIBar();
    /// Beside the count of a resource; nothing for any other code.
    Weak<Node> getIcon(const std::string& code) const;

private:
    Layout& page_;
};
