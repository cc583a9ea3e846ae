#include "game/items/views/QVCommonBuyItemFrame.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "game/items/ItemShop.h"
#include "game/lord/LordPowerPriceTable.h"
#include "game/shop/ItemSellTable.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/screens/Views.h"

#include <cmath>

static const ViewRow<QVCommonBuyItemFrame> row{"app.ui.QVCommonBuyItemFrame", BuyItemAmount{.id = "IC"}};

QVCommonBuyItemFrame::QVCommonBuyItemFrame(BuyItemAmount item)
    : ItemAmountView("word_buy", item.id, item.done, "word_ok"), item_(std::move(item)) {}

ItemAmountView::Range QVCommonBuyItemFrame::range() const {
    const ItemSellRow& row = itemSell[id_];
    const int step = std::max(row.D_buy_num, 1);
    const bool hasPrice = item_.value || itemSell.find(id_);
    const int most = hasPrice ? item_.maxBuyNum.value_or(row.D_num_limit) : 0;
    return {.first = step, .least = step, .most = most, .step = step, .cap = most};
}

void QVCommonBuyItemFrame::createTexts(Node& panel) {
    panel
        .add(
            createLabel({.text = item::getNameById(id_), .size = QVFont::qv_22, .color = QVColor::ricewhite}))
        .setPosition({120, 150});
    price_ = &addPriceLine(panel, _TC("word_price2"), "D_40_40.png", 118);
    auto& caption = panel.add(createLabel({.text = _TC("castle_number"), .color = QVColor::ricewhite}));
    caption.setPosition({120, 88});
    number_ = &panel.add(createLabel({.color = QVColor::green}));
    number_->setPosition({caption.box().right() + (item_.isDaily ? 180 : 8), 88});
}

double QVCommonBuyItemFrame::priceOf(int count) const {
    if (lordPowerPrice::isPricedByDay(id_))
        return lordPowerPrice::getAllPrice(id_, gUser->getDailyBuySpecialItemTime(id_), count);
    const double price = count * item_.value.value_or(itemSell[id_].D_purchase);
    return price > 0 && price < 1 ? 1 : std::floor(price);
}

void QVCommonBuyItemFrame::showCount(int count) {
    price_->setText(Finished{text::of(priceOf(count))});
    number_->setText(Finished{text::of(count, "/", range().most)});
}

void QVCommonBuyItemFrame::confirm(int count) {
    if (!hasDiamonds(scope(), priceOf(count), [this] { finish(); })) return;
    finish();
    gItemShop->handleBuyItemInShop(id_, count);
}
