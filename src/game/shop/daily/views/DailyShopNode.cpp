/*
 * Sends the daily page's purchases and refreshes through `HShopProxy` and leads to
 * `SHOW_PAYMENT_VIEW` when more diamonds are wanted.
 */
#include "game/shop/daily/views/DailyShopNode.h"

#include "core/messages/SoundMessages.h"
#include "game/shop/HShopCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/screens/NotificationCenter.h"

PurchaseTerms DailyShopNode::termsOf(const DailyOffer& offer) const {
    PurchaseTerms terms = DailyPage::termsOf(offer);
    // One key for both ways of paying: whoever stops the question for one stops it for the other.
    terms.promptKey = "daily_shop_buy_item";
    terms.topUp = [] { _GSN(SHOW_PAYMENT_VIEW{}); };
    return terms;
}

void DailyShopNode::buy(const DailyOffer& offer) {
    _GPHP<HShopProxy>()->requestBuyDailyItem(offer.id, offer.buy_type);
}

void DailyShopNode::refreshStore() { _GPHP<HShopProxy>()->requestDailyShopRefresh(); }
void DailyShopNode::topUp() { _GSN(SHOW_PAYMENT_VIEW{}); }
void DailyShopNode::tapped() { _GSN(PLAY_DEFAULT_MUSIC{}); }
