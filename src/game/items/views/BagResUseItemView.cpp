/*
 * Lets the player choose how many of a bag item to use by slider or by typing. Both go through
 * `setCount`, and `showCount` writes the settled number back to the field.
 */
#include "game/items/views/BagResUseItemView.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/widgets/TextField.h"
#include "ui/screens/Views.h"

#include <algorithm>
#include <utility>

static const ViewRow<BagResUseItemView> row{"app.ui.BagResUseItemView", UseItemAmount{.id = "EXPH3"}};

BagResUseItemView::BagResUseItemView(UseItemAmount item)
    : ItemAmountView("word_use", "useItem.layout", std::move(item.id), std::move(item.done)),
      num_(item.num) {}

ItemCountOptions BagResUseItemView::countOptions() const {
    // With 10 held and `num_` 3, the slider runs to 10 but the count stops at 3, where it also
    // begins.
    const int held = int(gUser->getModuleData("bagItemList")[id_].number()),
              cap = std::min(num_.value_or(held), held);
    return {.first = cap, .most = held, .cap = cap};
}

void BagResUseItemView::bindParts() {
    page().part<Label>("held").setText(
        Finished{text::of(_TC("castle_number").text, " ", countOptions().most)});
    auto& input = page().part<TextField>("input");
    // Text that is no number counts as 1. A typed 7 with a cap of 3 comes back as 3 through
    // `showCount`.
    input.ended.connect(scope(), [this, &input] { setCount(int(text::toNumber(input.text()).value_or(1))); });
}

void BagResUseItemView::showCount(int count) { page().part<TextField>("input").setText(text::of(count)); }
