/*
 * Holds the city map with its ground, pedestals and buildings, and moves it under the screen. The
 * node's own position and scale are the camera: `camera` reads them, `placeCamera` sets them at
 * once and `moveCamera` over time. Touches enter at `onTouch` and become taps, drags or flings,
 * the last two by way of `translate`. Requests from elsewhere arrive through `gQuestions` and
 * mostly go on to `guide_`. Buildings are held weakly, so the loops test each pointer before they
 * use it.
 */
#include "game/city/views/map/CityView.h"

#include "base/Clock.h"
#include "base/Guard.h"
#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/Excuse.h"
#include "engine/nodes/Keys.h"
#include "engine/nodes/Sprite.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/LordMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/ScaleNode.h"

#include <algorithm>
#include <cmath>

namespace {

// Moves of the map run under one of these two tags, so that `onTouch` can tell when the player is
// being led.
constexpr int moveTag = 1, leadTag = 2;
constexpr int shadeTag = 1501;  ///< on the map's children, which have tags of their own
constexpr float tapTolerance = 10;
constexpr float startScale = 1;

double now() { return engine().clock().steady(); }

/// Soldiers drill between castle and harbour: one half shows the armies, the other one the heroes.
void openDrillGround(Vec2 place) {
    if (!(place.x > 1115 && place.x < 1720 && place.y > 607 && place.y < 945)) return;
    // A slanting border: at x 1600 it lies at y 820, with the armies below it and the heroes
    // above.
    if (0.7f * place.x + place.y < 1940)
        gCityMgr->openView(ArmyCount{});
    else
        gHeroMgr->createHeroBroseView();
}

}  // namespace

// Lays the ground alone; the full constructor starts from it and adds what stands on the map and
// the answers to requests.
CityView::CityView(Backdrop) {
    setName("cityView");
    setSize(mapSize);
    excuse(*this, Flaw::OffScreen, "the player drags the map");
    setCascade(true, true);
    addGround();
}

CityView::CityView() : CityView(Backdrop{}) {
    pedestals_.create();
    pedestals_.refreshLocks();
    for (const auto& [name, row] : Registry<CityMapKind>::all()) guarded(name, [&] { row.addTo(*this); });

    CityBuildings& buildings = gCityMgr->buildings;
    // Buildings that stand already are added by hand, as the signal is connected only afterwards.
    for (const auto& [slot, building] : buildings.getBuildings()) addBuilding(building);
    buildings.added.connect(scope(), [this](const auto& building) { addBuilding(building); });
    buildings.removed.connect(scope(), [this](const Building& building) {
        if (BuildingBase* node = getBuilding(building.build_idu)) node->remove();
    });
    gUser->getUserInfo()["score"].bindUpdate(scope(), [this](const auto&, const auto&) { refreshSoon(); });
    gNotificationCenter->addEventListener<LORD_LEVEL_UP>(scope(), [this](const auto&) { refreshSoon(); });
    gQuestions->obey<OpenBuildSelectView>(scope(),
                                          [this](const OpenBuildSelectView& way) { guide_.open(way); });
    gQuestions->answer<LeadToBuilding>(scope(),
                                       [this](const LeadToBuilding& way) { return guide_.lead(way); });
    gQuestions->obey<LeadToFreePlace>(scope(),
                                      [this](const LeadToFreePlace& way) { guide_.leadToFreePlace(way); });
    gQuestions->obey<LookAtPlace>(scope(), [this](const LookAtPlace& way) { guide_.lookAt(way); });
    gQuestions->obey<ClearSavedPoint>(scope(), [this](const auto&) { clearSavedPoint(); });
    gQuestions->obey<ShadeCity>(scope(), [this](const ShadeCity& order) { shade(order); });
    gQuestions->obey<CheckIsFire>(scope(), [this](const auto&) { fire_.checkIsFire(); });

    // Holding the left Ctrl key counts as a second finger, so one pointer can zoom. Each zoom is
    // followed by `fixed`, since a shrinking map could bare its edge.
    scaleNode(*this, {.onTouch = [this](const Touch& changed, const std::vector<Touch>& down,
                                        float distance) { onTouch(changed, down, distance); },
                      .smallest = CityCamera::smallest,
                      .largest = CityCamera::largest,
                      .hasSecondFinger = [] { return engine().keys().isHeld("Left Ctrl"); },
                      .zoomed = [this] { placeCamera(camera().fixed()); }});

    CityCamera start = camera();
    start.scale = startScale;
    placeCamera(start.lookingAt({1230, mapSize.height - start.screen.height - 325}).fixed());
    setScale(CityCamera::usual);
}

