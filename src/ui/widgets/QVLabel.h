#pragma once

#include "engine/Colors.h"
#include "engine/text/Label.h"

#include <memory>
#include <optional>

/// The sizes of the game's texts; without one a label has `qv_20`.
namespace QVFont {
inline constexpr float qv_12 = 12, qv_14 = 14, qv_16 = 16, qv_18 = 18, qv_19 = 19, qv_20 = 20, qv_22 = 22,
                       qv_24 = 24, qv_25 = 25, qv_30 = 30, qv_35 = 35;
}

/// A text for a screen, placed by its left end, its middle or its right end as `align` says:
///
///     add(createLabel({.text = "word_ok", .size = 22, .color = QVColor::ricewhite})).setPosition({480, 90});
inline std::unique_ptr<Label> createLabel(LabelOptions options) {
    return std::make_unique<Label>(std::move(options));
}

/// What widgets take for the texts on them: words in the widget's own look, or a label with a look of its
/// own.
struct LabelText {
    Words words;
    std::optional<LabelOptions> own;

    LabelText() = default;
    LabelText(const char* key) : words(key) {}
    LabelText(Words words) : words(std::move(words)) {}
    LabelText(Finished text) : words(std::move(text)) {}
    LabelText(LabelOptions own) : own(std::move(own)) {}

    bool isEmpty() const { return (own ? own->text : words).text().empty(); }
    /// The label's own options, or `usual` with these words if it has none.
    LabelOptions options(LabelOptions usual) const {
        if (own) return *own;
        usual.text = words;
        return usual;
    }
    /// Like `options`, for dark backgrounds: a label that sets no colour takes that of `usual` instead of
    /// black.
    LabelOptions onDark(const LabelOptions& usual) const {
        LabelOptions label = options(usual);
        if (label.color == LabelOptions().color) label.color = usual.color;
        return label;
    }
};

/// Reads a text key, or a map of label options.
bool readValue(LabelText& value, const Data& data, Reading& reading);
