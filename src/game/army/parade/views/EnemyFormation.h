#pragma once

#include "engine/nodes/Node.h"

#include <string>
#include <vector>

class Sprite;

/// A block of standing enemies on a slanted grid, for the opening story, which moves the figures itself.
class enemy_formation : public Node {
public:
    enemy_formation(const std::string& model, int rows, int columns, Vec2 spacing = {60, 60});

    /// Row by row. A figure that the story has removed leaves an empty handle.
    const std::vector<Weak<Sprite>>& getAllEnemies() const { return enemies_; }

private:
    std::vector<Weak<Sprite>> enemies_;
};
