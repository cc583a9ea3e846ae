#pragma once

#include "engine/Colors.h"
#include "engine/Label.h"

#include <memory>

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
