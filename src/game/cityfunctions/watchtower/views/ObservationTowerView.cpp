/*
 * Shows the watchtower's screen: a column about the building and, beside it, either the list of
 * marches or the detail of one. build() puts up the page and asks the server; refershUI() fills
 * the list from the command's data. When a row's countdown ends, the command decides whether to
 * ask again. showDetail() and showList() swap the two parts.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"
#include "game/cityfunctions/watchtower/views/TowerParts.h"
#include "game/cityfunctions/watchtower/views/WarningDetail.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Lists the marches that head for the player, and tells more of one of them.
class ObservationTowerView : public UiScreen<SHOW_OBSERVATIONTOWERVIEW> {
public:
    /// Under an open detail, the list is made anew and stays hidden.
    void refershUI() override {
        const auto& warnings = _GPHC<HObservationTowerCommand>()->getData().info;
        auto& list = page_->part<ListView>("list");
        list.removeRows();
        for (const ObservationTowerDataStruct& warning : warnings) list.addRow(newRow(warning));
        page_->part("nobody").setVisible(warnings.empty());
    }

private:
    void build() override {
        const auto close = [] {
            _GSN(REMOVE_OBSERVATIONTOWERVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        };
        page_ = &createFramedPage(*this, "build_name_B13", "observationTower.layout", close);
        const HObservationTowerCommand& tower = *_GPHC<HObservationTowerCommand>();
        page_->part("column").add(newTowerColumn(
            {.build_id = building::watchtower, .lv = tower.getLv(), .effects = BuildingColumn::Effects::None},
            _TC("Watchtower_35"), "information_key_1"));
        // The list isn't filled here. When the answer comes, handleMsg() sends
        // UPDATE_OBSERVATIONTOWERVIEW, the message this screen is registered with for updates.
        _GPHP<HObservationTowerProxy>()->requestAllData();
    }

    // The button's callback holds its own copy of the warning, because the command replaces its
    // list with a new answer and a reference into it would dangle.
    std::unique_ptr<Node> newRow(const ObservationTowerDataStruct& warning) {
        auto row = newWarningRow(
            {.icon = warningIcon(warning.type),
             .title = Words::key(text::of("information_", int(warning.type))),
             .look = "Watchtower_36",
             .onLook = [this, warning] { showDetail(warning); },
             .arrivesIn = "station_function_7",
             .start = warning.time,
             .arrival = warning.info.arriveTime,
             .arrived = {contentScope(), [] { _GPHC<HObservationTowerCommand>()->askAfterArrival(); }}});
        row->setName("march_" + warning.marchId);
        return row;
    }

    // The detail is built once from the warning it is given. An answer that comes meanwhile
    // changes the hidden list and not this page.
    void showDetail(const ObservationTowerDataStruct& warning) {
        page_->part("warnings").setVisible(false);
        page_->part("detail").add(newWarningDetail(warning, [this] { showList(); }));
    }
    // The place is emptied, so that the next showDetail() doesn't add a second page to the first.
    void showList() {
        page_->part("detail").removeChildren();
        page_->part("warnings").setVisible(true);
        refershUI();
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<
    Mediator<ObservationTowerView, REMOVE_OBSERVATIONTOWERVIEW, UPDATE_OBSERVATIONTOWERVIEW>>
    row{ScreenTable::Common, 1};
