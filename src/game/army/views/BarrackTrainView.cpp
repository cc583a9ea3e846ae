/*
 * Shows one soldier kind at a given level. createBase() fills the figure, attributes and features
 * once, while showCount() runs again at each change in the barracks. The dismissal button opens
 * another view and hands it the number who can go.
 */
#include "engine/layout/Layout.h"
#include "game/army/SoldierAttributes.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierStock.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/CityMgr.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyRates.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

namespace {

double researchRate(const std::string& technology) {
    return technologies::getRateByLvUp(technology, TechnologyMgr::shownLevel(technology));
}

}  // namespace

/// One kind of soldier at one level, with what the lord and research add to its figures.
class BarrackTrainView : public QVCommonFrame {
public:
    // The base is initialised before info_, so the title reads the id before the move takes it
    // away.
    explicit BarrackTrainView(SoldierDetail info)
        : QVCommonFrame({.title = soldierName(info.id), .hasBackground = false}), info_(std::move(info)) {}

    void onClose() override {
        // A feature's tip is shown beside an icon of this page, so it is closed before the page
        // goes.
        gTips->close();
        QVCommonFrame::onClose();
    }

private:
    void createBase() override {
        const SoldierRow& row = soldier::getConfigById_Lv(info_.id, info_.lv);
        const auto attributes = raisedAttributes(row, researchRate);
        page_ = &content().add(Layout::load("barrackTrainView.layout"));
        page_->align(anchor::centre, content().size().at(anchor::centre));
        page_->part<Label>("nameLabel").setText(soldierName(info_.id));
        showFigure(page_->part("picBg"), info_.id);
        // With the full number of attributes as the first block, no index lies beyond it and no
        // blank row appears.
        showFigures(*page_, row, attributes, attributes.size());
        page_->part<QVButton>("fireBtn")
            .onClicked([this] { offerDismissal(); })
            .setVisible(!info_.hide_firebtn);
        _GPHC<HBarracksCommand>()->changed.connect(scope(), [this] { showCount(); });
        showCount();
    }

    void showCount() const {
        const SoldierDataStruct owned = stock::of(info_.id);
        // A count given by the caller wins. Otherwise 300 owned with 20 hurt are shown as 280 and
        // +20.
        showOwned(*page_, info_.num.value_or(owned.sum - owned.hurt), owned.hurt);
    }

    /// Neither the wounded nor those who are away can be dismissed here.
    void offerDismissal() const {
        // Counted at the tap, so the limit follows the stock and not the number on the page.
        const int standing = stock::of(info_.id).currentCanUseNum();
        if (standing <= 0) return showMsg("word_nSoldiersFired");
        gCityMgr->openView(FireSoldier{.id = info_.id, .lv = info_.lv, .num = standing});
    }

    SoldierDetail info_;
    Layout* page_ = nullptr;
};

static const ViewRow<BarrackTrainView> row{"app.city.view.BarrackTrainView", SoldierDetail{"S1"}};
