#pragma once

#include "game/task/sevendays/SevenDayTables.h"

#include <memory>

class Layout;
class Node;

// The pages of a day, each 480 x 388. They follow the event's record by themselves.

/// The tasks of one panel.
std::unique_ptr<Node> createSevenDayCommonView(int day, TAB_TYPE panel);
/// The day's discount offers, as a list.
std::unique_ptr<Node> createSevenDayDiscountView(int day);
/// The day's first rush-buy offer, as a poster.
std::unique_ptr<Node> createSevenDayRushBuyView(int day);

inline constexpr float sevenDayPageWidth = 480, sevenDayPageHeight = 388;

/// Fills the part "rewards" of a row of either list.
void showSevenDayGoods(Layout& row, const Amounts<double>& goods);
