/*
 * Turns a row of the building table into a list of needs that a dialog can show and act on.
 * needsOf walks the row's resources, items, buildings and lord level, and one small builder for
 * each sort fills in icon, text, whether it is met, and two callbacks: one leads the player to a
 * remedy, the other says what is missing. The values are taken when the list is built, so it has
 * to be built again after the player's stock, buildings or queues change.
 */
#include "game/city/construction/UpgradeNeeds.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/construction/BuildingItems.h"
#include "game/city/construction/SecondQueue.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <cmath>

namespace {

using Kind = UpgradeNeed::Kind;

Finished itemName(const std::string& code) { return _T("item_name_" + code); }

UpgradeNeed costOf(const std::string& code, double amount, bool isItem, WorkKind work) {
    const bool isUpgrade = work == WorkKind::Upgrade;
    const double owned = gUser->getItem(code);
    // Both sides are floored before they are compared, so a stock of 99.6 meets a cost of 99.9,
    // while 98.9 does not.
    UpgradeNeed need{
        .kind = Kind::Cost,
        .icon = code + (isItem ? "_34_34.png" : "_28_28.png"),
        .iconScale = isItem ? 1 : 1.2f,
        .text = {text::of(itemName(code).text, " ", isUpgrade ? _N(amount).text : text::of(amount))},
        .isMet = std::floor(owned) >= std::floor(amount),
        .tell = [code] { showMsg(_T("castle_name_B2", itemName(code).text)); }};
    // The shortfall of an item is fixed here and rounded up: with 2.5 owned of 5, the buying view
    // is asked for 3. It means something only while the need is unmet, since a larger stock makes
    // it zero or negative.
    if (isItem)
        need.help = [code, missing = static_cast<int>(std::ceil(amount - owned))] {
            _GSN(SHOW_BATCHBUYVIEW{code, missing});
        };
    else
        need.help = [code, wanted = isUpgrade ? std::optional(amount) : std::nullopt] {
            // Only an upgrade passes the amount on; a construction opens the view with the
            // resource alone.
            openLackResView(code, wanted);
        };
    return need;
}

UpgradeNeed buildingOf(const std::string& build_id, int lv, WorkKind work) {
    const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id);
    const Finished name = buildingName(build_id);
    // A building that the player lacks counts as level 0, so it fails a need for level 1 or more
    // and is marked Absent instead of Standing.
    return {.kind = building ? Kind::Standing : Kind::Absent,
            .icon = build_id + "_34_34.png",
            .text = withLevel({name.text + (work == WorkKind::Upgrade ? ":" : "")}, lv),
            .isMet = (building ? building->build_lv() : 0) >= lv,
            .help = [build_id] { tell(OpenBuildSelectView{.building = build_id, .arrowOnly = true}); },
            .tell = [name, lv] { showMsg(_T("castle_name_B1", name.text, lv)); }};
}

UpgradeNeed lordOf(int lv) {
    return {.kind = Kind::Lord,
            .icon = "mLord_press.png",
            .iconScale = 0.5f,
            .text = withLevel(_TC("word_feudalLord"), lv),
            .isMet = gLordMgr->getLordLv() >= lv,
            .help = [] { gCityMgr->openView(LordMain{.withExpView = true}); },
            .tell = [lv] { showMsg(_T("castle_name_B1", _T("word_feudalLord").text, lv)); }};
}

/// The last minutes of a construction cost nothing, so no item is offered for them.
void shorten(const Building& building) {
    // A work with exactly the free time left already counts as free.
    if (gTimer->getCountDown(BuildQueues::timerOf(building)) <= BuildQueues::getFreeColdTime())
        gCityMgr->orders.finishForFree(building);
    else
        showHurryingItems(building);
}

UpgradeNeed queueOf(const std::shared_ptr<Building>& building, WorkKind work) {
    const bool isUpgrade = work == WorkKind::Upgrade;
    const Finished name = buildingName(building->build_id);
    // Such a need is never met, because it is created only while the queues are full. The callback
    // and the working field share ownership of the building, so it stays alive as long as the need
    // does.
    return {.kind = Kind::Queue,
            .icon = isUpgrade ? building->build_id + "_34_34.png" : "clock_middle_icon.png",
            .text = building->isUpgrading() ? _T("castle_nUpgrade", name.text)
                                            : Finished{name.text + _T("word_UnderConstruction").text},
            .isMet = false,
            .help = [building] { shorten(*building); },
            .tell = isUpgrade ? +[] { openBuyQueueView(false); } : +[] { showMsg("castle_name_B3"); },
            .working = building};
}

}  // namespace

std::vector<UpgradeNeed> needsOf(const BuildingRow& row, WorkKind work) {
    std::vector<UpgradeNeed> needs;
    for (const auto& [code, amount] : row.need_res) needs.push_back(costOf(code, amount, false, work));
    for (const auto& [code, amount] : row.need_item) needs.push_back(costOf(code, amount, true, work));
    for (const auto& [id, lv] : row.need_build) needs.push_back(buildingOf(id, lv, work));
    // The lord's level is asked for only in the castle's rows, and a level of 0 there means no
    // such need.
    if (row.build_id == building::castle && row.lord_lv > 0) needs.push_back(lordOf(row.lord_lv));
    // With a queue free, the works that are running stop nothing and are left out. With none free,
    // each building under work adds a need of its own, so the player can choose which one to
    // hurry.
    if (gCityMgr->queues.areAllBusy())
        for (const auto& [slot, busy] : gCityMgr->buildings.getBuildings())
            if (busy->isWorkedOn()) needs.push_back(queueOf(busy, work));
    return needs;
}
