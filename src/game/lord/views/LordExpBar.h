#pragma once

#include <memory>

class Node;
class QVProgressBar;

/// Makes an animated bar show the lord's experience inside his level, as long as the bar lives. Its text
/// follows every change; its filling follows experience items only, and runs full first when they bring a
/// level.
void followLordExp(QVProgressBar& bar);

/// The strip with such a bar at the foot of the lord's screen.
std::unique_ptr<Node> createLordExpBar();
