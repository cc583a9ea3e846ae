#pragma once

#include "game/shop/PaymentTable.h"

#include <memory>
#include <string>

class Layout;
class Node;

// What the cards of the payment screen and the detail of a package have in common.

/// The row of a package; a usual one stands in for a package that the table doesn't know.
const PaymentRow& packageOf(const std::string& id);

struct PackageReward {
    enum Kind { Plain, Bonus, Daily };

    std::string id;
    double count = 0;
    Kind kind = Plain;
};
/// One thing that a package holds, on a layout with the parts "name", "count" and "icon".
std::unique_ptr<Layout> createRewardLine(const char* layout, const PackageReward& reward);

/// Shows the price before, the price on the button that buys the package, and how long it is still for sale.
void showTerms(const Layout& page, const std::string& id, double end_time);

/// A tap on the node explains the item.
void explainOnTap(Node& node, const std::string& item);
