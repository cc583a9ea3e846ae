#pragma once

#include "engine/nodes/Node.h"

class Layout;
struct MonthCard;

/// The ordinary month card among the days of login: whether the player has it, for how long, and whether
/// today's reward waits. It leads to the page of the month cards.
class ActivityMonthCardItem : public Node {
public:
    ActivityMonthCardItem();

private:
    void refresh();
    void buttonStatus(const MonthCard& card);

    Layout* cell_;
};
