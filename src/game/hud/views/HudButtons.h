#pragma once

#include <string_view>

class Node;

/// Does what a tap on a function's button leads to. The main screen owns the buttons; tips point at them.
void pressHudButton(std::string_view id, Node& button);
