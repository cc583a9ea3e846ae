#pragma once

#include "engine/Geometry.h"

#include <memory>
#include <string>

class Node;
class Sprite;

/// Loops the animation that has a sheet of its own name.
std::unique_ptr<Sprite> createMapAnimation(const std::string& name, float secondsPerFrame);

/// Fills an area of the parent with a large picture, under its other children. The picture is loaded beside
/// the frame loop, so it may come some frames later.
void addGround(Node& parent, const std::string& image, Rect area);

/// The picture of a chapter's map or a stage's battlefield, or the fallback where there is none.
std::string pictureOfScene(const std::string& scene, const std::string& fallback);

/// Three stars in a bow around the node's position: the middle one on it, the others smaller and lower.
struct StarBow {
    float apart = 0, drop = 0;
    float outerScale = 1, middleScale = 1;
    int lit = 0;
};
std::unique_ptr<Node> createStarBow(const StarBow& bow);
