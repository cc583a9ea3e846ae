/*
 * Fills the parts that shop cells share: the name in the colour of its quality, the icon and the
 * owned count, which follows the player's items through the cell's scope.
 */
#include "game/shop/views/ShopCell.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/items/UserItemMgr.h"
#include "ui/icons/QVIcons.h"

std::unique_ptr<Layout> createShopCell(const char* layout, const std::string& item, double num) {
    auto cell = Layout::load(layout);
    cell->setName("goods_" + item);
    auto& name = cell->part<Label>("name");
    name.setText(item::getNameById(item));
    name.setColor(QVColor::getColorByQuality(items[item].quality));
    cell->part("icon")
        .add(createIcon({.id = item, .num = num}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
        .align(anchor::centre, {});
    // Holds its own copy of the item, as it runs again after createShopCell has returned.
    const auto showOwned = [&owned = cell->part<Label>("owned"), item] {
        owned.setText(Finished{text::of(_TC("hero_shop_tips6"), " ", _N(gItemMgr->getItemById(item)))});
    };
    UserItemMgr::follow(cell->scope(), item, showOwned);
    showOwned();
    return cell;
}
