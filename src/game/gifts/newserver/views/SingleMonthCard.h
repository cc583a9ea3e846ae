#pragma once

#include <memory>

class Node;

/// The ordinary month card in the event window.
std::unique_ptr<Node> createSingleMonthCard();
