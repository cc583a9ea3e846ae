#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Picture.h"

#include <string>
#include <vector>

/// A picture on its way onto a page, and the names of all frames that show it.
struct LoosePicture {
    std::vector<std::string> names;
    Image image;  ///< lies on the middle of `size`, and may be larger
    Size size;    ///< in points
    float density = 1;
};

/// Many pictures on few large pages, so that sprites of all of them share a draw call.
struct Atlas {
    struct Frame {
        std::string name;
        std::size_t page;
        Picture picture;  ///< without its texture
    };

    std::vector<Image> pages;  ///< no larger than needed
    std::vector<Frame> frames;
};

/// Trims the pictures and packs them. The sharp and small ones, of which a battle shows hundreds, come first.
Atlas packAtlas(const std::vector<LoosePicture>& pictures, int longestSide);

/// Without as much of its empty border as can go while the middle stays the middle.
Image trimmedEvenly(const Image& image);
