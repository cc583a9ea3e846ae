#pragma once

#include "engine/nodes/Node.h"

#include <string>

namespace BattleMapComCfg {
inline constexpr int row = 8, col = 5;  ///< tiles across, and down
inline constexpr float cellWidth = 256, cellHeight = 256;
/// What the camera may show, which is less than the tiles cover.
inline constexpr float width = 1920, height = 1080;
}  // namespace BattleMapComCfg

/// The ground of a battle: its tiles, and the decorations that loop on them.
class BattleMapView : public Node {
public:
    explicit BattleMapView(const std::string& mapId);

private:
    void addTiles(const std::string& mapId);
    void addMapEffect(const std::string& mapId);
};
