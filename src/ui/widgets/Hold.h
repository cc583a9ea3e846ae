#pragma once

#include <functional>

class Node;

/// Lets any node be tapped and held. While a finger rests on it, `held` is called after `first` seconds and
/// then every 0.3 s with a count that grows from 1 to 10. A move of more than 20 points ends the hold, as
/// does a list that begins to scroll; a mask that appears meanwhile does not. No tap follows a hold.
///
///     onClick(cell, [this] { askCount(); }, [this](int count) { feed(count); });
void onClick(Node& node, std::function<void()> tapped, std::function<void(int count)> held,
             float first = 0.5f);
