#include "game/items/views/QVCommonBuyItemFrame.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/LayoutBox.h"
#include "game/items/ItemShop.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/screens/Views.h"

#include <utility>

static const ViewRow<QVCommonBuyItemFrame> row{"app.ui.QVCommonBuyItemFrame", BuyItemAmount{.id = "IC"}};

QVCommonBuyItemFrame::QVCommonBuyItemFrame(BuyItemAmount item)
    : ItemAmountView("word_buy", "buyItem.layout", item.id, item.done), item_(std::move(item)) {}

ItemAmountView::Range QVCommonBuyItemFrame::range() const {
    const auto [step, most] = ItemShop::limitsOf(item_);
    return {.first = step, .least = step, .most = most, .step = step, .cap = most};
}

void QVCommonBuyItemFrame::bindParts() {
    page().part<Label>("name").setText(item::getNameById(id_));
    page().part<Label>("priceLine.caption").setText(_TC("word_price2"));
    page().part<Label>("countLine.caption").setText(_TC("castle_number"));
    page().part("dailyGap").setVisible(item_.isDaily);
    for (const char* line : {"priceLine", "countLine"}) page().part<LayoutBox>(line).layOut();
}

void QVCommonBuyItemFrame::showCount(int count) {
    page().part<Label>("price").setText(Finished{text::of(ItemShop::priceOf(item_, count))});
    page().part<Label>("count").setText(Finished{text::of(count, "/", range().most)});
}

void QVCommonBuyItemFrame::confirm(int count) {
    if (!hasDiamonds(scope(), ItemShop::priceOf(item_, count), [this] { finish(); })) return;
    finish();
    gItemShop->handleBuyItemInShop(id_, count);
}
