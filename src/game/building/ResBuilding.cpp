/*
 * Counts on the client what a building has made since its last harvest and offers it for
 * collection. Entering the scene estimates the amount from `start_time`; from then on `produce`
 * adds to it each second, up to the limit, and decides whether the workers and the button are
 * shown. A touch or a sweep leads to `harvest`, which needs the button, books the amount and
 * starts the count again.
 */
#include "game/building/ResBuilding.h"

#include "game/building/FloatBtn.h"
#include "game/building/HarvestView.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/CityView.h"
#include "game/core/GuideState.h"
#include "game/core/Questions.h"
#include "game/core/ServerClock.h"
#include "game/guide/GuideMessages.h"
#include "game/ui/AnimationManager.h"
#include "game/ui/MusicManager.h"

#include <algorithm>
#include <cmath>

namespace {

const BuildingClass<ResBuilding> row;

/// Seconds from one harvest to the next.
double harvestTime() { return isGuideFinished() ? 300 : 30; }

}  // namespace

void ResBuilding::onNodeEvent(NodeEvent event) {
    BuildingBase::onNodeEvent(event);
    if (event != NodeEvent::Enter) return;
    lastTick_ = getServerTime();
    // With a speed of 2 and 100 s since the start this gives 200, or 150 if that is the limit. A
    // start that lies ahead of the clock gives 0.
    produced_ = std::clamp(speed() * (lastTick_ - building().start_time), 0.0, limit());
    every(1, [this] { produce(); });
}

Data ResBuilding::effect() const { return building::getEffect(building().build_id, building().build_lv()); }

double ResBuilding::speed() const {
    const Data added = building().effect;
    return effect()["p_speed"].number() + added["tech"]["p_speed"].number() +
           added["tech"]["p_speed_union"].number() + added["buff"]["p_speed"].number();
}

double ResBuilding::limit() const {
    return effect()["h_limit"].number() + building().effect["buff"]["h_limit"].number();
}

/// Nothing is made while somebody works on the building.
void ResBuilding::produce() {
    const double now = getServerTime();
    // `lastTick_` moves on even while the building is worked on, so that this time isn't made up
    // for afterwards. A clock that has gone back counts as no time.
    const double passed = std::max(0.0, now - std::exchange(lastTick_, now));
    showHarvesting(!building().isWorkedOn() && !burns_);
    if (building().isWorkedOn()) {
        if (button_) button_->remove();
        return;
    }
    produced_ = std::min(produced_ + speed() * passed, limit());
    // A new button has to wait for the harvest time, however much has been made.
    if (produced_ > 0 && now - building().start_time >= harvestTime()) showButton();
}

void ResBuilding::showHarvesting(bool shown) {
    if (shown == bool(harvesting_)) return;
    if (harvesting_) return harvesting_->remove();
    const std::string& id = building().build_id;
    harvesting_ = add(gAnimation->getPlayingAnimation(id + "HarvestAni"), 1);
    harvesting_->setPosition(id == "B6" ? Vec2{-10, 10} : id == "B5" ? Vec2{-15, 25} : Vec2{});
}

void ResBuilding::setOnFire(bool burns) {
    BuildingBase::setOnFire(burns);
    // Kept for `produce`, which decides about the workers again each second. Fire only hides them;
    // the counting goes on.
    burns_ = burns;
    showHarvesting(!burns && !building().isWorkedOn());
}

void ResBuilding::showButton() {
    const bool isFull = produced_ >= limit();
    // The background is chosen when the button is made, so it is replaced only when the building
    // becomes full or stops being so.
    if (button_ && isFull == isButtonFull_) return;
    if (button_) button_->remove();
    isButtonFull_ = isFull;
    button_ = getUILayer().make<FloatBtn>(*this, effect()["p_target"].text() + "_80_80.png",
                                          isFull ? "100x100_full.png" : "100x100.png");
    button_->setName(text::of("harvest", building().build_idu));
    button_->onTouched([this] { harvest(); });
}

bool ResBuilding::onTouchBegan() {
    if (!BuildingBase::onTouchBegan()) return false;
    if (!button_ || map().move().isMoving()) return true;
    harvest();
    return isGuideFinished();
}

void ResBuilding::sweep(Vec2 onScreen) {
    if (button_ && button_->isHit(onScreen)) harvest();
}

void ResBuilding::harvest() {
    // Told even when there is no button and nothing is harvested.
    tell(ClickBuildHarvestRes{building().build_id, building().build_idu});
    if (!button_) return;
    const std::string resId = effect()["p_target"].text();
    const double amount = std::exchange(produced_, 0);
    // The harvest time runs from here again; without this the button would be back at the next
    // tick.
    building().start_time = getServerTime();
    button_->remove();

    gCityMgr->harvests.push(building().build_idu, resId);
    // Only whole units are added to the player's stock: of 12.7 he sees 12, and the rest is
    // dropped because `produced_` is already 0.
    gUser->setItem(resId, gUser->getItem(resId) + std::floor(amount));
    gMusic->playEffect(text::of("harvest_", building().build_id, ".mp3"));
    showHarvest(*this, resId, amount);
}
