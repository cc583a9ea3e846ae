/*
 * Lets the player pick a building for a slot and order it, on two pages of which one shows at a
 * time: the wheel and the conditions. A choice goes through choose(), which stores the offer in
 * chosen_; the lock, the preview, the conditions and the order read it from there. The callbacks
 * of the conditions page order the building, report a tap or leave the overlay. Changes to items
 * and queues arrive through refreshSoon(), which brings the page in view up to date.
 */
#include "game/city/views/overlays/QVBuildSelect.h"

#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityView.h"
#include "game/city/views/overlays/BuildConditions.h"
#include "game/city/views/overlays/BuildWheel.h"
#include "game/guide/GuideMessages.h"
#include "game/items/UserItemMgr.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

const ViewRow<QVBuildSelect> row{"app.ui.QVBuildSelect",
                                 BuildSelect{.type = "resources", .pos = 72, .lookAtPos = {2695, 439}}};

constexpr float refreshDelay = 0.1f;  // the player's counts change in bursts

}  // namespace

QVBuildSelect::QVBuildSelect(BuildSelect options)
    : CityOverlay("buildSelect.layout"), options_(std::move(options)) {}

bool QVBuildSelect::checkPrecondition() const {
    // The position table is keyed by text, so the slot number is converted before the lookup.
    const bool isKnown = buildingPositions.find(text::of(options_.pos));
    if (!isKnown) log::warn("nothing can be built on the unknown slot ", options_.pos);
    return isKnown;
}

void QVBuildSelect::build() {
    offers_ = offersFor(options_.type);
    wheel_ = &page().part("wheel").make<BuildWheel>(offers_, size());
    wheel_->chosen.connect(scope(), [this](std::size_t index) { choose(index); });
    // This has to exist before showWheel() is called, which dereferences conditions_ to hide it.
    conditions_ = &page()
                       .part("conditions")
                       .make<BuildConditions>(BuildConditions::Callbacks{
                           .order = [this](bool quick) { order(quick); },
                           .tapped =
                               [this] {
                                   tell(ClickBuildComfirmBtn{chosenId(), options_.pos});
                               },
                           .leave = [this](std::function<void()> next) { close(next); }});
    showWheel(true);

    auto& next = page().part<QVButton>("btnConditions").onClicked([this] {
        refreshData();
        tell(ClickBuildSelectTypeComfirmBtn{chosenId(), options_.pos});
    });
    gControls->registerControlID("btn_build_ok", {.ctrl = next});
    page().part<QVButton>("btnCastle").onClicked([this] {
        // The next picker is asked for in the `after` callback, so the camera doesn't travel back
        // to the city in between.
        close([] { tell(OpenBuildSelectView{.building = building::castle, .arrowOnly = true}); });
    });

    UserItemMgr::followAll(scope(), [this] { refreshSoon(); });
    gCityMgr->queues.ended.connect(scope(), [this](const auto&) { refreshSoon(); });
    // The first offer is the fallback, and the building asked for replaces it if it is offered.
    // With no offers, choose(0) only logs, chosen_ stays empty and selectBuilding() finds nothing.
    choose(0);
    selectBuilding(options_.build_id);
}

// Going back from the conditions leads to the wheel; only from the wheel does it close the
// overlay.
void QVBuildSelect::onReturn() { conditions_->isVisible() ? showWheel(true) : close(); }

std::function<void()> QVBuildSelect::afterCamera() const {
    return [] { gEvent->dispatchTaskEvent(CameraComplete{}); };
}

void QVBuildSelect::onExit() {
    // The preview is a child of the map and not of this page, so it would stay in the city if it
    // weren't removed here.
    if (preview_) preview_->remove();
    CityOverlay::onExit();
}

// --- The wheel

void QVBuildSelect::selectBuilding(const std::string& build_id) {
    const auto found = std::ranges::find(offers_, build_id, &BuildOffer::build_id);
    // A building that isn't offered leaves the wheel and the present choice as they are.
    if (found == offers_.end()) return;
    const auto index = std::size_t(found - offers_.begin());
    wheel_->turnTo(index);
    choose(index);
}

void QVBuildSelect::choose(std::size_t index) {
    if (index >= offers_.size()) return log::warn("cannot find buildings");
    // The choice is stored first because showLock() and showPreview() dereference chosen_ without
    // a check.
    chosen_ = offers_[index];
    const Finished name = buildingName(chosen_->build_id);
    page().part<Label>("chosenName").setText(name);
    page()
        .part<Label>("chosenNum")
        .setText(Finished{text::of(_TC("castle_built").text, " ", chosen_->build_num)});
    showAbout(name.text, chosen_->build_id);
    showLock();
    showPreview();
}

void QVBuildSelect::showLock() {
    page().part<QVButton>("btnConditions").setIsEnabled(!chosen_->isLocked());
    page().part("btnCastle").setVisible(chosen_->isCastleLocked());
    // Where both locks hold, the note names the lord's level and not the castle's, though the
    // castle button still shows.
    const Finished needed = chosen_->isLordLocked()
                                ? withLevel(_T("word_feudalLord"), chosen_->lord_lv)
                                : withLevel(buildingName(building::castle), chosen_->unlock_lv);
    page().part<Label>("lockNote").setText(_T("castle_unlocks", needed.text));
    auto& lock = page().part<LayoutBox>("lock");
    lock.setVisible(chosen_->isLocked());
    // The box is laid out last, when the note has its new text.
    lock.layOut();
}

void QVBuildSelect::showPreview() {
    // The sprite of the previous choice goes first, so that turning the wheel doesn't pile up
    // buildings on the slot.
    if (preview_) preview_->remove();
    const Vec2 place = CityView::placeOf(options_.pos);
    preview_ =
        map().add(std::make_unique<Sprite>(chosen_->build_id + ".png"), CityView::getZorderByPosY(place.y));
    preview_->setName("preview");
    preview_->align(anchor::bottom, place);
}

// --- The conditions

void QVBuildSelect::showWheel(bool shown) {
    page().part("wheelPage").setVisible(shown);
    conditions_->setVisible(!shown);
}

void QVBuildSelect::refreshData() {
    // A new building starts at level 1, so the conditions are those of its first row, whatever
    // else the player owns.
    conditions_->show(building::getConfigById_Lv(chosenId(), 1));
    showWheel(false);
}

void QVBuildSelect::refreshSoon() {
    // The first call finds false, sets the flag and starts the delay; further calls find true and
    // return. Five changes within 0.1 seconds thus lead to one refresh.
    if (std::exchange(isRefreshDue_, true)) return;
    after(refreshDelay, [this] {
        // Cleared before the refresh, so that a change from here on can start a new delay.
        isRefreshDue_ = false;
        // Showing the conditions anew also hides the wheel, so it is done only when they are
        // already in view. On the wheel the lock alone is renewed, and with no offers there is
        // nothing to renew.
        if (conditions_->isVisible())
            refreshData();
        else if (chosen_)
            showLock();
    });
}

void QVBuildSelect::order(bool quick) {
    // The queue is looked up at the moment of the order, since one may have been taken or freed
    // while the page was open.
    gCityMgr->orders.build({.build_id = chosenId(),
                            .slot = options_.pos,
                            .queue = gCityMgr->queues.getUnusedQueue(),
                            .quick = quick},
                           closer());
}
