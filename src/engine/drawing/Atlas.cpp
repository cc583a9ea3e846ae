/*
 * Trims images to what is visible and packs them onto shared texture pages. A Cutting is the
 * trimmed, premultiplied copy with a repeated edge; packAtlas sorts the cuttings and places them
 * on shelves. Each position goes into a page's pieces, from which makeTexture uploads later, and
 * into the frames, which tell by name where a picture lies.
 */
#include "engine/drawing/Atlas.h"

#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace {

constexpr int rim = 1, smallHeight = 56;  // texels

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

/// Of eight texels in a row, on which nothing was ever drawn.
bool areClear(const std::uint8_t* texels) {
    // Colour counts too, so transparent texels that still hold colour fail this quick test and are
    // left to the single steps, which look at opacity alone.
    constexpr std::uint8_t clear[8 * 4] = {};
    return std::memcmp(texels, clear, sizeof clear) == 0;
}

/// What is not transparent, with one texel around it to fade into; a single texel of an empty image.
Box contentOf(const Image& image) {
    // The box starts inside out, so that the first row with content sets it; a bottom of 0
    // afterwards means that none was found.
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        const std::uint8_t* opacity = image.at(0, y) + 3;
        int from = 0, to = image.width;
        while (from + 8 <= to && areClear(image.at(from, y))) from += 8;
        while (from + 8 <= to && areClear(image.at(to - 8, y))) to -= 8;
        while (from < to && opacity[4 * from] == 0) ++from;
        while (from < to && opacity[4 * (to - 1)] == 0) --to;
        if (from == to) continue;
        left = std::min(left, from), right = std::max(right, to), top = std::min(top, y), bottom = y + 1;
    }
    if (bottom == 0) return {image.width / 2, image.height / 2, 1, 1};
    // Content in columns 10 to 19 of 100 has left 10 and right 20, and becomes left 9 with a width
    // of 12.
    left = std::max(0, left - 1), top = std::max(0, top - 1);
    return {left, top, std::min(image.width, right + 1) - left, std::min(image.height, bottom + 1) - top};
}

Picture pictureAt(const LoosePicture& loose, int x, int y) {
    const auto& [image, fromMiddle] = *loose.cutting;
    // The part leaves out the rim, while the trim turns texels into points: 40 texels left of the
    // middle at density 2 are 20 points.
    return {
        .part = {float(x + rim), float(y + rim), float(image.width - 2 * rim), float(image.height - 2 * rim)},
        .size = loose.size,
        .trim = loose.size.at(anchor::centre) + fromMiddle * (1 / loose.density),
        .density = loose.density};
}

/// The power of two that makes a page about square.
int widthFor(const std::vector<LoosePicture>& pictures, int longestSide) {
    long area = 0;
    int widest = 0;
    for (const LoosePicture& picture : pictures) {
        const Image& image = picture.cutting->image;
        area += long(image.width) * image.height;
        widest = std::max(widest, image.width);
    }
    // Doubles until a square page would hold the area and a quarter more for gaps: an area of
    // 100000 needs 125000, so 256 is too narrow and 512 is taken.
    int width = 64;
    while (width < longestSide && (width < widest || long(width) * width < area * 5 / 4)) width *= 2;
    return std::min(width, longestSide);
}

/// A row of a page, as high as its first picture.
struct Shelf {
    std::size_t page;
    int y, height;
    int filled = 0;
};

}  // namespace

Cutting::Cutting(const Image& whole) {
    const Box box = contentOf(whole);
    fromMiddle = {float(box.x) - float(whole.width) / 2, float(whole.height) / 2 - float(box.y + box.height)};
    image = Image(box.width + 2 * rim, box.height + 2 * rim);
    for (int y = 0; y < image.height; ++y) {
        // Clamping makes the rows above and below the box repeat its first and last row.
        const std::uint8_t* from = whole.at(box.x, box.y + std::clamp(y - rim, 0, box.height - 1));
        std::uint8_t* to = image.at(rim, y);
        std::memcpy(to, from, std::size_t(4 * box.width));
        // One texel on either side, as suits a rim of 1. The rim rows pass here too, which fills
        // the corners.
        std::memcpy(to - 4, from, 4);
        std::memcpy(to + 4 * box.width, from + 4 * (box.width - 1), 4);
    }
    // Comes after the copying, so that the rim is premultiplied like the rest.
    premultiply(image);
}

std::shared_ptr<const Texture> Atlas::Page::makeTexture() const {
    auto texture = std::make_shared<Texture>(width, height, Texture::Start::Undefined);
    // Gaps between pieces stay undefined; the frames' parts lie inside pieces.
    for (const auto& [x, y, cutting] : pieces) texture->update(x, y, cutting->image);
    return texture;
}

Atlas packAtlas(std::vector<LoosePicture> pictures, int longestSide) {
    // The rim counts in these sizes. A picture that is dropped gets no frame under any of its
    // names.
    std::erase_if(pictures, [&](const LoosePicture& picture) {
        return std::max(picture.cutting->image.width, picture.cutting->image.height) > longestSide;
    });
    std::ranges::stable_sort(pictures, std::greater(), [](const LoosePicture& picture) {
        const int height = picture.cutting->image.height;
        return std::pair{picture.density > 1 || height <= smallHeight, height};
    });
    const int width = widthFor(pictures, longestSide);

    Atlas atlas;
    std::vector<Shelf> shelves;
    for (const LoosePicture& picture : pictures) {
        const Image& image = picture.cutting->image;
        // Shelves of earlier pages are searched too, so small pictures still fill their ends.
        auto shelf = std::ranges::find_if(shelves, [&](const Shelf& each) {
            return image.height <= each.height && each.filled + image.width <= width;
        });
        if (shelf == shelves.end()) {
            if (atlas.pages.empty() || atlas.pages.back().height + image.height > longestSide)
                atlas.pages.emplace_back();
            // The shelf starts at the page's height so far, so this comes before the height grows.
            // Inserting may move the shelves, hence the new iterator.
            shelf = shelves.insert(shelf, {atlas.pages.size() - 1, atlas.pages.back().height, image.height});
            atlas.pages.back().height += image.height;
        }
        Atlas::Page& page = atlas.pages[shelf->page];
        page.pieces.push_back({shelf->filled, shelf->y, picture.cutting});
        for (const std::string& name : picture.names)
            atlas.frames.push_back({name, shelf->page, pictureAt(picture, shelf->filled, shelf->y)});
        shelf->filled += image.width;
        page.width = std::max(page.width, shelf->filled);
    }
    return atlas;
}
