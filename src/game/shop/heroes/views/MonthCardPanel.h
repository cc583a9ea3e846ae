#pragma once

#include "engine/nodes/Node.h"

class Layout;
class QVButton;

/// Recommends the month card, and pays its owner each day.
class MonthCardPanel : public Node {
public:
    MonthCardPanel();

private:
    void showCard();
    void act();

    Layout& page_;
    QVButton& button_;
    bool hasCard_ = false;
};
