/*
 * Turns a JSON frame list into pictures without textures, converting each box to the conventions
 * of `Picture`. A bad frame becomes a fault and the others stay; unreadable JSON gives a fault
 * alone.
 */
#include "engine/drawing/Sheet.h"

#include "base/Json.h"

#include <utility>

namespace {

Size sizeOf(const Data& data) { return {float(data["w"].number()), float(data["h"].number())}; }

Rect boxOf(const Data& data) {
    const Size size = sizeOf(data);
    return {float(data["x"].number()), float(data["y"].number()), size.width, size.height};
}

bool isInside(const Rect& box, Size whole) {
    return !box.isEmpty() && box.x >= 0 && box.y >= 0 && box.right() <= whole.width &&
           box.top() <= whole.height;
}

}  // namespace

Sheet readSheet(std::string_view json, int width, int height) {
    const JsonResult read = readJson(json);
    if (!read) return {{}, {read.error}};
    Sheet sheet;
    for (const auto& [name, row] : read.data["frames"].entries()) {
        Picture picture;
        picture.part = boxOf(row["frame"]);
        // Taken before the swap below, since the untrimmed size is that of the upright picture.
        picture.size = row.has("sourceSize") ? sizeOf(row["sourceSize"]) : picture.part.size();
        const Rect shown = row.has("spriteSourceSize") ? boxOf(row["spriteSourceSize"])
                                                       : Rect{0, 0, picture.part.width, picture.part.height};
        // The list measures from the top, `trim` from the bottom: a height of 40 with a box at y 0
        // and 38 high leaves 40 - 38 = 2 below.
        picture.trim = {shown.x, picture.size.height - shown.top()};
        picture.turned = row["rotated"].truth();
        // The list gives the upright width and height; in the texture a turned frame has them
        // exchanged.
        if (picture.turned) std::swap(picture.part.width, picture.part.height);

        if (isInside(picture.part, {float(width), float(height)}) && isInside(shown, picture.size))
            sheet.frames.push_back({name, picture});
        else
            sheet.faults.push_back("frame " + name + " lies outside its picture");
    }
    if (sheet.frames.empty() && sheet.faults.empty()) sheet.faults.push_back("no frames");
    return sheet;
}
