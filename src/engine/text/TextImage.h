#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

class Typeface;
struct Image;

struct ImageText {
    std::string_view text;
    float size = 20;
    Vec2 centre;  ///< in pixels, from the top left
    Color color = {255, 255, 255};
    std::optional<Color> outline;
    float outlineWidth = 2;
    bool bold = false;
    float widest = 0;  ///< a longer text is drawn smaller; 0 is no limit
};

/// Writes a line of text on a picture in memory. Needs no window.
void writeText(Image& image, const Typeface& face, const ImageText& text);
