#include "game/items/views/QVCommonBatchUseItemFrame.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "game/shop/ItemSellTable.h"
#include "ui/screens/Views.h"

#include <utility>

static const ViewRow<QVCommonBatchUseItemFrame> row{"app.ui.QVCommonBatchUseItemFrame",
                                                    SellItemAmount{.id = "EXPH3", .num = 3}};

QVCommonBatchUseItemFrame::QVCommonBatchUseItemFrame(SellItemAmount item)
    : ItemAmountView("word_sell", std::move(item.id), std::move(item.done), "word_sell"), held_(item.num) {}

ItemAmountView::Range QVCommonBatchUseItemFrame::range() const {
    return {.first = 1, .most = held_, .cap = held_};
}

void QVCommonBatchUseItemFrame::createTexts(Node& panel) {
    panel.add(createLabel({.text = "word_equipmentName", .color = QVColor::ricewhite}))
        .setPosition({120, 155});
    addPriceLine(panel, "word_price", "G_28_28.png", 125).setText(Finished{text::of(itemSell[id_].sell)});
    auto& caption = panel.add(createLabel({.text = "castle_number", .color = QVColor::ricewhite}));
    caption.setPosition({330, 125});
    number_ = &panel.add(createLabel({.color = QVColor::green}));
    number_->setPosition({caption.box().right() + 8, 125});
    total_ = &addPriceLine(panel, "word_salePrice", "G_28_28.png", 93);
}

void QVCommonBatchUseItemFrame::showCount(int count) {
    number_->setText(Finished{text::of(count, "/", held_)});
    total_->setText(_N(count * itemSell[id_].sell));
}

void QVCommonBatchUseItemFrame::confirm(int count) {
    const auto done = done_;
    finish();
    if (done) done(count);
}
