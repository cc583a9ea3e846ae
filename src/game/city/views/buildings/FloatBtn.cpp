/*
 * Makes the buttons that float over buildings and decides which of them gets a touch. takeTouches
 * filters touches by the state of the map, and onTouched and onTapped differ only in when they let
 * the action run. Marker puts such a button up or takes it down as a state asks.
 */
#include "game/city/views/buildings/FloatBtn.h"

#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"

#include <map>

namespace {

constexpr float fieldScale = 0.75f;

/// Where the middle of the button is, over the foot of the building.
Vec2 placeFor(const Building& building) {
    static const std::map<std::string, Vec2> places{{"B1", {0, 305}}, {"B2", {20, 295}}, {"B28", {0, 330}}};
    // Slots above 48 come first, whatever stands there: a B1 in slot 49 would get {0, 125}.
    if (building.build_idu > 48) return {0, 125};
    const auto found = places.find(building.build_id);
    return found == places.end() ? Vec2{0, 210} : found->second;
}

}  // namespace

Action trembling() {
    std::vector<Action> steps{act::wait(5)};
    // Eleven turns of 1/24 second take about 0.46 seconds after the wait of five. The last goes
    // back to 0, so each round starts upright.
    for (const float angle : {14, -11, -35, -10, 2, -5, -14, -9, -4, -1, 0})
        steps.push_back(act::rotateTo(1 / 24.0f, angle));
    return act::forever(act::sequence(steps));
}

FloatBtn::FloatBtn(BuildingBase& building, const std::string& sign, const std::string& plate)
    : Sprite(plate), owner_(building) {
    align(anchor::bottom, placeFor(building.building()));
    if (building.building().build_idu > 48) setScale(fieldScale);
    setCascade(true, true);
    const Vec2 signOffset{building.building().build_id == "B7" ? 5.0f : 0.0f, 15};
    if (!sign.empty()) make<Sprite>(sign).setPosition(size().at(anchor::centre) + signOffset);
    run(trembling());
}

void FloatBtn::takeTouches(std::function<void(const Touch&)> function) {
    onTouch([this, function = std::move(function)](const Touch& touch) {
        CityView& map = owner_.map();
        if (map.move().isMoving()) return TouchAnswer::Look;
        if (touch.phase == TouchPhase::Began) {
            if (map.isClicked()) return TouchAnswer::Look;  // a button in front has taken it
            // Marks the touch as taken, so that a button behind this one finds isClicked() true
            // and only looks on.
            map.setClickedBuilding(owner_);
        }
        function(touch);
        return TouchAnswer::Claim;
    });
    // The touch goes on to what lies below, which a sweep over the map needs.
    setSwallows(false);
}

FloatBtn& FloatBtn::onTouched(std::function<void()> function) {
    takeTouches([function = std::move(function)](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) function();
    });
    return *this;
}

FloatBtn& FloatBtn::onTapped(std::function<void()> function) {
    takeTouches([this, function = std::move(function)](const Touch& touch) {
        if (tap_.feed(touch)) function();
    });
    return *this;
}

void Marker::show(bool shown) {
    // Repeated calls with the same state change nothing, so a standing button isn't made anew and
    // its trembling isn't started over.
    if (shown == bool(button_)) return;
    if (button_) return button_->remove();
    button_ = building_.getUILayer().make<FloatBtn>(building_, options_.sign);
    button_->setName(options_.name);
    options_.waitsForTap ? button_->onTapped(options_.action) : button_->onTouched(options_.action);
}

bool Marker::press() const {
    if (!button_) return false;
    options_.action();
    return true;
}
