#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Picture.h"

#include <memory>
#include <string>
#include <vector>

/// An image as it goes onto a page: premultiplied, without its empty border, and with its outermost texels
/// repeated around it, or a scaled sprite would show its neighbours.
struct Cutting {
    explicit Cutting(const Image& whole);

    Image image;
    Vec2 fromMiddle;  ///< texels from the middle of the whole image to the bottom left inside the rim
};

/// A picture on its way onto a page, and the names of all frames that show it.
struct LoosePicture {
    std::vector<std::string> names;
    std::shared_ptr<const Cutting>
        cutting;  ///< of an image that lies on the middle of `size`, and may be larger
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

    /// No larger than needed. Its pixels are never joined in memory: the pieces go to the chip one by one.
    struct Page {
        struct Piece {
            int x, y;
            std::shared_ptr<const Cutting> cutting;
        };
        int width = 0, height = 0;
        std::vector<Piece> pieces;

        /// On the frame loop.
        std::shared_ptr<const Texture> makeTexture() const;
    };

    std::vector<Page> pages;
    std::vector<Frame> frames;
};

/// The sharp and the small pictures, of which a battle shows hundreds, come first, so that they stay on one
/// page.
Atlas packAtlas(std::vector<LoosePicture> pictures, int longestSide);
