#pragma once

#include <functional>

class Node;

/// Shows the maker's logo over the first screen for a second, then calls `done`.
void showSplash(Node& scene, std::function<void()> done);
