#pragma once

#include "engine/drawing/Image.h"

#include <cstddef>

/// A picture in the memory of the graphics chip. Lives on the frame loop only.
///
/// On the chip all colours are premultiplied by their opacity, which keeps edges clean when pictures are
/// scaled. This class converts on the way in and out; images and everybody above have plain colours.
class Texture {
public:
    /// Opaque pictures may be kept at 16 bits a pixel.
    enum class Depth { Full, Opaque16 };

    explicit Texture(const Image& image, Depth depth = Depth::Full);
    /// To be filled bit by bit or drawn into. `Undefined` is for one of which only filled parts are shown.
    enum class Start { Transparent, Undefined };
    Texture(int width, int height, Start start = Start::Transparent);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    std::size_t bytes() const { return bytes_; }
    /// Of all textures there are.
    static std::size_t allBytes();
    /// Grows with each new texture, and whenever one gets another content.
    static std::size_t changes();
    /// For whoever draws into one.
    static void countChange();
    unsigned handle() const { return handle_; }

    /// Replaces a part; x and y count from the top left.
    void update(int x, int y, const Image& part);
    Image read() const;

private:
    int width_ = 0;
    int height_ = 0;
    std::size_t bytes_ = 0;
    unsigned handle_ = 0;
};

/// Does beforehand, on any thread, what a texture does to the colours of its image.
void premultiply(Image& image);
