#pragma once

#include "engine/nodes/Node.h"

#include <functional>

class Layout;
struct SummonCard;

/// One card of a draw. It is hidden until it flies to its place, face down.
class SummonCardItem : public Node {
public:
    SummonCardItem(const SummonCard& card, bool isTop);

    void moveToEndPosition(Vec2 place, std::function<void()> landed);
    void turn(std::function<void()> turned);

protected:
    /// With an empty face.
    explicit SummonCardItem(bool isTop);
    Node& face() const;

private:
    void showItem(const SummonCard& card);
    void showHero(const SummonCard& card);

    Layout& page_;
    bool isTop_;
};
