/*
 * Builds the decorated border that framed dialogs share, and lends it to layout files together
 * with a plain content background. A style picks one row of measures; from it the frame draws a
 * left half, draws the same half again mirrored, then places the content node, title and close
 * button in fixed relation to the head. The constructor takes its size as given, so callers pass
 * their wish through sizeFor first. Heights count upwards from the bottom edge, and the band
 * begins at the height minus the head.
 */
#include "ui/dialogs/FrameLayout.h"

#include "engine/layout/LayoutKind.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Color titleColor{247, 217, 146};
constexpr Rect bandMiddle{210, 1, 9, 30};  // of its picture

struct Style {
    Size usual, least;
    float head;  ///< height of what lies above the content
    const char* ornament;
    Vec2 ornamentAt;    ///< on the head
    float bandStart;    ///< on the ornament; its middle when 0
    float bandSqueeze;  ///< the band is drawn that much wider, which narrows its ends
    int bandOrder;
    bool hasLace;
    float cornerRise;
    float closeRight;
    float bodyAlpha;
    int borderOrder;  ///< 1: above the content
};

const Style& styleOf(FRAME_STYLE style) {
    // The enum's numeric value is the index, so the rows must stand in the order eMin, eMid,
    // eMidEx1, eBig. A new style needs its row at the matching place, or the lookup reads a wrong
    // row or runs past the end.
    static constexpr Style styles[] = {
        {{560, 329}, {560, 329}, 47, "wing_left.png", {18, 1}, 0, 1.5f, 0, false, 24, 24, 100, 0},
        {{760, 475}, {760, 475}, 52, "head_left.png", {70, 0}, 30, 1, 1, true, 23, 28, 100, 0},
        {{466, 600}, {466, 475}, 52, "head_left.png", {14, 0}, 30, 2, 1, false, 24, 28, 100, 0},
        {{930, 600}, {760, 600}, 52, "head_left.png", {120, 0}, 30, 1, 1, true, 23, 28, 140.25f, 1},
    };
    return styles[static_cast<int>(style)];
}

/// The left half; the right one is its mirror image.
std::unique_ptr<Node> createHalf(const Style& style, Size size) {
    auto half = std::make_unique<Node>();
    // The mirrored copy relies on the centre anchor: a scale of -1 flips the half about it, so the
    // half stays in place.
    half->setAnchor(anchor::centre);
    half->setSize(size);
    const float headBottom = size.height - style.head;

    auto& upper = half->add(std::make_unique<Sprite>("up_lace.png"), 1);
    upper.align(anchor::leftTop, {0, headBottom + style.cornerRise});
    auto& lower = half->add(std::make_unique<Sprite>("left_lace.png"), 1);
    lower.align(anchor::leftBottom, {2, 0});

    // The vertical line fills the gap between the two corner pieces: the top edge of the upper
    // one, less both heights.
    const float side = upper.position().y - upper.size().height - lower.size().height;
    const float sideWidth = Sprite("left_line.png").size().width;
    half->make<NineSlice>("left_line.png", Size{sideWidth, side})
        .align(anchor::bottom, {8, lower.size().height});

    // The lower corner starts at 2 and the line begins 4 before that corner ends, so the two
    // overlap and leave no gap. The line runs on to the half's inner edge, where it meets its
    // mirror image.
    const float bottomStart = 2 + lower.size().width - 4;
    const float bottomHeight = Sprite("down_line.png").size().height;
    half->make<NineSlice>("down_line.png", Size{size.width - bottomStart, bottomHeight})
        .align(anchor::left, {bottomStart, 3});

    auto& ornament = half->add(std::make_unique<Sprite>(style.ornament), 2);
    ornament.align(anchor::leftBottom, Vec2{0, headBottom} + style.ornamentAt);
    const float bandStart =
        style.ornamentAt.x + (style.bandStart > 0 ? style.bandStart : ornament.size().width / 2);
    // The band is built wider by the squeeze and scaled back below, so it still ends at the inner
    // edge. For eMidEx1 at its usual width a half is 233 wide: the band starts at 14 + 30 = 44, is
    // built 189 * 2 = 378 wide and shows as 189.
    const Size band{(size.width - bandStart) * style.bandSqueeze, 32};
    auto& ribbon =
        half->add(std::make_unique<NineSlice>("up_red_frame.png", band, bandMiddle), style.bandOrder);
    ribbon.align(anchor::leftBottom, {bandStart, headBottom});
    ribbon.setScale({1 / style.bandSqueeze, 1});

    // Two laces lie end to end from the middle of the upper corner piece.
    float laceStart = upper.size().width / 2;
    for (int i = 0; style.hasLace && i < 2; ++i) {
        auto& lace = half->make<Sprite>("down_lace.png");
        lace.align(anchor::leftBottom, {laceStart, headBottom});
        laceStart += lace.size().width;
    }
    return half;
}

}  // namespace

