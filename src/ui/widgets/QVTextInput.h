#pragma once

#include "engine/widgets/TextField.h"

#include <memory>

/// A field to type in, on the usual ground unless another is named.
inline std::unique_ptr<TextField> createTextInput(TextFieldOptions options) {
    if (options.image.empty()) options.image = "bar.png";
    return std::make_unique<TextField>(std::move(options));
}
