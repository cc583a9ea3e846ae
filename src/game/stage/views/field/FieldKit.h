#pragma once

#include "base/Random.h"
#include "battle/Coordinate.h"
#include "engine/Geometry.h"
#include "engine/drawing/Shader.h"

/// What the views of one battle share.
struct FieldKit {
    /// For poses, slides and sounds. The rules have their own, so that showing a battle cannot change it.
    Random random;
    // --- Read ahead, since the frame loop waits for no file
    std::shared_ptr<const Shader> ice = Shader::fromFile("blue.fsh");
    std::shared_ptr<const Shader> gold = Shader::fromFile("gold.fsh");
    std::shared_ptr<const Shader> stone = Shader::grey();
};

inline Vec2 toVec2(battle::Point point) { return {float(point.x), float(point.y)}; }
/// On the map.
inline Vec2 placeOfCell(battle::Cell cell) { return toVec2(battle::getPositionByPoint(cell)); }
/// From the point of its team.
inline Vec2 placeOfSlot(int slot) { return toVec2(battle::getPositionByIndex(slot)); }
