#pragma once

#include "engine/widgets/ScrollView.h"

/// Cards of one size side by side, three of them in view. Placed by its top left corner.
class CardStrip : public ScrollView {
public:
    static constexpr int inView = 3;

    explicit CardStrip(Size card);

    Node& addCard(std::unique_ptr<Node> card);
    void clear();

    /// Puts this card, counted from 0, at the left end, or as near to it as the strip goes.
    void showFrom(int card);
    /// Scrolls by so many views to the right.
    void turnPage(int pages);

private:
    Vec2 offsetAt(float x) const;

    Size card_;
    int count_ = 0;
};
