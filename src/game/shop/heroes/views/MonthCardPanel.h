#pragma once

#include "engine/nodes/Node.h"

class Layout;
class QVButton;
struct HeroMonthCard;

/// Recommends the month card, and pays its owner each day.
class MonthCardPanel : public Node {
public:
    MonthCardPanel();

private:
    void showCard(const HeroMonthCard& card);
    void act();

    Layout& page_;
    QVButton& button_;
    bool hasCard_ = false;
};
