#include "engine/text/Label.h"

#include "engine/Engine.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextMesh.h"

#include <algorithm>
#include <utility>

namespace {

/// A text that doesn't fit into its box, or has a word that is wider, is drawn smaller, as long as it can be
/// read. Where the height may grow, that is done only if it keeps the word whole, and not for one that a
/// player has made up: a line with room for some thirty letters holds every word of a language.
std::shared_ptr<const TextLayout> layoutFor(const LabelOptions& options, const std::string& text) {
    constexpr float smallestShare = 0.5f, widestWord = 16;  // of the letters' size
    Fonts& fonts = engine().fonts();
    const FontLook* look = fonts.look(options.font);
    const float wanted = look ? look->size : options.size;
    const auto layOutAt = [&](float size) {
        return fonts.layOut(text, options.font, size, options.box.width);
    };
    const bool mayGrow = options.box.height <= 0;
    const auto fits = [&](const TextLayout& layout) {
        const bool isInside = mayGrow || layout.lines.size() < 2 || layout.size.height <= options.box.height;
        return isInside && !layout.splitsWords;
    };
    const auto usual = layOutAt(wanted);
    if (mayGrow && options.box.width >= widestWord * wanted) return usual;
    auto layout = usual;
    for (float size = wanted - 1; size >= wanted * smallestShare && !fits(*layout); --size)
        layout = layOutAt(size);
    return mayGrow && !fits(*layout) ? usual : layout;
}

Size sizeIn(Size box, Size text) {
    return {box.width > 0 ? box.width : text.width, box.height > 0 ? box.height : text.height};
}

TextLook lookOf(const LabelOptions& options) {
    if (const FontLook* look = engine().fonts().look(options.font)) return look->letters;
    return {options.color,        options.bold,   options.outline,
            options.outlineWidth, options.shadow, options.shadowOffset};
}

}  // namespace

struct Label::Lines {
    std::string text;
    std::shared_ptr<const TextLayout> layout;
    TextMesh mesh;
};

Label::Label(LabelOptions options) : options_(std::move(options)), lines_(std::make_unique<Lines>()) {
    setAnchor({shareBefore(options_.align), 0.5f});
    lines_->text = engine().textOf(options_.text);
    layOut();
}

Label::~Label() = default;

void Label::setText(Words text) {
    std::string shown = engine().textOf(text);
    options_.text = std::move(text);
    if (shown == lines_->text) return;
    lines_->text = std::move(shown);
    layOut();
}

const std::string& Label::text() const { return lines_->text; }

void Label::setNum(double number) {
    if (engine().fonts().look(options_.font)) return;
    if (!count_)
        count_ = std::make_unique<CountUp>(
            *this, [this](std::string digits) { setText(Finished{std::move(digits)}); });
    count_->to(number);
}

void Label::setColor(Color color) {
    if (color == options_.color) return;
    options_.color = color;
    lines_->mesh = {};
}

void Label::setOptions(LabelOptions options) {
    options_ = std::move(options);
    lines_->text = engine().textOf(options_.text);
    layOut();
}

void Label::setSize(Size box) {
    if (box == options_.box) return;
    options_.box = box;
    layOut();
}

Size Label::measure(const LabelOptions& options) {
    return sizeIn(options.box, layoutFor(options, engine().textOf(options.text))->size);
}

void Label::layOut() {
    lines_->layout = layoutFor(options_, lines_->text);
    lines_->mesh = {};
    Node::setSize(sizeIn(options_.box, lines_->layout->size));
}

void Label::draw(Canvas& canvas) {
    // Letters may stick out of their box, and a long text out of a small one.
    const Size text = lines_->layout->size;
    const float wide = options_.size + std::max(0.0f, text.width - size().width);
    const float high = options_.size + std::max(0.0f, text.height - size().height);
    if (!canvas.sees({-wide, -high, size().width + 2 * wide, size().height + 2 * high})) return;

    const float pixelsPerPoint = engine().pixelsPerPoint();
    if (lines_->mesh.pixelsPerPoint() != pixelsPerPoint) {
        const TextLayout& layout = *lines_->layout;
        const float top =
            size().height - (size().height - layout.size.height) * shareBefore(options_.verticalAlign);
        std::vector<Vec2> places;
        for (const TextLine& line : layout.lines) {
            places.push_back(
                {(size().width - line.width) * shareBefore(options_.align), top - line.baseLine});
        }
        const TextLook look = lookOf(options_);
        lines_->mesh.build(engine().fonts().atlas(), pixelsPerPoint, layout, {&look, 1}, places);
    }
    lines_->mesh.draw(canvas);
}
