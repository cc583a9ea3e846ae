#pragma once

#include "engine/nodes/Node.h"
#include "game/shop/payment/PaymentRecords.h"

#include <functional>
#include <vector>

class Layout;
class QVButton;

/// The special offers of the top-up window: a strip of cards, and what the one in front holds and costs.
class ChargeOfferStrip : public Node {
public:
    /// `ended` is called when the time of an offer is over.
    ChargeOfferStrip(std::vector<ChargeOffer> offers, std::function<void()> ended);

private:
    void addCards(const std::function<void()>& ended);
    void addSelectors();
    void selectDailyRwdIndex(int index);
    void showSelected();

    std::vector<ChargeOffer> offers_;
    std::size_t selected_ = 0;
    Layout& page_;
    std::vector<QVButton*> selectors_;
};
