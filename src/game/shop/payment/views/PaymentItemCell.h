#pragma once

#include "engine/nodes/Node.h"

#include <string>

class Layout;
struct PaymentRow;

/// The large card of a package: what it is, a part of what it holds, and its price.
class PaymentItemCell : public Node {
public:
    /// `end_time`: see `PaymentOffers`.
    PaymentItemCell(const std::string& id, double end_time);

private:
    void showPicture(const PaymentRow& package);
    void showRewards(const PaymentRow& package);

    Layout& page_;
};

/// The small card of a diamond package.
class NormalItemCell : public Node {
public:
    explicit NormalItemCell(const std::string& id);
};
