#pragma once

#include "engine/TestEngine.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <memory>

constexpr Color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white, black{0, 0, 0};

inline Color pixel(const Image& image, int x, int y) {
    const std::uint8_t* from = image.at(x, y);
    return {from[0], from[1], from[2], from[3]};
}

/// Without the shades in which neighbouring texels run into each other.
inline Color pure(Color color) {
    const auto full = [](int channel) { return std::uint8_t(channel < 128 ? 0 : 255); };
    return {full(color.r), full(color.g), full(color.b), full(color.a)};
}

/// A picture of one texel for each colour, given from the top left row by row.
inline Picture pictureOf(int width, std::initializer_list<Color> colors) {
    Image image(width, int(colors.size()) / width);
    std::uint8_t* to = image.pixels.data();
    for (const Color color : colors) to = std::copy_n(&color.r, 4, to);
    const Rect all{0, 0, float(image.width), float(image.height)};
    return {.texture = std::make_shared<Texture>(image), .part = all, .size = all.size()};
}

/// What a scene shows: a pixel is a point there.
class Drawing : public TestEngine {
public:
    Color at(int x, int y) {
        if (!frame_) {
            frame(0);
            frame_ = window().read();
        }
        return pixel(frame_, x, frame_.height - 1 - y);
    }
    void drawAgain() { frame_ = {}; }

private:
    Image frame_;
};