void CityView::addGround() {
    constexpr float side = 512;
    constexpr int rows = 5, columns = 9;
    for (int row = 0; row < rows; ++row) {
        // The last tile stands once more, mirrored: `forceLookAt` the outermost fields shows what lies
        // beyond.
        for (int column = 0; column <= columns; ++column) {
            auto tile = std::make_unique<Sprite>(
                text::of("city/map/10000_", row, "_", std::min(column, columns - 1), ".jpg"));
            tile->setFlipped(column == columns, false);
            // Rows go down from the top while y counts from the bottom, so row 1 starts 512 below
            // the upper edge.
            tile->align(anchor::leftTop, {side * float(column), mapSize.height - side * float(row)});
            add(std::move(tile), -1);
        }
    }
}

// --- Camera

CityCamera CityView::camera() const {
    // One axis is enough, as `placeCamera` scales both alike.
    return {.map = mapSize, .screen = engine().screen(), .position = position(), .scale = scale().x};
}

void CityView::placeCamera(const CityCamera& camera) {
    setScale(camera.scale);
    setPosition(camera.position);
}

void CityView::lookAt(Vec2 place, CameraMove move) {
    CityCamera target = camera();
    // The scale has to be set before `lookingAt`, which reckons the position with it.
    target.scale = move.scale.value_or(target.scale);
    moveCamera(target.lookingAt(place, move.screenRatio).fixed(), move);
}

void CityView::presaveMovePoint() {
    // The first view saved is kept, so after several calls of `forceLookAt` the way back leads to
    // where the player was before them.
    if (!saved_) saved_ = camera();
}

void CityView::undoLookAt(std::function<void()> done) {
    // Without a saved view nothing moves, and `done` is not called.
    if (saved_) moveCamera(*saved_, {.duration = 0.2f, .done = std::move(done)});
    saved_.reset();
}

void CityView::forceLookAt(Vec2 place, CameraMove move) {
    presaveMovePoint();
    CityCamera target = camera();
    target.scale = move.scale.value_or(1.5f);
    // Left without `fixed`, so that even a place at the edge comes to the wanted point of the
    // screen.
    moveCamera(target.lookingAt(place, move.screenRatio), move);
}

void CityView::moveCamera(const CityCamera& camera, const CameraMove& move) {
    // Both kinds are stopped, or two moves would pull at the map at once. The `done` of a stopped
    // move is dropped with it, being the last step of its sequence.
    stop(moveTag);
    stop(leadTag);
    run(act::sequence({act::together({act::scaleTo(move.duration, camera.scale),
                                      act::moveTo(move.duration, camera.position)}),
                       act::call(move.done ? move.done : [] {})}),
        move.leads ? leadTag : moveTag);
}

// A positive duration glides there; 0 puts the map there at once, as drags and flings need for
// their many small steps.
void CityView::translate(Vec2 way, float duration) {
    CityCamera moved = camera();
    moved.position += way;
    if (duration > 0) return moveCamera(moved.fixed(), {.duration = duration});
    stop(moveTag);
    placeCamera(moved.fixed());
}

// --- Fingers

void CityView::onTouch(const Touch& changed, const std::vector<Touch>& down, float distance) {
    // The sweep stands outside the check below, so it goes on while the guide or a leading move
    // holds the map still.
    if (!move_.isMoving()) sweep(changed.point);
    if (isGuideFinished() && !isActing(leadTag)) {
        // A finger put down halts a map that is still gliding.
        if (changed.phase == TouchPhase::Began) cancel(flingTimer_);
        // Two fingers less than 10 apart still act as one; further apart they zoom, and the touch
        // can no longer end as a tap.
        if (down.size() < 2 || distance < tapTolerance)
            followFinger(changed);
        else
            mayBeTap_ = false;
    }
    // Cleared last, because `onTap` asks it whether a building has taken the tap.
    if (changed.phase == TouchPhase::Ended || changed.phase == TouchPhase::Cancelled) clicked_ = {};
}

void CityView::followFinger(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            mayBeTap_ = true;
            touchBegan_ = now();
            lastMove_ = 0;
            break;
        case TouchPhase::Moved:
            // Up to 10 from its start the finger may still be tapping, and the map rests. Once
            // beyond, the touch stays a drag even if the finger comes back.
            if (mayBeTap_ && length(touch.point - touch.start) <= tapTolerance) return;
            mayBeTap_ = false;
            // Only the latest step is added, so the map does not jump by the whole way when the
            // tolerance is passed.
            translate(touch.point - touch.previous);
            lastMove_ = now();
            break;
        case TouchPhase::Ended:
            if (std::exchange(mayBeTap_, false))
                onTap(touch.point);
            else
                endDrag(touch);
            break;
        // A cancelled touch neither taps nor flings.
        case TouchPhase::Cancelled:
            mayBeTap_ = false;
    }
}

