/*
 * Runs the dialog that buys several of one item for diamonds. The options give the panel its
 * starting count, maximum and price, and the confirmed count goes on to `buy`. That checks the
 * diamonds before it sends the request and closes the dialog, while the close button closes it
 * without sending anything.
 */
#include "game/items/lists/views/BatchBuyItem.h"

#include "core/messages/SoundMessages.h"
#include "game/items/HItemsCommand.h"
#include "game/items/lists/ItemOffers.h"
#include "game/items/views/ItemCountPanel.h"
#include "game/shop/ItemSellTable.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

const ScreenRow<Mediator<BatchBuyItem, REMOVE_BATCHBUYVIEW>> row{
    ScreenTable::Common, 69, {.item_id = "SPD2", .need_num = 1000}};

// The floor of the maximum: a `max_num` of 200 still allows 500, and one of 800 allows 800.
constexpr int usualMaximum = 500;

}  // namespace

void BatchBuyItem::build() {
    const auto& [id, item_num, max_num, need_num] = options();
    // An explicit `item_num` wins, even if it is 0; otherwise the count that covers the need is
    // worked out.
    auto& panel =
        make<ItemCountPanel>("batch_buy_item.layout", id,
                             ItemCountOptions{.first = item_num.value_or(neededToBuy(id, need_num)),
                                              .most = std::max(usualMaximum, max_num.value_or(0)),
                                              .priceOf = [this](int count) { return priceOf(count); },
                                              .countCaption = "word_number",
                                              .showsTips = true});
    panel.confirmed.connect(contentScope(), [this](int count) {
        buy(count);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    panel.page().part<FrameLayout>("frame").closeButton().onClicked([] {
        _GSN(REMOVE_BATCHBUYVIEW{});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

// The panel calls this for its counts and `buy` calls it again, so the price shown and the price
// checked come from the same formula.
double BatchBuyItem::priceOf(int count) const { return itemSell[options().item_id].D_purchase * count; }

void BatchBuyItem::buy(int count) {
    // When the diamonds do not suffice, nothing is sent and no close message goes out from here.
    if (!hasDiamonds(contentScope(), priceOf(count))) return;
    _GPHP<HItemsProxy>()->requestBuyItem(options().item_id, count);
    _GSN(REMOVE_BATCHBUYVIEW{});
}
