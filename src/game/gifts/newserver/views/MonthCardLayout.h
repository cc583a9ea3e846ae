#pragma once

#include "engine/nodes/Node.h"
#include "game/activity/ActivityRecords.h"

#include <string>

class Layout;

/// The terms of a card whose purchase brings so many diamonds.
std::string monthCardRules(double diamonds);

/// A month card as the reward centre sells it and pays its owner.
class MonthCardLayout : public Node {
public:
    MonthCardLayout(MonthCardKind kind, const MonthCard& card);

    void refresh(const MonthCard& card);

private:
    void addRewards(const MonthCardProduct& product);
    void addBonus(const MonthCardProduct& product);
    void showValidity(const MonthCard& card);
    void act() const;

    const MonthCardKind kind_;
    Layout& panel_;
};
