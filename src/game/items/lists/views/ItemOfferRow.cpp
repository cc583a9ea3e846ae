/*
 * Builds the rows of the item lists and the scroll list that holds them. A row reads the bag once
 * while it is made, and that count decides which button is visible and what `picked` is told. To
 * reflect a changed bag, the rows have to be made again, which is what `showOffers` does through
 * the `createRow` of its caller.
 */
#include "game/items/lists/views/ItemOfferRow.h"

#include "base/Text.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/items/UserItemMgr.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

ItemOfferRow::ItemOfferRow(const ItemOffer& offer) {
    Layout& page = add(Layout::load("useItemCell.layout"));
    setName(offer.id);
    setSize(page.size());
    const double held = gItemMgr->getItemById(offer.id);
    page.part("iconPlace")
        .add(createIcon({.id = offer.id, .num = held}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
        .align(anchor::centre, {});
    page.part<Label>("name").setText(item::getNameById(offer.id));
    page.part<Label>("description").setText(offer.description);
    page.part<Label>("buyCaption").setText(offer.buyCaption);
    page.part<Label>("price").setText(Finished{text::of(offer.price)});
    // Comes after the caption and the price are set, since the box arranges parts whose width
    // depends on their text.
    page.part<LayoutBox>("cost").layOut();

    const bool isHeld = held > 0;
    page.part(isHeld ? "btnBuy" : "btnUse").setVisible(false);
    // Callback and flag are copied into the handler, because `offer` may be a temporary that is
    // gone by the time of a click.
    page.part<QVButton>(isHeld ? "btnUse" : "btnBuy").onClicked([picked = offer.picked, isHeld] {
        picked(isHeld);
    });
}

QVScrollList& addOfferList(Node& content, bool hasHeader) {
    constexpr float margin = 8;
    // The margin counts on both sides, so a content 400 wide gives a list 384 wide. A header costs
    // the list 40 of its height.
    const Size size{content.size().width - 2 * margin, hasHeader ? 340.0f : 380.0f};
    auto& list = content.make<QVScrollList>(ScrollListOptions{.viewSize = size, .stacked = true});
    list.setName("offers");
    list.setPosition({margin, margin + size.height});
    return list;
}

void showOffers(QVScrollList& list, const std::vector<std::string>& ids,
                const std::function<std::unique_ptr<Node>(const std::string& id)>& createRow) {
    // The old rows must go first, or the items would appear twice.
    list.clearBindItem();
    for (const std::string& id : ids) list.addBindNode(id, createRow(id));
    list.layout(QVScrollList::Then::Stay);
}
