/*
 * Adds the price and the buy button of the diamond shop to a cell from createShopCell. The button
 * passes on only the row's id, by which ShopBuyView looks the good up again.
 */
#include "game/shop/views/ShopItemCell.h"

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/ShopTables.h"
#include "game/shop/views/ShopCell.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

std::unique_ptr<Node> createShopItemCell(int id) {
    const DiamondShopRow& good = diamondShop()[id];
    auto cell = createShopCell("shop_item_cell.layout", good.item, good.num);
    cell->part<Label>("price").setText(Finished{text::of(good.need_diamond)});
    cell->part<QVButton>("btnBuy").onClicked([id] {
        _GSN(SHOW_SHOP_BUY_VIEW{id});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    return cell;
}
