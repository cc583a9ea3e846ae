/*
 * Asks how many of an item to sell, showing the price of one, which is set once, and the total,
 * which follows the count.
 */
#include "game/items/views/QVCommonBatchUseItemFrame.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "game/shop/ItemSellTable.h"
#include "ui/screens/Views.h"

#include <utility>

static const ViewRow<QVCommonBatchUseItemFrame> row{"app.ui.QVCommonBatchUseItemFrame",
                                                    SellItemAmount{.id = "EXPH3", .num = 3}};

QVCommonBatchUseItemFrame::QVCommonBatchUseItemFrame(SellItemAmount item)
    : ItemAmountView("word_sell", "sellItem.layout", std::move(item.id), std::move(item.done)),
      held_(item.num) {}

// The rest keeps its defaults: 3 held give a range of 1 to 3, and 0 held give a count of 0, at
// which "btnOk" is disabled.
ItemCountOptions QVCommonBatchUseItemFrame::countOptions() const { return {.most = held_}; }

void QVCommonBatchUseItemFrame::bindParts() {
    page().part<Label>("price").setText(Finished{text::of(itemSell[id_].sell)});
}

void QVCommonBatchUseItemFrame::showCount(int count) {
    page().part<Label>("total").setText(_N(count * itemSell[id_].sell));
}
