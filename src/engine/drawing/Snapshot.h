#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Picture.h"

#include <functional>
#include <string>

class Node;
class Scope;

/// Draws a node into a picture of its own, as sharp as the screen: texts filled with a picture, numbers put
/// together from a strip. The picture shows the box of this size at the node's corner, on a ground that is
/// transparent unless told otherwise.
Picture snapshotOf(Node& node, Size size, Color ground = {0, 0, 0, 0});

/// Writes what the scene shows into a PNG file. The callback comes on the frame loop and tells whether the
/// file is there.
void saveScreen(const Scope& owner, const std::string& path, std::function<void(bool saved)> done);
