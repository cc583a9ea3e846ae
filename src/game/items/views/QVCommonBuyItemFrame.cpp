/*
 * Offers counts within the shop's limits, with the price for each, and sends the purchase once the
 * diamonds suffice.
 */
#include "game/items/views/QVCommonBuyItemFrame.h"

#include "engine/layout/LayoutBox.h"
#include "game/items/ItemShop.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/screens/Views.h"

#include <utility>

static const ViewRow<QVCommonBuyItemFrame> row{"app.ui.QVCommonBuyItemFrame", BuyItemAmount{.id = "IC"}};

// The base is initialised first, so it gets copies of the id and the callback before `item` is
// moved into `item_`.
QVCommonBuyItemFrame::QVCommonBuyItemFrame(BuyItemAmount item)
    : ItemAmountView("word_buy", "buyItem.layout", item.id, item.done), item_(std::move(item)) {
    if (item_.isDaily) endWithDay(*this);
}

ItemCountOptions QVCommonBuyItemFrame::countOptions() const {
    const auto [step, most] = ItemShop::limitsOf(item_);
    // The step is the smallest count, too: a step of 10 with `most` 50 starts at 10 and ends at
    // 50.
    return {.first = step,
            .least = step,
            .most = most,
            .step = step,
            .priceOf = [this](int count) { return ItemShop::priceOf(item_, count); },
            .countCaption = "castle_number"};
}

void QVCommonBuyItemFrame::bindParts() {
    page().part("dailyGap").setVisible(item_.isDaily);
    page().part<LayoutBox>("countLine").layOut();
}

void QVCommonBuyItemFrame::confirm(int count) {
    // The price is worked out again for the confirmed count. If the diamonds don't suffice,
    // nothing is bought, and the dialog closes only if the callback given here is run.
    if (!hasDiamonds(scope(), ItemShop::priceOf(item_, count), [this] { finish(); })) return;
    finish();
    gItemShop->handleBuyItemInShop(id_, count);
}
