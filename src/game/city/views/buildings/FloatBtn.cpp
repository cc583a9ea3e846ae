#include "game/city/views/buildings/FloatBtn.h"

#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"

#include <map>

namespace {

constexpr float fieldScale = 0.75f;

/// Where the middle of the button is, over the foot of the building.
Vec2 placeFor(const Building& building) {
    static const std::map<std::string, Vec2> places{{"B1", {0, 305}}, {"B2", {20, 295}}, {"B28", {0, 330}}};
    if (building.build_idu > 48) return {0, 125};
    const auto found = places.find(building.build_id);
    return found == places.end() ? Vec2{0, 210} : found->second;
}

Action trembling() {
    std::vector<Action> steps{act::wait(5)};
    for (const float angle : {14, -11, -35, -10, 2, -5, -14, -9, -4, -1, 0})
        steps.push_back(act::rotateTo(1 / 24.0f, angle));
    return act::forever(act::sequence(steps));
}

}  // namespace

FloatBtn::FloatBtn(BuildingBase& building, const std::string& sign, const std::string& plate)
    : Sprite(plate), owner_(building) {
    align(anchor::bottom, placeFor(building.building()));
    if (building.building().build_idu > 48) setScale(fieldScale);
    setCascade(true, true);
    if (!sign.empty()) make<Sprite>(sign).setPosition(size().at(anchor::centre) + Vec2{0, 15});
    run(trembling());
}

FloatBtn& FloatBtn::onTouched(std::function<void()> function) {
    onTouch([this, function = std::move(function)](const Touch& touch) {
        if (owner_.map().move().isMoving()) return TouchAnswer::Look;
        if (touch.phase == TouchPhase::Began) {
            owner_.map().setClickedBuilding(owner_);
            function();
        }
        return TouchAnswer::Claim;
    });
    setSwallows(false);
    return *this;
}
