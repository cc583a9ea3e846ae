/*
 * Ties a building's state to its node on the map. Entering the map places the node, connects it to
 * changes of the building and to finished queues, and calls the derived class's `init`; from then
 * on each change runs `place` and `refreshState`. Touches come in through the picture and end in
 * selecting, unselecting or picking up the building. Ring and UI layer are children of the map, so
 * this class must move and remove them itself.
 */
#include "game/city/views/buildings/BuildingBase.h"

#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingButtons.h"
#include "game/city/views/map/CityView.h"
#include "game/guide/GuideMessages.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

constexpr int blinkTag = 1;

/// Between dimmed and full colour, for ever.
Action blinking() {
    constexpr std::uint8_t dim = 128;
    return act::forever(
        act::sequence({act::tintTo(0.5f, {dim, dim, dim}), act::tintTo(0.5f, {255, 255, 255})}));
}

/// The tutorial comes to these by itself.
bool isClosedToBeginners(const std::string& build_id) {
    return !isGuideFinished() && (build_id == "B3" || build_id == "B4" || build_id == "B6");
}

}  // namespace

// `effects_` reads the building's id while it is constructed, so `building_` has to be declared
// before it in the class.
BuildingBase::BuildingBase(std::shared_ptr<Building> building) : building_(std::move(building)) {
    addSprite();
}

void BuildingBase::onNodeEvent(NodeEvent event) {
    // These hang on the map or outside this node's own care, and would stay behind when the
    // building goes.
    if (event == NodeEvent::Cleanup) {
        if (uiLayer_) uiLayer_->remove();
        if (ring_) ring_->remove();
        signs_.removePlate();
    }
    if (event != NodeEvent::Enter) return;
    place();
    effects_.playAmbient();
    building_->changed.connect(scope(), [this] {
        place();
        refreshState();
    });
    // The signal reports every building whose work has ended, so the address picks out this one.
    gCityMgr->queues.ended.connect(scope(), [this](const Building& building) {
        if (&building == building_.get()) playUpgradeAnimation();
    });
    init();
    // Comes after `init`, so that the first display already includes what the derived class has
    // set up.
    refreshState();
}

void BuildingBase::addSprite() {
    const std::string& id = building_->build_id;
    sprite_ = &make<Sprite>(id + ".png");
    sprite_->setName("picture");
    sprite_->align(anchor::bottom, buildingLook(id).picture);
    sprite_->setHitTest([this](Vec2 own) { return isPointIn45AngleRect(sprite_->size(), own); });
    // Touches also reach buildings behind this one; the map's clicked mark keeps them from acting
    // on the same touch.
    sprite_->setSwallows(false);
    sprite_->onTouch([this](const Touch& touch) { return onTouch(touch); });
}

// The cast is unchecked: the parent has to be the city map, and nothing here may call this before
// the node has been added to it.
CityView& BuildingBase::map() const { return static_cast<CityView&>(*parent()); }

// Runs on every change, since the building's place number may be a new one. The UI layer does not
// inherit the position and gets its own copy.
void BuildingBase::place() {
    setPosition(CityView::placeOf(building_->build_idu));
    setOrder(CityView::getZorderByPosY(position().y));
    setName(text::of("building", building_->build_idu));
    getUILayer().setName(text::of("over", building_->build_idu));
    getUILayer().setPosition(position());
}

Node& BuildingBase::getUILayer() {
    // Made on first use, or again if the old layer is gone; it needs the parent to be there.
    if (!uiLayer_) uiLayer_ = parent()->add(std::make_unique<Node>(), SceneMgr::TOP_LEVEL_2);
    return *uiLayer_.get();
}

// --- Taps

TouchAnswer BuildingBase::onTouch(const Touch& touch) {
    // Fed before any return, so that the detector sees every phase of the touch.
    const bool isTap = tap_.feed(touch);
    if (touch.phase == TouchPhase::Began) {
        map().guide().removeFingerAnimation();
        if (map().isClicked()) return TouchAnswer::Look;
        if (onTouchBegan()) return TouchAnswer::Claim;
        // The touch has done its work, and is not for what lies behind the building.
        map().unselectAllBuildings();
        map().setClickedBuilding(*this);
        return TouchAnswer::Look;
    }
    if (touch.phase != TouchPhase::Ended || !sprite_->isHit(touch.point)) return TouchAnswer::Claim;
    // The mark is checked again because another building may have taken the touch since it began.
    if (isTap && !map().isClicked()) onTap();
    if (!isMapMoving()) onTouchEnded();
    return TouchAnswer::Claim;
}

bool BuildingBase::isMapMoving() const { return map().move().isMoving(); }

bool BuildingBase::pressWorkButton() { return !isMapMoving() && work_.pressButton(); }

