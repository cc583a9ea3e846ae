#pragma once

#include "engine/drawing/Image.h"

#include <string>
#include <string_view>

/// An image, or the reason why there is none.
struct ImageResult {
    Image image;
    std::string error;
    explicit operator bool() const { return error.empty(); }
};

constexpr int longestImageSide = 4096;

/// Reads PNG and JPEG; the content decides, not the name. Kind and size are looked at before memory is
/// taken, so a damaged or hostile file costs nothing.
ImageResult readImage(std::string_view file);

/// Empty when there is nothing to write.
std::string writePng(const Image& image);
