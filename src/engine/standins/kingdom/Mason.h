#pragma once

#include "engine/standins/figures/Clay.h"

/// Builds what stands on a cell of the world map. x runs to the lower right and y to the lower left, both
/// towards the eye, and z upwards; the cell's corners lie at (1, 1) and (-1, -1), (1, -1) and (-1, 1).
class Mason {
public:
    /// The middle of the cell, and the pixels in a unit.
    Mason(Vec2 middle, float unit);
    void drawOn(Image& image) const { clay_.drawOn(image, {0, 0, 0, 0}); }

    // --- Buildings
    /// The size is half its ground and its whole height.
    void block(Vec3 at, Vec3 size, Color color);
    void house(Vec3 at, Vec3 size, Color walls, Color roof);
    void tower(Vec3 at, float radius, float height, Color walls, Color roof);
    void wall(Vec3 from, Vec3 to, float height, Color color);
    /// Trodden ground, from the middle of the cell to both sides.
    void yard(float half);
    void palisade(Vec3 from, Vec3 to, float height);
    void gate(Vec3 at, float height);
    void tent(Vec3 at, float radius, Color color);
    void flag(Vec3 at, float height, Color color);
    void mill(Vec3 at, float height);
    /// A sword that stands in the ground.
    void blade(Vec3 at, float height);
    void crystal(Vec3 at, float radius, float height, Color color);
    /// A flat round storey in the middle of the cell.
    void drum(float radius, float low, float high, Color color);
    void column(Vec3 at, float radius, float height, Color color);

    // --- Nature
    void mound(Vec3 at, float radius, Color color);
    void portal(Vec3 at, float size);
    void log(Vec3 at, float turn, float half, float radius);
    void stalk(Vec3 foot, float height, Color color);
    void fir(Vec3 foot, float height);
    void stump(Vec3 foot);
    /// One of a ring of them, at this angle.
    void spike(float angle, float radius, float height, Color color);
    void ball(Vec3 at, float radius, Stuff stuff) { clay_.ball(root_, at, radius, stuff); }
    void egg(Vec3 at, float radius, Color color);

private:
    Clay clay_;
    Joint root_;
};
