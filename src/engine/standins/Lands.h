#pragma once

#include "engine/standins/Sketch.h"

#include <functional>
#include <string_view>

class Clay;
struct Joint;
struct Wanted;

// The kinds of land that battlefields and the campaign's maps share, and what grows on them.

enum class Growth { Oak, Fir, Crag, Snag };

/// Pale and dull, so that blue and red figures stand out.
struct Land {
    Color low, high, trodden, leaves, blossom;
    Growth growth;
};

/// Null for a word that names none.
const Land* findLand(std::string_view word);
/// The one that is asked for, else the meadow.
const Land& landOf(const Wanted& wanted);

struct Plant {
    Vec2 foot;
    float depth = 0;  ///< how far down the whole map it stands; lower is nearer
    unsigned luck = 0;
    float scale = 1;
};
/// A tree, a crag or a boulder, as the land has them, with its shadow on the sketch.
void grow(Clay& clay, Sketch& sketch, const Land& land, const Plant& plant);

/// Of the height 1.
void fir(Clay& clay, const Joint& root, Color leaves);

struct Scattering {
    int step = 0;   ///< the side of a square
    int reach = 0;  ///< how far a thing reaches from its foot
    int seed = 0;
};
/// One place in each square of a grid over a whole map, from the top down, for everything that shows in one
/// tile of it. The places count from the tile's corner.
void scatterOver(const Rect& tile, Scattering grid,
                 const std::function<void(Vec2 foot, unsigned luck)>& draw);
