/*
 * Draws a text by cutting one cell per character out of a strip; the node's width follows the
 * length of the text.
 */
#include "engine/nodes/DigitStrip.h"

#include "engine/drawing/Canvas.h"

#include <utility>

DigitStrip::DigitStrip(DigitStripOptions options) : options_(std::move(options)) {
    // Goes through setText() so that the box fits the first text too.
    setText(std::move(options_.text));
}

void DigitStrip::setText(std::string text) {
    options_.text = std::move(text);
    setSize({options_.cell.width * options_.text.size(), options_.cell.height});
}

void DigitStrip::draw(Canvas& canvas) {
    canvas.setShader(shader_.get());
    const auto [width, height] = options_.cell;
    for (std::size_t i = 0; i < options_.text.size(); ++i) {
        // With '0' first and cells 20 wide, '7' is cut at x = 140.
        const Rect cell{width * (options_.text[i] - options_.first), 0, width, height};
        // A character that the strip lacks leaves its cell empty.
        if (cell.x < 0 || cell.right() > options_.strip.size.width) continue;
        canvas.picture(options_.strip.cut(cell), {width * i, 0, width, height});
    }
}
