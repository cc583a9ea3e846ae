#pragma once

#include <functional>
#include <memory>

class Node;
struct FireSoldier;

/// How many soldiers of a kind are to go, for a `QVCommonMinFrame`. `close` is called when the server has
/// agreed.
std::unique_ptr<Node> newCityDismissal(const FireSoldier& info, std::function<void()> close);
