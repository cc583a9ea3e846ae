/*
 * Builds the card of a good around one callback, `sold`, which marks the button and greys the
 * icon. It runs at once for a good already sold, otherwise when the request reports success.
 */
#include "game/shop/stores/views/GoodsCard.h"

#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/PriceButton.h"

std::unique_ptr<Layout> createGoodsCard(const char* layout, const StoreGood& good) {
    auto card = Layout::load(layout);
    card->part<Label>("name").setText(item::getNameById(good.item));
    auto& icon =
        card->part("icon").add(createIcon({.id = good.item, .num = good.num, .bGary = false},
                                          {.tips = ShowTips{}, .grey = true, .isBgNotSwallow = true}));
    icon.align(anchor::centre, {});

    auto& button = card->part<PriceButton>("btnBuy");
    button.setPrice(good.terms.price);
    // Bound to the card's scope, because the answer to a request can arrive after the card is
    // gone.
    const Scoped<> sold(card->scope(), [&button, &icon] {
        button.setSold();
        icon.data().bGary = true;
    });
    button.onClicked([&card = *card, good, sold] {
        purchase(card.scope(), good.terms, [buy = good.buy, sold] { buy(sold); });
    });
    if (good.isSold) sold();
    return card;
}
