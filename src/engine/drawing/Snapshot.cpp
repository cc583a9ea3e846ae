/*
 * Draws a node into a texture through a draw list of its own, and writes such a picture of the
 * scene to a file in the background.
 */
#include "engine/drawing/Snapshot.h"

#include "base/Background.h"
#include "base/Files.h"
#include "engine/Engine.h"
#include "engine/device/Window.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cmath>

Picture snapshotOf(Node& node, Size size, Color ground) {
    // At least 1, so an empty size doesn't divide by zero.
    const float longest = std::max({size.width, size.height, 1.0f});
    const float density = std::min(engine().pixelsPerPoint(), longestImageSide / longest);
    const int width = std::max(1, int(std::ceil(size.width * density)));
    const int height = std::max(1, int(std::ceil(size.height * density)));

    DrawList list;
    // The screen is computed from the rounded pixels, which keeps the scale exact: 10.5 points at
    // density 1 take 11 pixels and a screen of 11 points. The picture's part then starts at 0.5,
    // below the unused strip.
    list.begin({.screen = {width / density, height / density},
                .width = width,
                .height = height,
                .rowsFromTop = true});
    list.fill({0, 0, size.width, size.height}, ground);
    // The inverse cancels the node's own placement, so its corner lands at the origin.
    node.drawTree(list, node.toParent().inverse(), {});
    const auto texture = std::make_shared<Texture>(width, height);
    engine().machine().window.painter().drawInto(*texture, list);

    const Size texels{size.width * density, size.height * density};
    return {.texture = texture,
            .part = {0, height - texels.height, texels.width, texels.height},
            .size = size,
            .density = density};
}

void saveScreen(const Scope& owner, const std::string& path, std::function<void(bool saved)> done) {
    const Picture picture = snapshotOf(*engine().scene(), engine().screen(), {0, 0, 0});
    const auto saved = std::make_shared<bool>(false);
    // The pixels are read while this call is prepared, before the work goes to the background,
    // which only packs and writes them.
    engine().background().run(
        owner,
        [image = picture.texture->read(), path, saved] { *saved = files::write(path, writePng(image)); },
        [done = std::move(done), saved] { done(*saved); });
}
