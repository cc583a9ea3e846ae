/*
 * Turns the table row of a building's next level into a list of needs, each with its text, its
 * icon and whether it is met. A need that is not met also gets the actions that a screen can run
 * for it. The queue rows are never met, since they are added only while no queue is free. The
 * actions capture copies of ids and amounts, or a shared building, so they can run after the list
 * and the building passed in are gone.
 */
#include "game/city/UpgradeNeeds.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/city/BuildingItems.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/LordMessages.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <cmath>

namespace {

Finished nameOf(const std::string& build_id) { return _T("build_name_" + build_id); }
Finished itemName(const std::string& code) { return _T("item_name_" + code); }
Finished levelOf(const Finished& name, int lv) { return {text::of(name.text, " ", _T("Lv_tips").text, lv)}; }

UpgradeNeed costOf(const std::string& code, double amount, bool isItem) {
    const double owned = gUser->getOwnedNum(code);
    // Both sides are rounded down before they are compared: 99.9 owned does not meet 100, but
    // 100.2 owned meets 100.7.
    UpgradeNeed need{.kind = UpgradeNeed::Kind::Cost,
                     .icon = code + (isItem ? "_34_34.png" : "_28_28.png"),
                     .iconScale = isItem ? 1 : 1.2f,
                     .text = itemName(code),
                     .amount = _N(amount),
                     .isMet = std::floor(owned) >= std::floor(amount)};
    if (need.isMet) return need;
    need.tell = [code] { showMsg(_T("castle_name_B2", itemName(code).text)); };
    // An item's view gets the shortage, rounded up to whole pieces: 3 needed and 1 owned give 2. A
    // resource's view gets the whole amount instead.
    if (isItem)
        need.help = [code, missing = static_cast<int>(std::ceil(amount - owned))] {
            _GSN(SHOW_BATCHBUYVIEW{code, missing});
        };
    else
        need.help = [code, amount] { openLackResView(code, amount); };
    return need;
}

UpgradeNeed buildingOf(const std::string& build_id, int lv) {
    const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id);
    // Level 0 is met even with no such building in the city; from level 1 on, a missing building
    // leaves the need open.
    UpgradeNeed need{.kind = UpgradeNeed::Kind::Standing,
                     .icon = build_id + "_34_34.png",
                     .text = levelOf({nameOf(build_id).text + ":"}, lv),
                     .isMet = lv == 0 || (building && building->build_lv() >= lv)};
    if (need.isMet) return need;
    need.tell = [build_id, lv] { showMsg(_T("castle_name_B1", nameOf(build_id).text, lv)); };
    need.help = [build_id] { tell(OpenBuildSelectView{.building = build_id, .arrowOnly = true}); };
    return need;
}

UpgradeNeed lordOf(int lv) {
    // If nobody answers LordLevel, the wanted level stands in for the answer and the need counts
    // as met.
    UpgradeNeed need{.kind = UpgradeNeed::Kind::Standing,
                     .icon = "mLord_press.png",
                     .iconScale = 0.5f,
                     .text = levelOf(_TC("word_feudalLord"), lv),
                     .isMet = ask(LordLevel{}).value_or(lv) >= lv};
    if (need.isMet) return need;
    need.tell = [lv] { showMsg(_T("castle_name_B1", _T("word_feudalLord").text, lv)); };
    need.tap = [] { gCityMgr->openView(LordMain{.withExpView = true}); };
    return need;
}

// The shared pointer is kept in `help` and `working`, so the building lives as long as the row
// does.
UpgradeNeed queueOf(const std::shared_ptr<Building>& building) {
    const Finished name = nameOf(building->build_id);
    return {.kind = UpgradeNeed::Kind::Queue,
            .icon = building->build_id + "_34_34.png",
            .text = building->isUpgrading() ? _T("castle_nUpgrade", name.text)
                                            : Finished{name.text + _T("word_UnderConstruction").text},
            .isMet = false,
            .help = [building] { showHurryingItems(*building); },
            .tell = [] { tell(OpenBuyQueueView{}); },
            .working = building};
}

}  // namespace

std::vector<UpgradeNeed> needsOf(const Building& building) {
    // A building of level 4 is measured against the row of level 5.
    const BuildingRow& next = building::getConfigById_Lv(building.build_id, building.build_lv() + 1);
    std::vector<UpgradeNeed> needs;
    for (const auto& [code, amount] : next.need_res) needs.push_back(costOf(code, amount, false));
    for (const auto& [code, amount] : next.need_item) needs.push_back(costOf(code, amount, true));
    for (const auto& [id, lv] : next.need_build) needs.push_back(buildingOf(id, lv));
    // Only B1 asks for the lord's level, and only if its row sets one above 0.
    if (building.build_id == "B1" && next.lord_lv > 0) needs.push_back(lordOf(next.lord_lv));
    // One row for each building at work, so that the player can choose which of them to hurry.
    if (gCityMgr->queues.areAllBusy())
        for (const auto& [slot, busy] : gCityMgr->buildings.getBuildings())
            if (busy->isWorkedOn()) needs.push_back(queueOf(busy));
    return needs;
}
