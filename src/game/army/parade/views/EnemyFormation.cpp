/*
 * Lays out standing figures on a slanted grid: at a spacing of 60, the next column is 60 right and
 * 30 up, the next row 60 right and 30 down.
 */
#include "game/army/parade/views/EnemyFormation.h"

#include "engine/nodes/Sprite.h"

enemy_formation::enemy_formation(const std::string& model, int rows, int columns, Vec2 spacing) {
    for (int row = 1; row <= rows; ++row)
        for (int column = 1; column <= columns; ++column) {
            auto& figure = make<Sprite>("M" + model + "_stand_back_1.png");
            figure.setPosition(Vec2{float(row + column), float(column - row) / 2} * spacing);
            figure.setFlipped(true, false);
            enemies_.emplace_back(figure);
        }
}
