/*
 * Places cells on a scrolling grid and joins them with lines made of stretched pictures. Call
 * clear first, because cornerOf counts rows down from the content height set there, and link only
 * after both cells are placed, because it reads their positions.
 */
#include "ui/lists/CellTree.h"

#include "engine/nodes/NineSlice.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Vec2 joint{98, 106};  // in a cell
constexpr float lineWidth = 10;
constexpr float rowPitch = 214, topMargin = 9, bottomMargin = 34;

float widthOf(const CellTreeOptions& options) {
    return float(options.columns - 1) * options.columnPitch + CellTree::cellSize.width;
}

}  // namespace

CellTree::CellTree(const CellTreeOptions& options)
    : ScrollView({.size = {widthOf(options), options.viewHeight}}), options_(options) {
    setName("tree");
}

void CellTree::clear(int rows) {
    const Vec2 scrolled = offset();
    const bool isFirst = content().children().empty();
    content().removeChildren();
    // Three rows need 9 + 3 * 214 + 34 = 685; fewer rows still fill the view.
    content().setSize({widthOf(options_),
                       std::max(options_.viewHeight, topMargin + float(rows) * rowPitch + bottomMargin)});
    // Only a tree that had no children starts at the top; a rebuilt one returns to the offset
    // noted before its content was removed.
    if (isFirst)
        scrollToTop();
    else
        setOffset(scrolled);
}

Vec2 CellTree::cornerOf(int column, int row) const {
    return {float(column - 1) * options_.columnPitch,
            content().size().height - topMargin - float(row) * rowPitch};
}

void CellTree::link(const Node& from, const Node& to, const char* image) {
    const Vec2 start = from.position() + joint, end = to.position() + joint;
    if (start.x == end.x) return addLine(start, end, image);
    const float middle = (start.y + end.y) / 2;
    addLine(start, {start.x, middle}, image);
    // The extra lineWidth lets this piece reach half a line's width past each end, which fills the
    // two corners.
    addLine({start.x, middle}, {end.x, middle}, image, lineWidth);
    addLine({end.x, middle}, end, image);
}

void CellTree::addLine(Vec2 from, Vec2 to, const char* image, float longer) {
    // Lines run along one axis, so one of the differences is 0 and the sum is the length.
    const float length = std::abs(to.x - from.x) + std::abs(to.y - from.y) + longer;
    auto& line = content().add(std::make_unique<NineSlice>(image, Size{lineWidth, length}), Lines);
    line.setName(image);
    line.setPosition({(from.x + to.x) / 2, (from.y + to.y) / 2});
    // The picture is built upright, so a horizontal line is turned about its middle.
    if (from.x != to.x) line.setRotation(90);
}
