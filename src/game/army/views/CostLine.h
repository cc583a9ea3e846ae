#pragma once

#include "core/tables/Cost.h"
#include "engine/nodes/Node.h"

#include <string>
#include <vector>

/// The resources that an order needs, three to a line from the node's position on. Each is named by its code
/// and "Node", and leads to more of it while the player is short.
class CostLine : public Node {
public:
    /// Shows exactly these resources.
    void show(const Amounts<double>& resources);

private:
    std::vector<std::string> codes_;
};
