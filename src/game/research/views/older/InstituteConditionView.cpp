/*
 * Draws the older screen of one technology and starts, hastens or finishes its research.
 * refreshView builds the page from technology_ and goes on to showRunning or showIdle, unless the
 * top level is reached. When a countdown ends, the level in technology_ is raised here and the
 * page is built again. The ways to the institute and to a prerequisite close this frame before
 * they open anything else.
 */
#include "game/research/views/older/InstituteConditionView.h"

#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/army/CityArmy.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/ResearchNeeds.h"
#include "game/research/views/ResearchTexts.h"
#include "game/research/views/RunningResearch.h"
#include "game/research/views/TechnologyNode.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

// The time left at which the bar is full, whatever the whole research takes: 250 seconds left fill
// half of it.
constexpr double fullBarSeconds = 500;

const ViewRow<InstituteConditionView> row{"app.city.view.InstituteConditionView",
                                          InstituteCondition{"TCM2", 1}};

void openSpeedUps() {
    const std::string id = runningTechnology();
    if (id.empty()) return;
    gCityMgr->openView(
        UseItemOfType{.showKind = UseItemOfType::UnderCountDown,
                      .item_type = ITEM_TYPE::SPDR,
                      .requestType = UseBuildingItem::Research,
                      .work = {HTechnologyCommand::getTimerID(id), _GPHC<HTechnologyCommand>()->getIdu()}});
}

}  // namespace

// The title is read from the argument before the member takes it over, as the base class is
// initialised first.
InstituteConditionView::InstituteConditionView(InstituteCondition technology)
    : QVCommonFrame({.title = technologyName(technology.id), .style = FRAME_STYLE::eMid}),
      technology_(std::move(technology)) {}

void InstituteConditionView::createBase() { refreshView(); }

void InstituteConditionView::refreshView() {
    const auto& [id, lv, type] = technology_;
    // The old page goes before the row is looked up, so a technology without a row leaves the
    // frame empty.
    if (page_) page_->remove();
    // Level 0 borrows the row of level 1 for its picture. The effect in that row is not the
    // player's yet, so its text is set only from level 1 on.
    const TechnologyRow* present = technologies::getConfigByIdLv(id, std::max(1, lv));
    if (!present) return;
    page_ = content().add(Layout::load("instituteCondition.layout"));
    page_->part<Sprite>("icon").setPicture(technologyIcon(present->pic_key));
    if (lv > 0) page_->part<Label>("effect").setText(Words::key(present->effect_key));
    page_->part<Label>("level").setText(Finished{text::of(_TC("castle_nowrRank").text, " ", lv)});

    const TechnologyRow* next = technologies::getConfigByIdLv(id, lv + 1);
    if (lv >= technologies::getMaxLvById(id) || !next) return page_->part("labelMaxLv").setVisible(true);
    page_->part<Label>("nextLevel").setText(Finished{text::of(_TC("castle_nextLevel").text, " ", lv + 1)});
    page_->part("buttons").setVisible(true);
    // A last second or less counts as finished, so that a remnant on the timer does not bring the
    // bar back after the countdown has ended.
    TechnologyMgr::secondsLeft(id) > 1 ? showRunning() : showIdle(*next);
}

void InstituteConditionView::showRunning() {
    page_->part<QVButton>("btnRight").onClicked(openSpeedUps).setText("castle_acceleration");
    page_->part<Label>("btnLeft.caption").setText("castle_cImmediately");
    page_->part<QVButton>("btnLeft").onClicked([this] {
        offerToFinish(
            scope(), technology_.id, [this] { onClose(); }, DiamondShop::TopUp);
    });
    auto& bar = page_->part<QVProgressBar>("bar");
    bar.setVisible(true);
    followResearch(bar, technology_.id, [this, &bar](double left) {
        if (left <= 0) {
            // The level is counted on here instead of being asked for. After research from 3 to 4
            // the new page shows 4 and the needs of 5.
            ++technology_.lv;
            gCityArmy->requestAddition();
            // The page and its bar are gone after this call, so nothing below may run.
            return refreshView();
        }
        bar.setTime(left);
        bar.updateSale(float(left / fullBarSeconds));
        page_->part<Label>("num").setText(Finished{text::of(finishPrice(technology_.id))});
    });
}

void InstituteConditionView::showIdle(const TechnologyRow& next) {
    page_->part("study").setVisible(true);
    page_->part<Label>("num").setText(Finished{text::of(getNeedDiamond(next.cost()))});
    page_->part<QVButton>("btnLeft").onClicked([this] { studyAtOnce(); });
    // Level and type are read at the tap, not when the button is wired, so the request follows
    // technology_ as it is then.
    page_->part<QVButton>("btnRight").onClicked([this] {
        _GPHP<HTechnologyProxy>()->requestStudyTechnology(
            {technology_.id, technology_.type, technology_.lv + 1});
    });
    Node& place = page_->part("needsPlace");
    // Held weakly, because the list belongs to the page and goes with it. btnImmeFinish asks it
    // later for unmet conditions.
    needs_ = place.make<ResearchNeeds>(
        ResearchNeedsOptions{.size = place.size(),
                             .isOlder = true,
                             .toInstitute = [this] { leadToInstitute(); },
                             .toPrerequisite = [this](const std::string& id) { showPrerequisite(id); },
                             .toSpeedUp = openSpeedUps});
    needs_->createNeedItem(next);
}

// Clears away this frame and the two older screens before asking for the building, so that they do
// not cover the arrow there.
void InstituteConditionView::leadToInstitute() {
    onClose();
    gCityMgr->removeView<InstituteNew>();
    gCityMgr->removeView<TechnologyMain>();
    tell(OpenBuildSelectView{.building = building::institute, .arrowOnly = true});
}

void InstituteConditionView::showPrerequisite(const std::string& id) {
    onClose();
    // The prerequisite opens only while the older tree is open. Otherwise the tap merely closes
    // this frame.
    if (gCityMgr->getView<TechnologyMain>())
        gCityMgr->openView(InstituteCondition{id, TechnologyMgr::shownLevel(id)});
}

void InstituteConditionView::studyAtOnce() const {
    _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({technology_.id, technology_.type});
}

// After the player confirms, the conditions are looked at once more. If flashFirstUnmet finds one
// that fails, a prompt appears and no request is sent. Without a list, as when none has been
// built, the request goes out directly. The other callback closes the frame.
void InstituteConditionView::btnImmeFinish(double price) {
    spendOnResearch(
        scope(),
        {.price = price, .text = _T("word_uI", price), .promptKey = "Institute_finish_immed_promt_key"},
        [this] { needs_ && needs_->flashFirstUnmet() ? showMsg("institute_skillPre") : studyAtOnce(); },
        [this] { onClose(); }, DiamondShop::TopUp);
}
