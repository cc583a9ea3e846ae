#pragma once

#include "engine/nodes/Node.h"

#include <functional>

class Layout;
struct ChargeOffer;

/// A diamond package in the top-up window: its diamonds, those on top, its items and its price.
class chargeItem : public Node {
public:
    chargeItem(const ChargeOffer& offer, std::function<void()> clicked);
};
