#pragma once

/// The land of one cell of the world map, as numbers of tile pictures; 0 is none.
struct Terrain {
    int ground = 0;
    int overlay = 0;  ///< lies on the ground: a wood, a rock
};

/// The cells of a row stand two apart, and x is odd where y is.
Terrain terrainAt(int x, int y);
