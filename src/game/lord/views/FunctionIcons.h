#pragma once

class Node;

/// Sets the children of `row`, the icons of new functions, side by side around its origin. The row shrinks
/// if it would be wider than `room`, and so does each label "name" that would reach its neighbour.
void spreadFunctions(Node& row, float room);
