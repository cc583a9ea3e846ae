/*
 * Lays out a row in one pass over its children, each taking 105 with its gap, then scales the row
 * as a whole.
 */
#include "game/lord/views/FunctionIcons.h"

#include "engine/nodes/Node.h"
#include "ui/widgets/Positions.h"

#include <algorithm>

void spreadFunctions(Node& row, float room) {
    constexpr float width = 80, gap = 25, widestName = width + gap - 12;
    const int count = int(row.children().size());
    int index = 0;
    for (const auto& cell : row.children()) {
        cell->setPosition({getIndexPos(width, gap, count, ++index), 0});
        if (Node* name = cell->child("name"); name && name->size().width > widestName)
            name->setScale(widestName / name->size().width);
    }
    // Five cells need 525, so a room of 420 gives 0.8; a wider room never enlarges the row.
    if (count > 0) row.setScale(std::min(1.0f, room / (float(count) * (width + gap))));
}
