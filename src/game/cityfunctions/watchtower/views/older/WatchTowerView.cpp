/*
 * Shows a watchtower dialog whose marches are fixed examples; the tower and its level come from
 * the argument. createBase() puts up the page and calls showList(), which adds a row for each
 * example. A row's button leads to showDetail(), whose back button leads to showList() again. Each
 * of the two removes what the other has put up, so list and detail don't stand together. Rows,
 * column and icons come from the same helpers as the watchtower's screen.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/views/TroopRows.h"
#include "game/cityfunctions/watchtower/views/TowerParts.h"
#include "game/cityfunctions/watchtower/views/WarningDetail.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

using enum ObservationTower_Type;

constexpr double gone = 10, whole = 36;  ///< seconds of each example's way

struct Example {
    ObservationTower_Type type;
    const char* title;
};
// These two have names because they are used more than once: scouts stands in the list twice, and
// garrison also gives the detail its icon and its kind.
constexpr Example scouts{Investigation, "侦察军团接近中"}, garrison{BeStationed, "驻扎"};
constexpr Example examples[] = {scouts,
                                {BeAttacked, "敌军来袭"},
                                {Mass, "盟友军团加入集结中"},
                                {Reinforce, "盟友的增援军团接近中"},
                                {Transport, "盟友的运输军团接近中"},
                                scouts,
                                garrison};

/// Shows the same marches whoever is on his way.
class WatchTowerView : public QVCommonFrame {
public:
    explicit WatchTowerView(const OlderWatchTower& tower)
        : QVCommonFrame({.title = "build_name_B13", .style = FRAME_STYLE::eBig}), tower_(tower) {}

private:
    // createBase() follows the pointer from this same lookup without a check, so the building has
    // to exist before it runs.
    bool checkPrecondition() override { return gCityMgr->buildings.getBuildingById(tower_.build_idu); }

    void createBase() override {
        page_ = &content().add(Layout::load("observationTower.layout"));
        const std::string& id = gCityMgr->buildings.getBuildingById(tower_.build_idu)->build_id;
        page_->part("column").add(newTowerColumn({.build_id = id,
                                                  .lv = tower_.lv,
                                                  .build_idu = tower_.build_idu,
                                                  .effects = BuildingColumn::Effects::None},
                                                 _T("当前效果："),
                                                 "军团靠近警告！警示朝您星君军团的目的及来意"));
        showList();
    }

    void showList() {
        page_->part("detail").removeChildren();
        // Read once, so that all rows share one start and one arrival. At a server time of 1000
        // they started at 990 and arrive at 1026, which leaves 26 of the 36 seconds. Coming back
        // from the detail reads the clock again, so the countdowns start over at 26.
        const double now = getServerTime();
        // The rows get no handler for the arrival, so nothing is asked of the server when a
        // countdown ends.
        for (const auto& [type, title] : examples)
            page_->part<ListView>("list").addRow(newWarningRow({.icon = warningIcon(type),
                                                                .title = title,
                                                                .look = "查看",
                                                                .onLook = [this] { showDetail(); },
                                                                .arrivesIn = "到达时间倒数",
                                                                .start = now - gone,
                                                                .arrival = now - gone + whole}));
    }

    /// The same whichever row was chosen.
    void showDetail() {
        // Makes room for the detail, and also keeps the rows from doubling: showList() adds the
        // examples without clearing the list itself.
        page_->part<ListView>("list").removeRows();
        const Layout& detail = page_->part("detail").add(Layout::load("towerDetail.layout"));
        detail.part<Sprite>("icon").setPicture(warningIcon(garrison.type));
        const std::pair<const char*, const char*> texts[] = {{"header", "有驻扎军团正前往您的领地"},
                                                             {"kind", garrison.title},
                                                             {"guild", "联盟名称"},
                                                             {"arrivalCaption", "到达时间"},
                                                             {"lordLine", "无领主出征领主随队出征"},
                                                             {"hint", "升级瞭望塔可解锁限时更多信息"}};
        // The first text of each pair is the name of a label in towerDetail.layout, so the two
        // have to change together.
        for (const auto& [part, text] : texts) detail.part<Label>(part).setText(text);
        // No countdown is started for this page, so the bar and the text that belong to one are
        // hidden.
        for (const char* part : {"bar", "time_desc"}) detail.part(part).setVisible(false);
        detail.part("portrait").make<Sprite>("hero_frame_color1.png");
        detail.part("place").add(createLabel(
            {.text = Finished{"X:  119 Y:  777"}, .color = QVColor::green, .align = Align::Right}));

        auto& troops = detail.part<ListView>("troops");
        addTroopHeader(troops, "驻扎军团资料", _T("军团规模:"));
        // The empty count leaves the right side of each line blank, so the kinds stand without
        // numbers.
        for (const char* kind : {"步兵", "骑兵", "法术兵", "弓兵"}) addTroopLine(troops, kind, {});
        auto& back = detail.part<QVButton>("btnBack");
        back.setText("返回");
        back.onClicked([this] { showList(); });
    }

    OlderWatchTower tower_;
    Layout* page_ = nullptr;
};

// With these values the dialog passes checkPrecondition() only in a city that has a building with
// the build_idu 3.
const ViewRow<WatchTowerView> row{"app.city.view.WatchTowerView", OlderWatchTower{.build_idu = 3, .lv = 3}};

}  // namespace
