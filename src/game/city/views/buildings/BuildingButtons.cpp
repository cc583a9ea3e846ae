#include "game/city/views/buildings/BuildingButtons.h"

#include "core/language/LangManager.h"
#include "game/city/BuildingItems.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "ui/dialogs/UserDiamondTips.h"

namespace {

void finishForDiamonds(const std::shared_ptr<Building>& building) {
    const double price = getNeedDiamond({.need_time = building->need_time});
    spendDiamonds(gCityMgr->scope(),
                  {.price = price, .text = _T("word_uI", price), .promptKey = "build_upgrade_finished_immed"},
                  [building] { gCityMgr->orders.finishAtOnce(*building); });
}

}  // namespace

std::vector<BuildingBtn> usualButtons(const std::shared_ptr<Building>& building) {
    const BuildingRow& row = building::getConfigById_Lv(building->build_id, building->build_lv());
    std::vector<BuildingBtn> buttons{
        {.name = "buildingInfo",
         .icon = "icon_build_desc.png",
         .text = "word_explain",
         .onClicked = [building] { gCityMgr->openView(BuildInfo{building->build_idu}); }}};
    if (building->isWorkedOn()) {
        buttons.push_back({.name = "speedUp_imme",
                           .icon = "D_80_80.png",
                           .text = "castle_cImmediately",
                           .onClicked = [building] { finishForDiamonds(building); },
                           .scale = 0.8f});
        buttons.push_back({.name = "speedUp_item",
                           .icon = "icon_item_acc.png",
                           .text = "castle_acceleration",
                           .onClicked = [building] { showHurryingItems(*building); }});
    } else if (row.upgrade) {
        buttons.push_back(
            {.name = "upgrade",
             .icon = "upgrade_icon.png",
             .text = "word_upgrade",
             .onClicked = [building] { gCityMgr->openView(BuildLvUpCommon{building->build_idu}); },
             .blinks = gCityMgr->canUpgrade(*building)});
    }
    return buttons;
}
