#pragma once

#include "engine/layout/Layout.h"

/// Loads a layout in another size than that of its file. The parts keep to the edges that they name, as those
/// of a full screen do.
std::unique_ptr<Layout> loadLayout(std::string_view file, Size size);
