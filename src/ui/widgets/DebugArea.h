#pragma once

#include "engine/nodes/ColorLayer.h"
#include "ui/widgets/QVColor.h"

#include <memory>

/// Shows how large a widget is, while its screen is being made. Only in debug builds.
inline void showDebugArea([[maybe_unused]] Node& widget, [[maybe_unused]] Color color = QVColor::green) {
#ifndef NDEBUG
    widget.add(std::make_unique<ColorLayer>(color, widget.size()), -1).setOpacity(100);
#endif
}
