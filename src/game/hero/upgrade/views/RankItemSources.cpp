/*
 * Builds a sheet with an item's icon and name and a list of the ways to get it, sized to the area
 * that the layout leaves for it.
 */
#include "game/hero/upgrade/views/RankItemSources.h"

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/hero/HeroMgr.h"
#include "game/items/views/ItemWayList.h"
#include "ui/icons/QVIcons.h"

std::unique_ptr<Node> createRankItemSources(const std::string& item, const HeroRankItem& slot) {
    auto sheet = Layout::load("rankItemSources.layout");
    sheet->setName("sources");
    sheet->part("icon").add(createIcon({.id = item}, {.skipEvent = true}));
    sheet->part<Label>("name").setText(item::getNameById(item));
    Node& area = sheet->part("wayArea");
    // The way back names the slot's own item, even if the sheet is about a part of it, so the
    // player returns to the slot he came from. The close callback captures nothing and therefore
    // does not depend on the sheet.
    area.make<ItemWayList>(ItemWayOptions{.item = item,
                                          .size = area.size(),
                                          .wayBack = {ACCESS_WAY::militaryCompose, slot.hero_id, slot.item_id,
                                                      slot.position},
                                          .close = [] { gHeroMgr->removeView<HeroRankItem>(); }})
        .setPosition(area.size().at(anchor::leftTop));
    return sheet;
}
