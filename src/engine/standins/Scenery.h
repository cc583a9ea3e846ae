#pragma once

#include "engine/standins/Sketch.h"

// What grounds and maps are made of. Lengths are pixels, places count from the top left of the picture.

/// The same for the same place, without any order.
unsigned scatter(int x, int y);
/// Soft spots between 0 and 1, one to a unit of length.
float spots(float x, float y);

void tree(Sketch& sketch, Vec2 foot, float size, Color leaves);
void tuft(Sketch& sketch, Vec2 foot, Color color);
void rock(Sketch& sketch, Vec2 foot, float size, Color color);
/// A mountain whose foot fades into the soil. Luck makes it lean.
struct Peak {
    Vec2 foot;
    float half, height;  ///< half its width
    unsigned luck = 0;
    Color stone, soil;
    bool hasSnow = false;
};
void mountain(Sketch& sketch, const Peak& peak);

/// Copies a tile into its place in a tileset of four columns.
void layTile(Image& tileset, int number, const Image& tile);
