/*
 * Builds the page of gauges and statistics and the page of bonuses. The first page loads a layout
 * and fills its parts; each gauge then registers a listener under its own scope and redraws itself
 * on changes, while the statistics are read once. The second page picks and sorts rows of the buff
 * table and looks up their values in the lord's record as it is at that moment. Callers get the
 * finished node and own it.
 */
#include "game/lord/views/LordPages.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/tables/BuffTypeTable.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/ListView.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/LordTables.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/StatisticsList.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// The gauge belongs to `place`; the reference returned is what the listeners keep, so they are
// registered under the gauge's own scope.
Layout& addGauge(Node& place, const char* file, const char* title) {
    auto& gauge = place.add(Layout::load(file));
    gauge.part<Label>("labelDes").setText(_TC(title));
    return gauge;
}

// A `full` of 0 or less gives a full bar instead of a division by zero. 30 of 120 reads "30/120"
// and fills a quarter.
void showGauge(Layout& gauge, double value, double full) {
    gauge.part<Label>("label").setText(Finished{text::of(value, "/", full)});
    gauge.part<Bar>("LoadingBar").setShare(full > 0 ? float(value / full) : 1);
}

void addStamina(Node& place) {
    Layout& gauge = addGauge(place, "power_progressBar.layout", "lord_information_17");
    // The bound value is ignored: a change of "power" is only the signal to ask the manager for
    // the current stamina.
    lordInfo().bind(gauge.scope(), "power", [&gauge](const auto&, const Data&) {
        showGauge(gauge, gLordMgr->stamina.getLordPower(), lordStamina["PW"].power_restore);
    });
    gauge.part<QVButton>("addBtn").onClicked([] {
        gJumpEntryMgr->goTo("addItem", Data::map({{"itemType", ITEM_TYPE::PW}}));
    });
}

void addActionPower(Node& place) {
    // Without an answer, a default one takes its place, so the page can still be built.
    const auto now = [] { return ask(ActionPower{}).value_or(ActionPower::Answer{}); };
    const ActionPower::Answer first = now();
    Layout& gauge = addGauge(place, "action_progressBar.layout", "lord_information_18");
    // Later events redraw the power alone; the limit stays the one of this first answer.
    showGauge(gauge, first.power, first.limit);
    gNotificationCenter->addEventListener<UPDATE_ACTION_POWER_DATA>(
        gauge.scope(), [&gauge, now, first](const auto&) { showGauge(gauge, now().power, first.limit); });
    gauge.part<QVButton>("addBtn").onClicked([missing = first.limit - first.power] {
        _GSN(SHOW_USE_ITEM_LIST_VIEW{.item_type = ITEM_TYPE::EN, .need_num = missing});
    });
}

std::unique_ptr<Node> createBonusLine(float width, const std::string& id, const BuffTypeRow& buff) {
    // Both records are read by group and then by bonus id. With `percentage` 1 a stored 0.15 shows
    // as 15%.
    const auto valueIn = [&](const char* record) {
        const double value = lordInfo()[record][buff.type_show][id].number();
        return buff.percentage == 1 ? text::of(value * 100, "%") : text::of(value);
    };
    // An empty text makes createListLine leave the remark out.
    const Finished ownShare{buff.lord_power_open == 1 ? "(" + valueIn("lord_buff") + ")" : ""};
    auto line = createListLine(width, Words::key(buff.name_key), {valueIn("buff_info")}, ownShare);
    line->setName(id);
    return line;
}

}  // namespace

std::unique_ptr<Node> createLordInfo() {
    auto page = Layout::load("lordInfoPage.layout");
    page->part("heading").add(createListHeading(page->size().width, "lord_information_11"));
    addStamina(page->part("stamina"));
    addActionPower(page->part("actionPower"));
    addStatistics(page->part<ListView>("statistics"), lordInfo()["stat"]);
    return page;
}

std::unique_ptr<Node> createLordAttribute() {
    std::vector<std::string> listed;
    for (const auto& [id, buff] : buffTypes)
        if (buff.surface_open == 1) listed.push_back(id);
    // Bonuses with an equal `sort` keep the order of the table.
    std::ranges::stable_sort(listed, {}, [](const std::string& id) { return buffTypes[id].sort; });

    constexpr Size size{437, 479};
    auto list = std::make_unique<ListView>(ListViewOptions{.size = size});
    list->setName("attributes");
    // Remembers the group of the row before. Groups 1, 1, 2 get two headings, but 1, 2, 1 would
    // get three, so the sort order has to keep each group together.
    int group = 0;
    for (const std::string& id : listed) {
        const BuffTypeRow& buff = buffTypes[id];
        if (std::exchange(group, buff.type_show) != buff.type_show)
            list->addRow(createListHeading(size.width, Words::key(buff.type_key),
                                           buff.lord_power_open == 1 ? "Maincity_146" : Words()));
        list->addRow(createBonusLine(size.width, id, buff));
    }
    return list;
}
