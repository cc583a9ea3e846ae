/*
 * Writes text into images in two ways: fit scales a short text until its visible ink fills a box,
 * and writeId stacks the words of an id in lines. Both do nothing without a font. They share one
 * typeface, and the public methods hold the mutex while they use it. measure takes no lock itself:
 * its caller must hold the mutex, which cannot be locked twice, and must have checked the font.
 */
#include "engine/standins/Letters.h"

#include "engine/standins/Palette.h"
#include "engine/text/TextImage.h"
#include "engine/text/Typeface.h"

#include <algorithm>
#include <cctype>
#include <vector>

namespace {

/// "CALL_REEL2" and "callReel2" have two lines; what would be a fourth one stays in the third.
std::vector<std::string> linesOf(std::string_view id) {
    std::vector<std::string> lines(1);
    char last = 0;
    for (const char c : id) {
        // An underscore or a capital after a small letter begins a word. A line of one character
        // is not left alone: "a_big_tree" gives "a big" and "tree".
        const bool begins = c == '_' || (std::isupper(static_cast<unsigned char>(c)) &&
                                         std::islower(static_cast<unsigned char>(last)));
        if (begins && lines.size() < 3 && lines.back().size() > 1)
            lines.emplace_back();
        else if (begins)
            lines.back() += ' ';
        if (c != '_') lines.back() += c;
        last = c;
    }
    return lines;
}

}  // namespace

Letters::Letters(const std::string& fontPath) : face_(Typeface::open(fontPath)) {}
// Defined here because unique_ptr needs the complete Typeface to delete it, and the header only
// declares the class.
Letters::~Letters() = default;

/// What is seen of the text at a size of 64: signs fill their line in very different ways.
Letters::Ink Letters::measure(std::string_view text) const {
    constexpr int size = 64;
    Image image(size * 2 * int(text.size()), size * 2);
    const Vec2 middle{image.width / 2.0f, image.height / 2.0f};
    writeText(image, *face_, {.text = text, .size = size, .centre = middle, .bold = true});
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            if (image.at(x, y)[3] < 128) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    if (right <= left) return {};
    const Rect ink{float(left), float(top), float(right - left), float(bottom - top)};
    // Divided by the trial size, so that fit can scale it: ink 32 pixels wide gives 0.5.
    return {(ink.centre() - middle) * (1.0f / size), {ink.width / size, ink.height / size}};
}

bool Letters::canWrite(std::string_view text) const {
    if (!face_ || text.empty()) return true;
    const std::lock_guard lock(oneAtATime_);
    std::vector<ShapedGlyph> glyphs;
    face_->shape(text, 0, text.size(), glyphs);
    // Glyph 0 is what a font gives for a character it lacks.
    return std::none_of(glyphs.begin(), glyphs.end(),
                        [](const ShapedGlyph& each) { return each.glyph == 0; });
}

void Letters::fit(Image& image, std::string_view text, const Rect& box, const Paint& paint) const {
    if (!face_) return;
    const std::lock_guard lock(oneAtATime_);
    const Ink ink = measure(text);
    if (ink.size.width <= 0) return;
    // The tighter side decides: ink of 0.5 by 0.8 in a box of 80 by 80 allows 160 and 100, so the
    // size is 100.
    const float size = std::min(box.width / ink.size.width, box.height / ink.size.height);
    ImageText line{.text = text, .size = size, .centre = box.centre() - ink.centre * size, .bold = true};

    Image letters(image.width, image.height);
    writeText(letters, *face_, line);
    // Set only after the plain letters are written, since those serve as the mask for the paint.
    // The dark, outlined text goes on the image first and the painted letters cover its middle.
    line.outline = line.color = faded(palette::ink, 0.75f);
    line.outlineWidth = std::max(1.0f, size / 18);
    writeText(image, *face_, line);
    Sketch(image).stamp(letters, paint);
}

void Letters::writeId(Image& image, std::string_view id, const Rect& box, Color color) const {
    if (!face_) return;
    const std::vector<std::string> lines = linesOf(id);
    // One or two lines take 0.45 of the box each, three take a third. linesOf returns at least one
    // line, so the division holds.
    const float height = std::min(box.height / lines.size(), box.height * 0.45f);
    const std::lock_guard lock(oneAtATime_);
    float y = box.centre().y - height * (lines.size() - 1) / 2;
    for (const std::string& line : lines) {
        writeText(image, *face_,
                  {.text = line,
                   .size = height * 0.95f,
                   .centre = {box.centre().x, y},
                   .color = color,
                   .outline = faded(palette::ink, 0.8f),
                   .outlineWidth = std::max(1.0f, height / 14),
                   .bold = true,
                   .widest = box.width});
        y += height;
    }
}
