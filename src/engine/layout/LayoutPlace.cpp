/*
 * Places a part in a parent that may be larger than the file assumes. readValue() turns the words
 * of "keep" into flags, and apply() sets the plain properties and then either covers the parent or
 * works out shift and stretch for each axis. What apply() returns becomes the growth for the
 * part's own children.
 */
#include "engine/layout/LayoutPlace.h"

#include "base/Text.h"
#include "engine/nodes/Node.h"

#include <algorithm>

namespace {

constexpr Vec2 middle{0.5f, 0.5f};

// The larger ratio fills both directions and lets the other one overflow evenly: 960 x 640 in 1136
// x 640 is scaled by about 1.18, and some 59 units stick out above and below.
void cover(Node& part, Size area) {
    const Size own = part.size();
    if (own.width <= 0 || own.height <= 0) return;
    part.setScale(std::max(area.width / own.width, area.height / own.height));
    part.setPosition(area.at(middle) + own.at(part.anchor() - middle) * part.scale());
}

/// How far the lower edge of a part moves on one axis.
float shiftOf(bool keepsLower, bool keepsUpper, float growth) {
    // With a growth of 176 the edge moves by 0, 176 or 88. If both edges are kept, the lower one
    // stays and the stretch does the rest.
    return keepsLower ? 0 : keepsUpper ? growth : growth / 2;
}

}  // namespace

template <>
Fields<LayoutPlace> fieldsOf() {
    return {
        {"at", &LayoutPlace::at},
        {"anchor", &LayoutPlace::anchor},
        {"keep", &LayoutPlace::keep},
        {"scale", &LayoutPlace::scale},
        {"rotation", &LayoutPlace::rotation},
        {"opacity", &LayoutPlace::opacity},
        {"visible", &LayoutPlace::visible},
        {"order", &LayoutPlace::order},
        {"children", &LayoutPlace::children},
    };
}

bool readValue(LayoutKeep& value, const Data& data, Reading& reading) {
    constexpr std::pair<std::string_view, bool LayoutKeep::*> words[] = {
        {"left", &LayoutKeep::left}, {"right", &LayoutKeep::right}, {"bottom", &LayoutKeep::bottom},
        {"top", &LayoutKeep::top},   {"cover", &LayoutKeep::cover},
    };
    // Collected apart, so that an unknown word leaves the value untouched.
    LayoutKeep keep;
    for (const std::string& word : text::split(data.text(), ' ')) {
        const auto* known =
            std::find_if(std::begin(words), std::end(words), [&](auto& w) { return w.first == word; });
        if (known == std::end(words)) return reading.problem("not some of left, right, bottom, top, cover");
        keep.*known->second = true;
    }
    value = keep;
    return true;
}

Vec2 LayoutPlace::apply(Node& part, const Node& parent, Vec2 growth) const {
    if (anchor) part.setAnchor(*anchor);
    part.setScale(scale);
    part.setRotation(rotation);
    part.setOpacity(opacity);
    part.setVisible(visible);
    part.setOrder(order);

    const LayoutKeep keep = this->keep.value_or(LayoutKeep{});
    if (keep.cover) {
        cover(part, parent.size());
        // The scale already enlarges the children, so they see no growth.
        return {};
    }
    const Vec2 stretch{keep.left && keep.right ? growth.x : 0, keep.bottom && keep.top ? growth.y : 0};
    const Vec2 shift{shiftOf(keep.left, keep.right, growth.x), shiftOf(keep.bottom, keep.top, growth.y)};
    // The anchor moves by its share of the stretch, which holds the lower edge still. A part 200
    // wide, centred at 480 and stretched by 176, moves to 568 and is 376 wide: its left edge stays
    // at 380.
    part.setPosition(at + shift + stretch * part.anchor());
    if (stretch == Vec2{} || scale == 0) return {};
    // Size is counted before scaling, so at scale 0.5 a stretch of 176 needs 352 more. A scale of
    // 0 has returned above, as it can't be divided by.
    const Vec2 grown = stretch * (1 / scale);
    part.setSize({part.size().width + grown.x, part.size().height + grown.y});
    return grown;
}
