#pragma once

#include "ui/icons/QVIcons.h"

namespace EquipResolveLayout {

/// A cell of 80 x 80 for a grid of items, not greyed at first. It takes no touches until it gets a handler.
inline std::unique_ptr<Icon<ItemIconData>> create(const std::string& id, double count, bool canGrey) {
    auto cell = createIcon({.id = id, .num = count, .bGary = false},
                           {.style = ICON_TYPE::LIGHT_ITEM, .skipEvent = true, .grey = canGrey});
    cell->setName(id);
    return cell;
}

}  // namespace EquipResolveLayout
