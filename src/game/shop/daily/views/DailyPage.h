#pragma once

#include "engine/nodes/Node.h"
#include "game/shop/Purchase.h"
#include "game/shop/daily/DailyShopMgr.h"
#include "game/shop/stores/views/GoodsClock.h"

class Layout;

/// Shows the goods of the day, each for diamonds alone and below for fewer diamonds with coins, what the
/// player has, and when other goods come. The two pages differ in their layouts and in what they ask.
class DailyPage : public Node {
protected:
    explicit DailyPage(const char* layout);

    /// Draws the manager's present goods; nothing before the first answer.
    void showGoods();

    virtual PurchaseTerms termsOf(const DailyOffer& offer) const;
    virtual void buy(const DailyOffer& offer) = 0;
    virtual void refreshStore() = 0;
    virtual void topUp() = 0;
    /// Any of its buttons was tapped.
    virtual void tapped() {}
    /// On the button for other goods.
    virtual Finished refreshCaption(int left) const;

    Layout& page_;

private:
    void showPurse();
    std::unique_ptr<Node> createCard(const DailyOffer& offer);

    GoodsClock clock_;
};
