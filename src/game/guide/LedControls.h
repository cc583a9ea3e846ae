#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

// What the tutorial and the hints do with the controls of `gControls`.

/// Where the control is on the screen just now; nothing when the id is not registered.
std::optional<Rect> controlRect(std::string_view id);
/// Whether the control's dialog is still zooming in, and so takes no touch.
bool isControlOpening(std::string_view id);
/// Calls the control's own click function, or else taps its centre. Does nothing for an unknown id.
void clickControl(std::string_view id);
/// Taps a point of the screen. The tap has arrived when the call returns, so masks must be out of its way.
void simulateClick(Vec2 point);
