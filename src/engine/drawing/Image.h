#pragma once

#include <cstdint>
#include <vector>

/// Pixels in memory: four bytes each (red, green, blue, opacity), rows from the top.
struct Image {
    int width = 0;
    int height = 0;
    bool premultiplied = false;  ///< only on the way to the graphics chip: see `premultiply`
    std::vector<std::uint8_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}

    explicit operator bool() const { return width > 0 && height > 0; }
    std::uint8_t* at(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }
    const std::uint8_t* at(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }
};
