#pragma once

#include "base/Words.h"
#include "engine/Colors.h"

#include <memory>
#include <string>

class Node;

/// How a kind of surprise box looks. An unknown kind looks like the first.
struct BoxLook {
    std::string picture;
    Finished name;
    Color color;
};
BoxLook boxLookOf(int box_id);

/// Creates the beams of light that turn behind a box for ever, 320 x 320 around the middle.
std::unique_ptr<Node> createBoxRays();