Size FrameLayout::sizeFor(FRAME_STYLE name, Size wanted) {
    const Style& style = styleOf(name);
    // An empty wish gives the usual size, which can exceed the least one: eMidEx1 answers 466 x
    // 600 to no wish, but 466 x 475 to 400 x 300, as each side is raised on its own.
    if (wanted == Size{}) return style.usual;
    return {std::max(wanted.width, style.least.width), std::max(wanted.height, style.least.height)};
}

FrameLayout::FrameLayout(FRAME_STYLE name, Size size) {
    const Style& style = styleOf(name);
    setSize(size);
    const auto [width, height] = size;

    auto& body = add(std::make_unique<ColorLayer>(QVColor::black, Size{width - 20, height - style.head}), -1);
    body.setPosition({10, 2});
    body.setOpacity(style.bodyAlpha);

    add(std::make_unique<NineSlice>("frame_ground.png", Size{width - 8, height - style.head + 5}), -1)
        .align(anchor::bottom, {width / 2, 0});

    const Size half{width / 2, height};
    add(createHalf(style, half), style.borderOrder).setPosition({width / 4, height / 2});
    auto& right = add(createHalf(style, half), style.borderOrder);
    right.setPosition({width * 3 / 4, height / 2});
    right.setScale({-1, 1});

    // The order is the reverse of the border's: with a border order of 0 the content lies above
    // it, with 1 below. A 760 x 475 eMid frame leaves 728 x 397 for the content, starting 14 above
    // the bottom.
    content_ = &add(std::make_unique<Node>(), 1 - style.borderOrder);
    content_->setSize({width - 32, height - style.head - 26});
    content_->align(anchor::bottom, {width / 2, 14});

    // Taking this off both sides keeps the title centred and clear of the ornaments.
    const float ornamentEnd =
        style.ornamentAt.x + 0.75f * Sprite(style.ornament).size().width;  // its thick part
    title_ = &add(createLabel({.size = QVFont::qv_22,
                               .color = titleColor,
                               .outline = QVColor::black,
                               .box = {width - 2 * ornamentEnd, 32},
                               .align = Align::Centre,
                               .verticalAlign = VerticalAlign::Middle}),
                  2);
    title_->setPosition({width / 2, height - style.head + 16});
    closeButton_ = &add(createButton({.images = {"close_btn_normal.png", "close_btn_press.png"}}), 2);
    closeButton_->setPosition({width - style.closeRight, height - style.head + 10});
    title_->setName("labelTitle");
    closeButton_->setName("btnClose");
    content_->setName("nodeContent");
}

std::unique_ptr<Node> createContentBackground(Size size, Vec2 shift, std::string_view image) {
    auto ground = std::make_unique<Node>();
    ground->setSize(size);
    // Only the two pictures move by the shift; the returned node keeps its own size.
    const Vec2 middle = size.at(anchor::centre) + shift;
    auto& bg = ground->make<NineSlice>(image, size);
    bg.setPosition(middle);
    bg.setOpacity(242.25f);
    bg.setName("bg");
    auto& border = ground->make<NineSlice>("new_scale9_inner_frame.png", size);
    border.setPosition(middle);
    border.setName("subBg");
    return ground;
}

// --- In layout files

namespace {

struct FramePartOptions {
    FRAME_STYLE style = FRAME_STYLE::eMin;
    Size size;  ///< none: the usual one of the style
    Words title;
};
struct FramePart : FrameLayout {
    explicit FramePart(const FramePartOptions& options)
        : FrameLayout(options.style, sizeFor(options.style, options.size)) {
        title().setText(options.title);
        // A tap on the frame's body must not reach the dark layer behind, which closes the screen.
        onTouch([](const Touch&) { return TouchAnswer::Claim; });
    }
};

struct BackgroundPartOptions {
    Size size;
};
struct BackgroundPart : Node {
    explicit BackgroundPart(const BackgroundPartOptions& options) {
        setSize(options.size);
        add(createContentBackground(options.size));
    }
};

}  // namespace

template <>
Choices<FRAME_STYLE> choicesOf() {
    return {{"min", FRAME_STYLE::eMin},
            {"mid", FRAME_STYLE::eMid},
            {"midEx1", FRAME_STYLE::eMidEx1},
            {"big", FRAME_STYLE::eBig}};
}

template <>
Fields<FramePartOptions> fieldsOf() {
    return {{"style", &FramePartOptions::style},
            {"size", &FramePartOptions::size},
            {"title", &FramePartOptions::title}};
}

template <>
Fields<BackgroundPartOptions> fieldsOf() {
    return {{"size", &BackgroundPartOptions::size, required}};
}

static const LayoutKind<FramePart, FramePartOptions> kind("frame");
static const LayoutKind<BackgroundPart, BackgroundPartOptions> backgroundKind("contentBackground");
