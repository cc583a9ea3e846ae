#include "engine/drawing/Atlas.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace {

/// The outermost texels are repeated around each picture, or a scaled one would show its neighbours.
constexpr int rim = 1;

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

/// What is not transparent, with one texel around it to fade into; a single texel of an empty image.
Box contentOf(const Image& image) {
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        const std::uint8_t* opacity = image.at(0, y) + 3;
        int from = 0, to = image.width;
        while (from < to && opacity[4 * from] == 0) ++from;
        while (from < to && opacity[4 * (to - 1)] == 0) --to;
        if (from == to) continue;
        left = std::min(left, from), right = std::max(right, to), top = std::min(top, y), bottom = y + 1;
    }
    if (bottom == 0) return {image.width / 2, image.height / 2, 1, 1};
    left = std::max(0, left - 1), top = std::max(0, top - 1);
    return {left, top, std::min(image.width, right + 1) - left, std::min(image.height, bottom + 1) - top};
}

struct Place {
    const LoosePicture* picture;
    Box content;
    std::size_t page = 0;
    int x = 0, y = 0;  ///< of the content on the page
};

void copy(const Place& place, Image& page) {
    const Box& box = place.content;
    for (int y = -rim; y < box.height + rim; ++y) {
        const std::uint8_t* from = place.picture->image.at(box.x, box.y + std::clamp(y, 0, box.height - 1));
        std::uint8_t* to = page.at(place.x, place.y + y);
        std::memcpy(to, from, std::size_t(4 * box.width));
        std::memcpy(to - 4, from, 4);
        std::memcpy(to + 4 * box.width, from + 4 * (box.width - 1), 4);
    }
}

Picture pictureAt(const Place& place) {
    const auto& [names, image, size, density] = *place.picture;
    const Box& box = place.content;
    const Vec2 fromMiddle{float(box.x) - float(image.width) / 2,
                          float(image.height) / 2 - float(box.y + box.height)};
    return {.part = {float(place.x), float(place.y), float(box.width), float(box.height)},
            .size = size,
            .trim = size.at(anchor::centre) + fromMiddle * (1 / density),
            .density = density};
}

}  // namespace

Atlas packAtlas(const std::vector<LoosePicture>& pictures, int longestSide) {
    std::vector<Place> places;
    long area = 0;
    int widest = 0;
    for (const LoosePicture& picture : pictures) {
        if (!picture.image) continue;
        const Box box = contentOf(picture.image);
        if (std::max(box.width, box.height) + 2 * rim > longestSide) continue;
        places.push_back({&picture, box});
        area += long(box.width + 2 * rim) * (box.height + 2 * rim);
        widest = std::max(widest, box.width + 2 * rim);
    }
    const auto order = [](const Place& place) {
        return std::pair{-place.picture->density, place.content.height};
    };
    std::stable_sort(places.begin(), places.end(),
                     [&](const Place& a, const Place& b) { return order(a) < order(b); });
    int width = 64;
    while (width < longestSide && (width < widest || long(width) * width < area * 5 / 4)) width *= 2;
    width = std::min(width, longestSide);

    // Rows of like height, one below the other.
    std::vector<int> heights;
    int x = 0, y = 0;
    for (Place& place : places) {
        const int across = place.content.width + 2 * rim, down = place.content.height + 2 * rim;
        if (x + across > width) x = 0, y = heights.back();
        if (heights.empty() || y + down > longestSide) x = y = heights.emplace_back(0);
        place.page = heights.size() - 1, place.x = x + rim, place.y = y + rim;
        x += across;
        heights.back() = std::max(heights.back(), y + down);
    }

    Atlas atlas;
    for (const int height : heights) atlas.pages.emplace_back(width, height);
    for (const Place& place : places) {
        copy(place, atlas.pages[place.page]);
        atlas.pages[place.page].premultiplied = place.picture->image.premultiplied;
        for (const std::string& name : place.picture->names)
            atlas.frames.push_back({name, place.page, pictureAt(place)});
    }
    return atlas;
}

Image trimmedEvenly(const Image& image) {
    const Box box = contentOf(image);
    const int side = std::min(box.x, image.width - box.x - box.width);
    const int end = std::min(box.y, image.height - box.y - box.height);
    Image trimmed(image.width - 2 * side, image.height - 2 * end);
    for (int y = 0; y < trimmed.height; ++y)
        std::memcpy(trimmed.at(0, y), image.at(side, y + end), std::size_t(4 * trimmed.width));
    return trimmed;
}
