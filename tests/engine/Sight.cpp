/*
 * Turns a node tree into a list of what it shows, without drawing a pixel. The walk in collect
 * lets each visible node draw into a canvas that only notes strokes, and adds the node to the list
 * between the children behind it and those in front. For a single point, covers then asks the
 * noted strokes, reading a texture back only when its alpha matters. The list holds plain node
 * pointers, so the nodes must outlive its use.
 */
#include "engine/Sight.h"

#include "base/TypeName.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Texture.h"
#include "engine/nodes/DigitStrip.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"

#include <algorithm>

namespace {

constexpr float faintest = 20;       // fainter strokes are not seen
constexpr float leastCovering = 90;  // the dark layer behind a dialog has 120

/// Reaches two hooks that a node shows only to the engine.
struct Hooks : Node {
    using Node::clip;
    using Node::draw;
};

/// Notes strokes instead of drawing them.
class Notes : public Canvas {
public:
    std::vector<Sight::Stroke> strokes;
    float strongest = 0;  ///< the highest opacity that any node was placed with

    void place(const Transform& toScreen, Color, float opacity) override {
        placed_ = toScreen;
        opacity_ = opacity;
        strongest = std::max(strongest, opacity);
    }
    const Transform& placed() const override { return placed_; }
    // A node that asks before it draws is noted even off the screen; clipping is kept in the Thing
    // instead.
    bool sees(const Rect&) const override { return true; }

    void picture(const Picture& picture, const Rect& box) override {
        if (!picture || picture.size.width <= 0 || picture.size.height <= 0) return;
        // Stretches the picture to its box: a picture 50 wide in a box of 100 gets the factor 2.
        // The division is why empty sizes return above.
        const Transform stretch{box.width / picture.size.width,   0,     0,
                                box.height / picture.size.height, box.x, box.y};
        const Transform toScreen = placed_ * stretch;
        note({toScreen.box(picture.shown()), opacity_, picture, toScreen.inverse()});
    }
    /// Every four corners are one letter.
    void triangles(const Texture&, std::span<const Corner> corners, std::span<const std::uint16_t>) override {
        // Corners i and i + 2 are taken as opposite ones and span the letter's box; the first
        // corner's colour stands for all four.
        for (std::size_t i = 0; i + 3 < corners.size(); i += 4) {
            const Vec2 from = corners[i].at, way = corners[i + 2].at - from;
            fill({from.x, from.y, way.x, way.y}, corners[i].color);
        }
    }
    void fill(const Rect& box, Color color) override { note({placed_.box(box), opacity_ * color.a / 255}); }
    void polygon(std::span<const Vec2>, Color) override {}

    void setBlend(Blend) override {}
    void setShader(const Shader*) override {}
    void pushClip(const Rect&) override {}
    void popClip() override {}
    void beginMask(float) override {}
    void useMask(bool) override {}
    void endMask() override {}

private:
    void note(Sight::Stroke stroke) {
        // A fill of alpha 128 in a node of opacity 30 comes to about 15 and is dropped.
        if (stroke.opacity >= faintest) strokes.push_back(std::move(stroke));
    }

    Transform placed_;
    float opacity_ = 255;
};

std::optional<std::string> textOf(const Node& node) {
    if (const auto* label = dynamic_cast<const Label*>(&node)) return label->text();
    if (const auto* rich = dynamic_cast<const RichText*>(&node)) return rich->text();
    if (const auto* digits = dynamic_cast<const DigitStrip*>(&node)) return digits->text();
    return std::nullopt;
}

/// The share of their opacity that a node leaves to its children: less than all only where it cascades.
float shareLeftToChildren(Node& node) {
    // A trial drawing tells whether the node cascades. With a node at 128 and a child at 255, a
    // child placed at 255 shows that it doesn't, so the share is 1; if nothing exceeds 128, the
    // share is 128 / 255. The 1 of tolerance absorbs rounding.
    if (node.opacity() >= 255 || node.children().empty()) return 1;
    Notes notes;
    node.drawTree(notes, {}, {});
    return notes.strongest > node.opacity() + 1 ? 1 : node.opacity() / 255;
}

}  // namespace

void Sight::collect(Node& node, const Transform& parent, std::optional<Rect> clip, float fade) {
    if (!node.isVisible()) return;
    const Transform place = parent * node.toParent();
    Notes notes;
    // Must come before draw, since strokes take their place and opacity from the last call.
    notes.place(place, {}, node.opacity() * fade);
    (node.*&Hooks::draw)(notes);
    Thing thing{&node, place.box({0, 0, node.size().width, node.size().height}), clip, textOf(node),
                std::move(notes.strokes)};
    for (const Stroke& stroke : thing.strokes) thing.ink = thing.ink.unionWith(stroke.box);

    // A node's own clip holds for its children only: the Thing already has the outer clip, and the
    // new one is cut down to it.
    if (const Rect* own = (node.*&Hooks::clip)()) clip = thing.clipped(place.box(*own));
    fade *= shareLeftToChildren(node);
    std::vector<Node*> children;
    for (const auto& child : node.children()) children.push_back(child.get());
    // Stable, so that siblings of equal order keep the order they have as children.
    std::ranges::stable_sort(children, {}, &Node::order);
    auto child = children.begin();
    // Children of negative order lie behind their node: orders -1, 0 and 2 give -1, the node, 0,
    // 2.
    for (; child != children.end() && (*child)->order() < 0; ++child) collect(**child, place, clip, fade);
    things_.push_back(std::move(thing));
    for (; child != children.end(); ++child) collect(**child, place, clip, fade);
}

bool Sight::covers(const Thing& thing, Vec2 point) const {
    if (thing.text || !thing.clipped(thing.ink).contains(point)) return false;
    // One stroke must be strong enough alone; two of opacity 60 don't add up to a cover.
    return std::ranges::any_of(thing.strokes, [&](const Stroke& stroke) {
        return stroke.box.contains(point) && opacityAt(stroke, point) >= leastCovering;
    });
}

float Sight::opacityAt(const Stroke& stroke, Vec2 point) const {
    if (!stroke.picture) return stroke.opacity;
    // The first question about a texture leaves an empty image here, which is then filled; later
    // ones reuse it.
    Image& image = images_[stroke.picture.texture.get()];
    if (!image) image = stroke.picture.texture->read();
    const Vec2 texel = stroke.picture.texelAt(stroke.screenToPicture(point));
    // A point on the far edge of the box may give a texel equal to the width, one past the last
    // column.
    const int x = std::clamp(int(texel.x), 0, image.width - 1),
              y = std::clamp(int(texel.y), 0, image.height - 1);
    // At stroke opacity 200, a pixel of alpha 128 gives about 100 and covers, while one of alpha
    // 100 gives about 78 and doesn't.
    return stroke.opacity * image.at(x, y)[3] / 255;
}

std::string pathOf(const Node& node) {
    std::string path = node.name().empty() ? className(node) : node.name();
    // Stops before the topmost node, which has no parent, and skips parents that go by plain
    // "Node".
    for (const Node* parent = node.parent(); parent && parent->parent(); parent = parent->parent()) {
        const std::string name = parent->name().empty() ? className(*parent) : parent->name();
        if (name != "Node") path = name + "." + path;
    }
    return path;
}
