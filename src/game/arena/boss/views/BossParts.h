#pragma once

#include "base/Words.h"

#include <string>

class Layout;
class Node;

// Small pieces that several screens around the world bosses have.

/// A text that is longer than the area of a layout in which it can be scrolled.
void addScrollingText(Node& area, const Finished& markup, float size);
/// The part "rank" of a row shows a place, "portrait" a lord's head.
void showPlace(const Layout& row, int rank);
void showPortrait(const Layout& row, const std::string& img, const std::string& head);
