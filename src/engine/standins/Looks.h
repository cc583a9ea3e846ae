#pragma once

#include "engine/standins/Sketch.h"
#include "engine/standins/Wanted.h"

#include <string_view>

class Letters;

/// One picture in the making.
struct Board {
    const Wanted& wanted;
    const Letters& letters;
    Image& image;
    Sketch sketch{image};
    Rect box{0, 0, float(image.width), float(image.height)};
};

using Look = void (*)(Board&);

/// Nothing for an unknown name.
Look findLook(std::string_view name);

namespace look {

// Plates.cpp: what carries text and symbols
void plate(Board& board);
void frame(Board& board);
void bar(Board& board);
void line(Board& board);
void rim(Board& board);

// Icons.cpp: what stands for a thing
void icon(Board& board);
void symbol(Board& board);
void arrow(Board& board);
void digits(Board& board);
void glow(Board& board);

// Figures.cpp
void figure(Board& board);

// Portraits.cpp
void bust(Board& board);
void portrait(Board& board);

// Grounds.cpp
void tile(Board& board);
void diamond(Board& board);
void ground(Board& board);

}  // namespace look