void CityView::onTap(Vec2 onScreen) {
    // A building that took the tap has called `setClickedBuilding`; unselecting here would undo
    // its selection.
    if (!clicked_) {
        unselectAllBuildings();
        gMusic->playEffect("click_mouse.mp3");
    }
    guide_.removeFingerAnimation();
    openDrillGround(camera().placeAt(onScreen));
}

void CityView::endDrag(const Touch& touch) {
    // Still 0 if the map was never dragged in this touch, as after a mere zoom.
    if (lastMove_ == 0) return;
    // The whole way, the time it took, and how long the finger rested before it was lifted.
    const Fling::Swipe swipe{touch.point - touch.start, now() - touchBegan_, now() - lastMove_};
    fling_ = Fling::after(swipe, engine().screen().width, engine().machine().phone.system());
    if (fling_) flingTimer_ = every(0, [this] { fling(engine().frameLength()); });
}

// Runs only while `fling_` holds a value: the timer starts after that check and is cancelled when
// the fling is over.
void CityView::fling(float seconds) {
    translate(fling_->step(seconds));
    if (fling_->isOver()) cancel(flingTimer_);
}

// --- What stands on the map

Vec2 CityView::placeOf(int slot) {
    const Vec2 place = buildingPositions[slot].pos;
    // The table counts y from the top, the map from the bottom.
    return {place.x, mapSize.height - place.y};
}

// What stands lower on the map covers what stands higher, one step for every 10: a y of 805 below
// the top gives 80, and one above the top gives 0.
int CityView::getZorderByPosY(float y) { return std::max(0, static_cast<int>((mapSize.height - y) / 10)); }

void CityView::addBuilding(const std::shared_ptr<Building>& building) {
    guarded("building " + building->build_id, [&] {
        auto node = createBuilding(building);
        // Removed nodes leave empty pointers behind, which are cleared out whenever a building is
        // added.
        std::erase_if(buildings_, [](const auto& known) { return !known; });
        // Has to come before `add`, which takes the node away from `node`.
        buildings_.emplace_back(*node);
        building->changed.connect(scope(), [this] { refreshSoon(); });
        add(std::move(node));
    });
}

/// Counts and works change in bursts, and what can be built or raised hangs on all of them.
void CityView::refreshSoon() {
    // The first call books a refresh, and those of the next 0.1 seconds join it.
    if (std::exchange(isRefreshDue_, true)) return;
    after(0.1f, [this] {
        // Reset before the work, so that a change made during the refresh books another one.
        isRefreshDue_ = false;
        pedestals_.refreshLocks();
        for (const Weak<BuildingBase>& building : buildings_)
            if (building) building->refresh();
    });
}

void CityView::shade(const ShadeCity& order) {
    constexpr Color white{255, 255, 255}, grey{175, 175, 175}, dark{70, 70, 70};
    const bool darkens = order.shade == ShadeCity::Shade::Dark;
    // For `Dark` this still serves the tavern, whose picture turns grey in 0.1 seconds while the
    // rest takes 2 seconds to darken.
    const Action quickly = act::tintTo(0.1f, order.shade == ShadeCity::Shade::None ? white : grey);
    for (const auto& child : children()) {
        const auto* node = dynamic_cast<const BuildingBase*>(child.get());
        if (node && node->building().build_id == tavernId) {
            node->getSprite().run(quickly, shadeTag);  // the lightning on its roof stays bright
        } else {
            child->setCascade(true, true);
            child->run(darkens ? act::tintTo(2, dark) : quickly, shadeTag);
        }
    }
}

BuildingBase* CityView::getBuilding(int slot) const {
    for (const Weak<BuildingBase>& building : buildings_)
        if (building && building->building().build_idu == slot) return building.get();
    // Null for a slot on which no building stands, so callers have to test the result.
    return nullptr;
}

void CityView::setClickedBuilding(BuildingBase& building) { clicked_ = building; }

void CityView::unselectAllBuildings() {
    for (const Weak<BuildingBase>& building : buildings_)
        if (building) building->unselect();
}

void CityView::setBuildingsOnFire(bool burn) {
    for (const Weak<BuildingBase>& building : buildings_)
        if (building) building->setOnFire(burn);
}

void CityView::sweep(Vec2 onScreen) {
    // Walks over a copy, so that a building added during a sweep, which changes `buildings_`,
    // cannot upset the loop.
    for (const Weak<BuildingBase>& building : std::vector(buildings_))
        if (building) building->sweep(onScreen);
}
