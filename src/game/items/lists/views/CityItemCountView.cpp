/*
 * Fills the two dialogs that ask for a count and report it through a callback instead of sending
 * anything themselves. The base stores the starting count and wraps the callback. Each dialog then
 * takes the shared options from `upTo` with its own maximum, and the buying one adds a price.
 */
#include "game/items/lists/views/CityItemCountView.h"

#include "game/items/UserItemMgr.h"
#include "game/shop/ItemSellTable.h"
#include "ui/screens/Views.h"

#include <utility>

namespace {

const ViewRow<CityBuyItemsView> buyRow{"app.city.view.CityBuyItemsView",
                                       CityBuyItems{{.id = "SPD3", .needNum = 4}}};
const ViewRow<CityUseItemView> useRow{"app.city.view.CityUseItemView",
                                      CityUseItem{{.id = "SPD1", .needNum = 3}}};

constexpr int mostToBuy = 100;

}  // namespace

CityItemCountView::CityItemCountView(Words title, const char* layout, const CityItemCount& asked)
    : ItemAmountView(std::move(title), layout, asked.id,
                     [asked](std::optional<int> count) {
                         // Without a count the callback is not called, and an empty callback is
                         // passed over. The lambda holds its own copy of `asked`, so the caller's
                         // may go away.
                         if (count && asked.chosen) asked.chosen(asked.id, *count);
                     }),
      needNum_(asked.needNum) {}

ItemCountOptions CityItemCountView::upTo(int most) const {
    return {.first = needNum_, .most = most, .countCaption = "castle_number", .showsTips = true};
}

ItemCountOptions CityBuyItemsView::countOptions() const {
    ItemCountOptions options = upTo(mostToBuy);
    // The unit price is read once, so the function needs no access to the view: at 20 diamonds, 4
    // items cost 80.
    options.priceOf = [each = itemSell[id_].D_purchase](int count) { return each * count; };
    return options;
}

ItemCountOptions CityUseItemView::countOptions() const {
    // The bag sets the maximum here, in place of the fixed one for buying.
    return upTo(static_cast<int>(gItemMgr->getItemById(id_)));
}
