#pragma once

#include "ui/lists/QVScrollList.h"

/// Adds a list that fills a node, usually one that a layout has placed.
inline QVScrollList& addListIn(Node& area, Vec2 gridSpace = {}) {
    auto& list = area.make<QVScrollList>(ScrollListOptions{.viewSize = area.size(), .gridSpace = gridSpace});
    list.setPosition({0, area.size().height});
    return list;
}
