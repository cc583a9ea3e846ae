/*
 * Sets visible nodes in a line and measures that line, both for the "box" part of layout files and
 * for loose nodes of one parent. A box first adds the parts that the layout hands over, then lays
 * them out and takes the resulting size. layOutInLine() goes over the nodes twice, since centring
 * them and starting from the far end both need the measures of the whole line.
 */
#include "engine/layout/LayoutBox.h"

#include "engine/layout/LayoutKind.h"

#include <algorithm>
#include <vector>

template <>
Choices<Flow> choicesOf() {
    return {{"right", Flow::Right}, {"left", Flow::Left}, {"down", Flow::Down}, {"up", Flow::Up}};
}

template <>
Fields<LayoutBoxOptions> fieldsOf() {
    return {{"flow", &LayoutBoxOptions::flow},
            {"gap", &LayoutBoxOptions::gap},
            {"room", &LayoutBoxOptions::room}};
}

namespace {

const LayoutKind<LayoutBox, LayoutBoxOptions> kind("box");

}  // namespace

void LayoutBox::takeParts(std::vector<std::unique_ptr<Node>> parts) {
    for (auto& part : parts) add(std::move(part));
    layOut();
}

void LayoutBox::layOut() {
    std::vector<Node*> nodes;
    for (const auto& child : children()) nodes.push_back(child.get());
    setSize(layOutInLine(nodes, options_));
    if (options_.room > 0) shrinkTo(options_.room);
}

Size layOutInLine(std::span<Node* const> nodes, LayoutBoxOptions options, float leastBreadth) {
    const bool upright = options.flow == Flow::Down || options.flow == Flow::Up;
    // Coordinates grow to the right and upwards, so these two begin at the far end and walk back
    // to 0.
    const bool backwards = options.flow == Flow::Down || options.flow == Flow::Left;

    // Starts one gap short because each visible node adds a gap before itself: widths 30 and 50
    // with a gap of 10 give -10 + 40 + 60 = 90. With no visible node the negative rest is raised
    // to 0 below.
    float length = -options.gap;
    float breadth = leastBreadth;
    for (const Node* node : nodes) {
        if (!node->isVisible()) continue;
        const Size size = node->layoutSize();
        length += options.gap + (upright ? size.height : size.width);
        breadth = std::max(breadth, upright ? size.width : size.height);
    }
    length = std::max(length, 0.0f);

    float along = backwards ? length : 0;
    for (Node* node : nodes) {
        if (!node->isVisible()) continue;
        const Size size = node->layoutSize();
        const float own = upright ? size.height : size.width;
        const float across = (breadth - (upright ? size.width : size.height)) / 2;
        const float start = backwards ? along - own : along;
        const Vec2 corner = upright ? Vec2{across, start} : Vec2{start, across};
        // A position is that of the anchor, so the anchor's offset within the node is added to its
        // lower left corner. This replaces any "at" the part was given.
        node->setPosition(corner + size.at(node->anchor()));
        along += backwards ? -own - options.gap : own + options.gap;
    }
    return upright ? Size{breadth, length} : Size{length, breadth};
}
