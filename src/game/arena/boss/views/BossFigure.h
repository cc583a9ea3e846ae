#pragma once

#include "base/Random.h"
#include "engine/nodes/Node.h"

#include <cstdint>
#include <string>

/// A world boss on the map, his feet on the node's origin. The bar of his health stands over all who walk
/// there.
class BossFigure : public Node {
public:
    /// Adds one to the layer in which the lords walk.
    static BossFigure& enterMap(Node& layer, const std::string& bossId, Vec2 place);
    explicit BossFigure(const std::string& bossId);

    /// A boss who isn't there has no bar either.
    void show(bool isThere, float health);
    /// Somebody strikes him: the damage rises from him.
    void showHit(const std::string& name, std::int64_t harm);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    Weak<Node> bar_;
    Random random_{1};
};
