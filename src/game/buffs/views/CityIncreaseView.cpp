/*
 * Builds the list of city boosts: first the ruler's, then the item boosts group by group. Each
 * refresh gathers what runs into one map by group and entry, empties the list and makes all cells
 * anew. Hiding soldiers come from a different record, which is brought into the same form so that
 * the cell can treat it like any boost.
 */
#include "game/buffs/views/CityIncreaseView.h"

#include "core/ServerClock.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/buffs/views/CityIncreaseCell.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/screens/Widgets.h"

namespace {

const ScreenRow<Mediator<CityIncreaseView, REMOVE_CITYINCREASEVIEW, UPDATE_CITYINCREASEVIEW>> row{
    ScreenTable::Common, 86};

constexpr int hiddenGroup = 5;
// Group 1, entry 5: the row under which hiding soldiers are shown. This 5 is an entry and has
// nothing to do with `hiddenGroup`.
constexpr std::pair<int, int> hiding{1, 5};

}  // namespace

void CityIncreaseView::build() {
    list_ = &createListFrame(*this, "word_mainCityGain", [this] { removeUI(); });
    _GPHP<HKingProxy>()->requestReadKingEnhance(_GPHC<HWorldCommand>()->getKingdom());
    refershUI();
}

void CityIncreaseView::refershUI() {
    // Must come before the groups are added, since `addGroup` looks its entries up here.
    running_ = running();
    list_->clearBindItem();
    addKingdomBoosts();
    for (const auto& [number, entries] : increases)
        if (const int group = static_cast<int>(*text::toWhole(number)); group != hiddenGroup)
            addGroup(group, entries);
    list_->layout(QVScrollList::Then::Stay);
}

std::map<std::pair<int, int>, Data> CityIncreaseView::running() const {
    const auto& data = _GPHC<HCityIncreaseCommand>()->getData();
    std::map<std::pair<int, int>, Data> running;
    for (const auto& [item, record] : data.buff_info.entries()) {
        const auto [group, entry] = getIdLvByItem(item);
        if (group == 0) continue;
        Data& shown = running[{group, entry}];  // of several that one, which ends last
        if (shown && shown["endTime"].number() >= record["endTime"].number()) continue;
        // A clone, so that adding `buff_id` doesn't touch the record that the command holds. The
        // cell takes its description from that id.
        shown = record.clone();
        shown.set("buff_id", item);
    }
    if (data.soldierCave.isMap()) {
        Data own = data.soldierCave.clone();
        const double end = own["end_time"].number();
        own.set("endTime", end);
        // The record tells only the end, so the start is reckoned back: an end of 10000 and a
        // hiding time of 3600 s give 6400. The cell needs both for its bar.
        own.set("startTime", end - hidingTimes[own["time_id"].text()]);
        running[hiding] = own;
    }
    return running;
}

/// What the ruler has ordered for everybody.
void CityIncreaseView::addKingdomBoosts() {
    const auto& boosts = _GPHC<HKingCommand>()->getData().enchanceData;
    if (boosts.empty()) return;
    addHeader(*list_, "clan_power39", 0);
    for (const auto& [id, boost] : boosts) {
        const KingdomBuffRow* row = kingdomBuffs.find(id);
        // Boosts that have ended are left out, as are those without an item in `consume`, because
        // the cell is made from the first one.
        if (!row || row->consume.empty() || boost.endTime <= getServerTime()) continue;
        if (auto cell = importClass(KingEnhanceCell{row->consume.front().first, id}))
            list_->addBindNode("kingdom" + id, std::move(cell));
    }
}

void CityIncreaseView::addGroup(int group, const IncreaseGroup& entries) {
    const bool excludeEachOther = !entries.empty() && entries.begin()->second.front().coexist == 0;
    addHeader(*list_, "increase", group, excludeEachOther ? "increase_limit" : nullptr);
    for (const auto& [entry, rows] : entries) {
        // An entry that doesn't run gets an empty record, and its cell shows no countdown.
        const auto found = running_.find({group, entry});
        list_->addBindNode(text::of("boost", group, "_", entry),
                           std::make_unique<CityIncreaseCell>(
                               group, rows.front(), found == running_.end() ? Data() : found->second));
    }
}