bool BuildingBase::onTouchBegan() {
    // A free or help button standing over the building comes before its lock, so it can be pressed
    // even on a locked one.
    if (pressWorkButton()) return false;
    if (!signs_.isLocked()) return true;
    signs_.tellLock();
    return false;
}

void BuildingBase::onTap() {
    if (isMapMoving()) {
        map().move().pick(*this);
    } else {
        // Sent before the selection changes, so the last field tells the state that is about to
        // come.
        tell(ClickBuilding{building_->build_id, building_->build_idu, !isSelected_});
        isSelected_ ? unselect() : select();
        engine().touches().restAfterTap();  // its second half would turn it back
        onClicked();
    }
    map().setClickedBuilding(*this);
}

void BuildingBase::select() {
    if (isClosedToBeginners(building_->build_id)) return;
    if (isSelected_ && ring_) return ring_->toggle();
    // Must come before `isSelected_` is set, or it would unselect this building too.
    map().unselectAllBuildings();
    if (hasRing()) {
        isSelected_ = true;
        sprite_->run(blinking(), blinkTag);
        openRing();
        work_.refresh();
    }
    playClickSound();
    onSelected();
}

void BuildingBase::playClickSound() const {
    if (!gMusic->playEffect("click_" + building_->build_id + ".mp3")) gMusic->playEffect("click_mouse.mp3");
}

void BuildingBase::unselect() {
    // Makes repeated calls harmless: a building that is not selected returns here.
    if (!std::exchange(isSelected_, false)) return;
    sprite_->stop(blinkTag);
    sprite_->setTint({});
    if (ring_) ring_->remove();
    work_.refresh();
}

void BuildingBase::openRing() {
    if (ring_) ring_->remove();
    std::vector<BuildingBtn> all = buttons();
    if (all.empty()) return;
    ring_ = parent()->add(std::make_unique<BuildControlView>(*this, all), SceneMgr::TOP_LEVEL_1);
    ring_->setPosition(position() + ringOffset());
}

std::vector<BuildingBtn> BuildingBase::buttons() {
    if (!BuildingClasses::has(building_->build_id)) return {};
    std::vector<BuildingBtn> all = ringButtons(building_, ownButtons(), runningJob());
    for (BuildingBtn& button : all) {
        if (button.leavesRingOpen) continue;
        // The action runs first, then the ring closes with the selection. The map is held weakly
        // because the action may have led away from the city.
        button.onClicked = [map = Weak<CityView>(map()), function = std::move(button.onClicked)] {
            function();
            if (map) map->unselectAllBuildings();
        };
    }
    return all;
}

// --- What happens to it

BuildingLock BuildingBase::lock() const {
    // Work under way lifts every lock, whatever the row says.
    if (building_->isWorkedOn()) return {};
    const BuildingRow& row = building::getConfigById_Lv(building_->build_id, building_->build_lv());
    return {.isClosed = row.open_mb != 1,
            .lord_lv = building_->build_id == building::castle ? 0 : row.lord_lv};
}

std::optional<BuildingJob> BuildingBase::runningJob() const {
    std::optional<BuildingJob> own = job();
    // A job whose timer has stopped counts as none.
    return own && gTimer->isRunning(own->timer_id) ? own : std::nullopt;
}

void BuildingBase::refresh() {
    signs_.refresh();
    effects_.showIdle(isIdle() && !building_->isWorkedOn() && !signs_.isLocked());
}

void BuildingBase::refreshState() {
    work_.refresh();
    showState();
    refresh();
    const std::pair shows{building_->isWorkedOn(), runningJob().has_value()};
    // Rebuilds an open ring only if a construction or a job has begun or ended, for instance from
    // {false, false} to {true, false}. The exchange stands first so that the pair is stored for
    // unselected buildings too.
    if (std::exchange(ringShows_, shows) != shows && isSelected_) openRing();
}

void BuildingBase::playUpgradeAnimation() {
    effects_.playUpgrade();
    gMusic->playEffect("building_UP_public.mp3");
}

void BuildingBase::setOnFire(bool burns) { effects_.showFire(burns); }

std::unique_ptr<BuildingBase> createBuilding(std::shared_ptr<Building> building) {
    if (!BuildingClasses::has(building->build_id)) return std::make_unique<BuildingBase>(std::move(building));
    // The id is read before the pointer is moved, as the called expression is evaluated before its
    // arguments.
    return BuildingClasses::find(building->build_id)->make(std::move(building));
}

const BuildingLook& buildingLook(const std::string& build_id) {
    static const BuildingLook usual;
    return BuildingClasses::has(build_id) ? BuildingClasses::find(build_id)->look : usual;
}
