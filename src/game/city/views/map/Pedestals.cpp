/*
 * Makes a tappable sprite for every row of the building position table and keeps them by slot.
 * What is seen is decided by opacity alone: each show or hide call walks all pedestals with a
 * condition, so `create` has to come first. The locks are separate nodes on the map, thrown away
 * and made anew by `refreshLocks`, which therefore has to run again when the castle's level
 * changes.
 */
#include "game/city/views/map/Pedestals.h"

#include "base/Text.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/CityMgr.h"
#include "game/city/views/map/CityView.h"
#include "game/city/views/map/DigitImages.h"
#include "ui/screens/Controls.h"

#include <cmath>

namespace {

constexpr float tapTolerance = 10;
constexpr const char* usualPicture = "tileLine3.png";

}  // namespace

// This is |dx| / half.x + |dy| / half.y <= 1 without the divisions. In a box of 100 x 60 the point
// (75, 45) gives 25 * 30 + 15 * 50 = 1500, equal to 50 * 30, so it lies just on the edge.
bool isPointIn45AngleRect(Size size, Vec2 point) {
    const Vec2 half = size.at(anchor::centre);
    return std::abs(point.x - half.x) * half.y + std::abs(point.y - half.y) * half.x <= half.x * half.y;
}

Pedestal::Pedestal(int slot, const BuildingPosRow& row) : Sprite(usualPicture), slot_(slot), row_(row) {
    setName(text::of("slot", slot));
    align(anchor::bottom, CityView::placeOf(slot));
    setScale(isField(slot) ? 3.5f : 4);
    setOpacity(0);
    setHitTest([this](Vec2 own) { return isPointIn45AngleRect(size(), own); });
    setSwallows(false);
}

bool Pedestal::isUnlocked() const { return row_.unlock_b1_lv <= gCityMgr->getCastleLv(); }

Rect Pedestal::getCenterRect() const {
    const Rect own = box();
    // The position is the middle of the lower side, so half the height leads to the middle of the
    // box, and 55 more lies above that.
    const Vec2 centre = parent()->toScreen(position() + Vec2{0, own.height / 2 + 55});
    return {centre.x - own.width / 2, centre.y - own.width / 2, own.width, own.width};
}

void Pedestals::create() {
    for (const auto& [key, row] : buildingPositions) {
        const int slot = static_cast<int>(*text::toWhole(key));
        Pedestal& pedestal = map_.make<Pedestal>(slot, row);
        pedestal.onTap([this, &pedestal] { tapped(pedestal); }, tapTolerance);
        // The map owns the node; this pointer is only for finding it by slot.
        pedestals_[slot] = &pedestal;
        gControls->registerControlID(text::of("CityGrid_", slot), {.ctrl = pedestal});
    }
}

Pedestal* Pedestals::at(int slot) const {
    const auto found = pedestals_.find(slot);
    return found == pedestals_.end() ? nullptr : found->second;
}

template <class Wanted>
void Pedestals::show(Wanted wanted) {
    for (const auto& [slot, pedestal] : pedestals_) pedestal->setOpacity(wanted(*pedestal) ? 255 : 0);
}

void Pedestals::showUnlocked() {
    show([](const Pedestal& pedestal) { return pedestal.isUnlocked(); });
}

void Pedestals::showMoveable() {
    show([](const Pedestal& pedestal) {
        return pedestal.row().type != "stable" && gCityMgr->buildings.getBuildingById(pedestal.slot());
    });
}

void Pedestals::hideAll() {
    show([](Pedestal& pedestal) {
        // Takes back what `mark` did, as the picture outlasts a change of opacity.
        pedestal.setPicture(usualPicture);
        return false;
    });
}

void Pedestals::mark(int slot) {
    if (Pedestal* pedestal = at(slot)) pedestal->setPicture("tileLine2.png");
}

void Pedestals::hideOtherTypes(const std::string& type) {
    // Only narrows what is already seen, so it has to follow `showUnlocked` or `showMoveable`;
    // after `hideAll` it shows nothing.
    show([&](const Pedestal& pedestal) { return pedestal.opacity() > 0 && pedestal.row().type == type; });
}

void Pedestals::refreshLocks() {
    // The list is emptied before the new locks go in, and a lock that went away by other means is
    // skipped.
    for (const Weak<Node>& lock : std::exchange(locks_, {}))
        if (lock) lock->remove();
    for (const auto& [slot, pedestal] : pedestals_)
        if (!pedestal->isUnlocked()) addLock(*pedestal);
}

void Pedestals::addLock(const Pedestal& pedestal) {
    const bool field = isField(pedestal.slot());
    Sprite& lock = map_.make<Sprite>(field ? "Build_Grass.png" : "building_unlock_lock.png");
    if (field)
        lock.align(anchor::bottom, pedestal.position());
    else
        lock.setPosition(pedestal.position() + Vec2{0, 50});
    lock.setOrder(CityView::getZorderByPosY(pedestal.position().y));
    locks_.emplace_back(lock);
    // A place that never opens has the lock's picture but no level on it.
    if (pedestal.row().neverOpens()) return;
    lock.add(createNumWithPlist(field ? "building_unlocknum" : "building_unlock_in_num",
                                pedestal.row().unlock_b1_lv))
        .setPosition(field ? Vec2{100, 60} : Vec2{20, 15});
}
