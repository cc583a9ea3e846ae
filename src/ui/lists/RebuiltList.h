#pragma once

#include "engine/widgets/ListView.h"

#include <algorithm>

/// Lets `addRows` make the rows of a list anew. What is in sight keeps its place, as far as there still are
/// rows for it.
template <class AddRows>
void rebuildInPlace(ListView& list, AddRows addRows) {
    const float top = list.offset().y + list.content().size().height;
    list.removeRows();
    addRows();
    list.scrollToTop();
    const float highest = list.offset().y;
    list.setOffset({0, std::clamp(top - list.content().size().height, highest, std::max(highest, 0.0f))});
}
