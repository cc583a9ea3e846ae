// The plain parts of layout files. Widgets make themselves known in files of their own.

#include "engine/layout/LayoutKind.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"

#include <string>

namespace {

struct NodeOptions {
    Size size;
};
// LayoutKind::make() builds a widget from a single options object. This struct and those like it
// below unpack theirs into what the base class takes.
struct PlainNode : Node {
    explicit PlainNode(const NodeOptions& options) { setSize(options.size); }
};

// Fields that a file leaves out keep the values given here, so a picture is flipped only on
// request.
struct PictureOptions {
    std::string image;
    bool flipX = false;
    bool flipY = false;
};
struct PicturePart : Sprite {
    explicit PicturePart(const PictureOptions& options) : Sprite(options.image) {
        setFlipped(options.flipX, options.flipY);
    }
};

struct NineSliceOptions {
    std::string image;
    Size size;
    Rect middle;  ///< of the picture, which is stretched; none: the middle third
};
struct NineSlicePart : NineSlice {
    explicit NineSlicePart(const NineSliceOptions& options)
        : NineSlice(options.image, options.size, options.middle) {}
};

struct BarOptions {
    std::string image;
    BarFill fill = BarFill::Left;
    float share = 1;
};
struct BarPart : Bar {
    explicit BarPart(const BarOptions& options) : Bar(options.image, options.fill) {
        setShare(options.share);
    }
};

}  // namespace

// These words are what layout files contain. Changing one breaks the files that use it, while the
// enumerators may be renamed freely.
template <>
Choices<Align> choicesOf() {
    return {{"left", Align::Left}, {"centre", Align::Centre}, {"right", Align::Right}};
}

template <>
Choices<VerticalAlign> choicesOf() {
    return {
        {"top", VerticalAlign::Top}, {"middle", VerticalAlign::Middle}, {"bottom", VerticalAlign::Bottom}};
}

template <>
Choices<BarFill> choicesOf() {
    return {{"left", BarFill::Left},
            {"bottom", BarFill::Bottom},
            {"middle", BarFill::Middle},
            {"ring", BarFill::Ring}};
}

// The size is not required, so a plain node can serve merely to group its children.
template <>
Fields<NodeOptions> fieldsOf() {
    return {{"size", &NodeOptions::size}};
}

// Label takes its options as they are and needs no struct of its own here. None of the fields is
// required, not even the text.
template <>
Fields<LabelOptions> fieldsOf() {
    return {
        {"text", &LabelOptions::text},
        {"size", &LabelOptions::size},
        {"color", &LabelOptions::color},
        {"font", &LabelOptions::font},
        {"bold", &LabelOptions::bold},
        {"outline", &LabelOptions::outline},
        {"outlineWidth", &LabelOptions::outlineWidth},
        {"shadow", &LabelOptions::shadow},
        {"shadowOffset", &LabelOptions::shadowOffset},
        {"box", &LabelOptions::box},
        {"align", &LabelOptions::align},
        {"verticalAlign", &LabelOptions::verticalAlign},
    };
}

// Without an image there is nothing to show. When readFields() fails, LayoutKind::make() returns
// no node, and the part is left out together with its children.
template <>
Fields<PictureOptions> fieldsOf() {
    return {{"image", &PictureOptions::image, required},
            {"flipX", &PictureOptions::flipX},
            {"flipY", &PictureOptions::flipY}};
}

// The size is required too, since it says how far the picture is to be stretched.
template <>
Fields<NineSliceOptions> fieldsOf() {
    return {{"image", &NineSliceOptions::image, required},
            {"size", &NineSliceOptions::size, required},
            {"middle", &NineSliceOptions::middle}};
}

// Only the image must be given; the other two fall back to a fill from the left and a share of 1.
template <>
Fields<BarOptions> fieldsOf() {
    return {
        {"image", &BarOptions::image, required}, {"fill", &BarOptions::fill}, {"share", &BarOptions::share}};
}

namespace {

// Constructing these objects enters the kinds in the registry; the strings, not the variable
// names, are what files use. They stand below the fieldsOf() specialisations because the language
// wants a specialisation declared before its first use.
const LayoutKind<PlainNode, NodeOptions> node("node");
const LayoutKind<Label, LabelOptions> label("label");
const LayoutKind<PicturePart, PictureOptions> picture("picture");
const LayoutKind<NineSlicePart, NineSliceOptions> nineSlice("nineSlice");
const LayoutKind<BarPart, BarOptions> bar("bar");

}  // namespace
