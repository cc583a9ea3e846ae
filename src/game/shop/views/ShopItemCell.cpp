#include "game/shop/views/ShopItemCell.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/ShopTables.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

std::unique_ptr<Node> createShopItemCell(int id) {
    const DiamondShopRow& good = diamondShop()[id];
    auto cell = Layout::load("shop_item_cell.layout");
    cell->setName("goods_" + good.item);
    auto& name = cell->part<Label>("name");
    name.setText(item::getNameById(good.item));
    name.setColor(QVColor::getColorByQuality(items[good.item].quality));
    cell->part("icon")
        .add(createIcon({.id = good.item, .num = good.num}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
        .align(anchor::centre, {});
    cell->part<Label>("price").setText(Finished{text::of(good.need_diamond)});
    cell->part<QVButton>("btnBuy").onClicked([id] {
        _GSN(SHOW_SHOP_BUY_VIEW{id});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    const auto showOwned = [&owned = cell->part<Label>("owned"), item = good.item] {
        owned.setText(Finished{text::of(_TC("hero_shop_tips6"), " ", _N(gItemMgr->getItemById(item)))});
    };
    UserItemMgr::bag().bindUpdate(cell->scope(),
                                  [showOwned, item = good.item](const auto& changed, const Data&) {
                                      if (changed == item) showOwned();
                                  });
    showOwned();
    return cell;
}
