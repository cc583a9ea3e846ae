#pragma once

#include "game/activity/theme/ThemeRecords.h"

#include <vector>

class Node;

namespace eggLogView {

/// Lists the eggs smashed lately beside a node. The next touch closes it.
void pop(const std::vector<SmashedEgg>& log, Node& anchor);

}  // namespace eggLogView
