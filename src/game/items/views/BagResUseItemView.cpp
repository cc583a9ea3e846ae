#include "game/items/views/BagResUseItemView.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTextInput.h"

#include <algorithm>
#include <utility>

static const ViewRow<BagResUseItemView> row{"app.ui.BagResUseItemView", UseItemAmount{.id = "EXPH3"}};

BagResUseItemView::BagResUseItemView(UseItemAmount item)
    : ItemAmountView("word_use", std::move(item.id), std::move(item.done), "word_ok"), num_(item.num) {}

ItemAmountView::Range BagResUseItemView::range() const {
    const int held = int(gUser->getModuleData("bagItemList")[id_].number()),
              cap = std::min(num_.value_or(held), held);
    return {.first = cap, .most = held, .cap = cap};
}

void BagResUseItemView::createTexts(Node& panel) {
    panel
        .add(
            createLabel({.text = item::getNameById(id_), .size = QVFont::qv_22, .color = QVColor::ricewhite}))
        .setPosition({120, 140});
    panel
        .add(createLabel({.text = Finished{_TC("castle_number").text + " " + text::of(range().most)},
                          .color = QVColor::ricewhite}))
        .setPosition({120, 105});
    field_ = &panel.add(createTextInput({.size = {80, 30},
                                         .image = "new_scale9_edit_box_bg_1.png",
                                         .color = QVColor::ricewhite,
                                         .limit = 8,
                                         .typing = Typing::Numbers}));
    field_->setPosition({450, 105});
    field_->setName("input");
    field_->ended.connect(scope(), [this] { setCount(int(text::toNumber(field_->text()).value_or(1))); });
}

void BagResUseItemView::showCount(int count) { field_->setText(text::of(count)); }

void BagResUseItemView::confirm(int count) {
    const auto done = done_;
    finish();
    if (done) done(count);
}
