/*
 * Shows the soldiers standing by as a grid, with a column for each type and a line for each rank,
 * under their total. The first drawing and each change in the barracks go through initView(),
 * which rebuilds the list and ends with showWounded(). A change in the hospital calls
 * showWounded() alone. Both need page_, and initView() also list_, so createBase() sets these
 * before it connects anything.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierStock.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/army/hospital/HospitalMessages.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/CityMgr.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr Size listSize{890, 464}, itemSize{178, 226};

std::unique_ptr<Node> createItem(const SoldierCount& count) {
    const std::string& id = count.row->soldier_id;
    auto item = Layout::load("armyCountItem.layout");
    item->setName(id);
    showFigure(item->part("figure"), id);
    item->part<Label>("name").setText(soldierName(id));
    item->part<Label>("lblSoldierNum").setText(Finished{text::of(count.num)});
    // Captures a copy of the id, because the counts belong to a vector that is gone once
    // initView() returns, while the tap comes later.
    const auto explain = [id] { _GSN(SHOW_SOLDIERINFOVIEW{id}); };
    item->part("bg").onTap(explain);
    item->part<QVButton>("btnInfo").onClicked(explain);
    return item;
}

/// The soldiers of this rank in each column. The columns stand in the middle of the list.
std::unique_ptr<Node> createLine(const std::vector<SoldierCounts>& columns, std::size_t rank) {
    auto line = std::make_unique<Node>();
    line->setSize({listSize.width, itemSize.height});
    // Three columns take 534 of the 890, so the first starts at (890 - 534) / 2 = 178. Five fill
    // the width exactly and start at 0.
    float x = (listSize.width - itemSize.width * float(columns.size())) / 2;
    for (const SoldierCounts& column : columns) {
        if (rank < column.size()) line->add(createItem(column[rank])).align(anchor::leftBottom, {x, 0});
        // Moves on even where a column has no soldier of this rank, so that the columns to the
        // right stay in line.
        x += itemSize.width;
    }
    return line;
}

}  // namespace

/// The soldiers who stand by in the city, and the way to the hospital for the wounded.
class ArmyCountView : public QVCommonBigFrame {
    void createBase() override {
        setTitleLabel("warChariot_armyDetails");
        setCloseBtnFun([] { gCityMgr->removeView<ArmyCount>(); });
        page_ = &add(Layout::load("armyCountView.layout"), 1);
        list_ = &page_->part("list").make<QVScrollList>(ScrollListOptions{.viewSize = listSize});
        page_->part<QVButton>("btnWounded").onClicked([] { gCityMgr->openView(Hospital{}); });
        _GPHC<HBarracksCommand>()->changed.connect(scope(), [this] { initView(); });
        gHospitalCure->changed.connect(scope(), [this] { showWounded(); });
        initView();
    }

    void initView() {
        const auto columns = stock::standingByType();
        int total = 0;
        std::size_t lines = 0;
        for (const SoldierCounts& column : columns) {
            total += stock::totalOf(column);
            // The longest column sets the number of lines: columns of 4, 2 and 3 ranks need 4.
            lines = std::max(lines, column.size());
        }
        page_->part<Label>("standingBy")
            .setText(Finished{text::of(_T("warChariot_standbyForce").text, ": ", total)});
        page_->part("nobody").setVisible(total == 0);
        list_->setVisible(total > 0);
        // The old lines go first, because the new ones are named by rank again, from "0" on.
        list_->clearBindItem();
        for (std::size_t rank = 0; rank < lines; ++rank)
            list_->addBindNode(text::of(rank), createLine(columns, rank));
        list_->layout();
        showWounded();
    }

    void showWounded() const {
        const int wounded = stock::totalOf(stock::wounded());
        const HospitalCure& cure = *gHospitalCure;
        // The line for the wounded is offered only with a hospital in use and no cure in any other
        // state than None.
        const bool canCure = cure.getUsedHospital() && cure.state() == HospitalCure::State::None;
        page_->part("woundedLine").setVisible(wounded > 0 && canCure);
        page_->part<Label>("wounded").setText(Finished{text::of(_T("word_wSoldier").text, ": ", wounded)});
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};

static const ViewRow<ArmyCountView> row{"app.city.view.ArmyCountView", ArmyCount{}};
