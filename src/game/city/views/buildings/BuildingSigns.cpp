/*
 * Keeps two signs in step with a building: a lock on the building itself and a level plate on the
 * map. refresh works out both from the building's state, the lord's level and the lock its owner
 * reports, and showLock and showPlate touch the nodes only when the result differs from what they
 * showed last.
 */
#include "game/city/views/buildings/BuildingSigns.h"

#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"
#include "game/city/views/map/DigitImages.h"
#include "game/lord/UserLordMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMgr.h"

#include <map>

namespace {

/// Nothing for buildings that show no level.
std::optional<Vec2> platePlace(const BuildingRow& row) {
    static const std::map<std::string, Vec2> places{
        {"B1", {225, 137}}, {"B2", {115, 160}}, {"B13", {90, 60}}, {"B20", {100, 70}}};
    // The table by id comes before the type. Of the rest, a stable has no place and so no plate,
    // other "resources" buildings get {80, 60}, and B11 gets {100, 70} even if it is of that type.
    if (const auto found = places.find(row.build_id); found != places.end()) return found->second;
    if (row.type == "stable") return {};
    return row.type == "resources" && row.build_id != "B11" ? Vec2{80, 60} : Vec2{100, 70};
}

Vec2 lockPlace(const std::string& build_id) {
    static const std::map<std::string, Vec2> places{{"B2", {70, 180}}, {"B13", {0, 180}}, {"B21", {0, 110}}};
    const auto found = places.find(build_id);
    return found == places.end() ? Vec2{0, 70} : found->second;
}

const BuildingRow& rowOf(const Building& building, int levelsMore = 0) {
    return building::getConfigById_Lv(building.build_id, building.build_lv() + levelsMore);
}

// Strictly below: a lord of level 5 passes a lock of 5, and one of level 4 doesn't.
bool isLordBelow(int lv) { return gLordMgr->getLordLv() < lv; }

}  // namespace

bool BuildingSigns::isLocked() const {
    const BuildingLock lock = owner_.lock();
    return lock.isClosed || isLordBelow(lock.lord_lv);
}

void BuildingSigns::tellLock() const {
    const BuildingLock lock = owner_.lock();
    showMsg(lock.isClosed ? _T("castle_tips13")
                          : Finished{_TC("word_unlockCondition").text + " " +
                                     _T("copy_lordUnlock", lock.lord_lv).text});
}

void BuildingSigns::removePlate() {
    if (plate_) plate_->remove();
}

void BuildingSigns::refresh() {
    const Building& building = owner_.building();
    const bool locked = isLocked() && !building.isWorkedOn();
    showLock(locked);
    // A lock alone doesn't hide the plate: a building closed to everybody keeps it if the lord has
    // the level its row asks for.
    showPlate(/*hidden=*/locked && isLordBelow(rowOf(building).lord_lv));
}

void BuildingSigns::showLock(bool locked) {
    if (locked == bool(lock_)) return;
    if (lock_) return lock_->remove();
    lock_ = owner_.make<Sprite>("lock.png");
    lock_->setName("lock");
    lock_->setPosition(lockPlace(owner_.building().build_id));
}

void BuildingSigns::showPlate(bool hidden) {
    const Building& building = owner_.building();
    const BuildingRow& row = rowOf(building);
    const auto place = platePlace(row);
    std::string arrow;
    if (gCityMgr->canUpgrade(building))
        arrow =
            checkNeedRes(rowOf(building, 1)).empty() ? "building_upgrade_green.png" : "building_upgrade.png";
    // Names the level, the arrow and the slot, so that one comparison tells whether to build the
    // plate anew. Level 7 with the green arrow in slot 12 gives "7building_upgrade_green.png at
    // 12"; another slot changes it too, and the plate is then placed afresh.
    const std::string shown =
        hidden || !place || !row.upgrade ? "" : text::of(row.lv, arrow, " at ", building.build_idu);
    if (shown == plateShows_) return;
    plateShows_ = shown;

    removePlate();
    if (shown.empty()) return;
    // On the map, under its fires: on the building a neighbour's roof would hide it.
    plate_ = owner_.map().add(std::make_unique<Sprite>("building_plate.png"), SceneMgr::TOP_LEVEL_2 - 2);
    plate_->setName(text::of("level", building.build_idu));
    plate_->setPosition(owner_.position() + *place);
    plate_->add(createBuildingNumWithPlist("building_lvnumber", row.lv));
    if (!arrow.empty()) plate_->make<Sprite>(arrow).setPosition({35, 10});
}
