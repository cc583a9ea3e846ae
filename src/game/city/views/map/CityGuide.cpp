#include "game/city/views/map/CityGuide.h"

#include "base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"

#include <algorithm>
#include <iterator>
#include <vector>

namespace {

/// The castle is so high that its ground alone would not do.
constexpr Vec2 overCastle{-80, 200};

bool isFree(int slot) {
    const BuildingPosRow* row = buildingPositions.find(text::of(slot));
    return row && !gCityMgr->buildings.getBuildingById(slot);
}

/// Whether the castle already lets buildings stand there.
bool isOpen(int slot) { return buildingPositions[slot].unlock_b1_lv <= gCityMgr->getCastleLv(); }

std::optional<int> anyFreePlace(const std::string& type) {
    for (const auto& [key, row] : buildingPositions) {
        const int slot = static_cast<int>(*text::toWhole(key));
        if (row.type == type && isFree(slot) && isOpen(slot)) return slot;
    }
    return {};
}

}  // namespace

std::optional<CityGuide::Target> CityGuide::find(const std::string& build_id) {
    if (const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id))
        return Target{building->build_idu, true};
    if (const auto slot = findFreePlace(build_id)) return Target{*slot};
    return {};
}

/// A closed place comes last: there a tap tells which castle opens it.
std::optional<int> CityGuide::findFreePlace(const std::string& build_id) {
    const BuildingRow& row = building::getConfigById_Lv(build_id, 1);
    std::vector<int> free;
    std::ranges::copy_if(row.site, std::back_inserter(free), isFree);
    if (const auto best = std::ranges::find_if(free, isOpen); best != free.end()) return *best;
    if (const auto other = anyFreePlace(row.type)) return other;
    return free.empty() ? std::nullopt : std::optional(free.front());
}

void CityGuide::lookAt(const LookAtPlace& way) {
    const std::optional<Target> target = way.build_id.empty() ? Target{way.slot} : find(way.build_id);
    if (!target || !buildingPositions.find(text::of(target->slot))) return;
    const Vec2 place = CityView::placeOf(target->slot) + (target->slot == 1 ? overCastle : Vec2{});
    map_.lookAt(place + way.offset, {.duration = way.duration,
                                     .done = way.done,
                                     .scale = way.scale.value_or(map_.usualScale()),
                                     .leads = true});
}

bool CityGuide::lead(const LeadToBuilding& way) {
    for (const Building* building : gCityMgr->buildings.getAllBuildingsByBuildId(way.build_id)) {
        if (building->build_lv() >= way.belowLv) continue;
        const int slot = building->build_idu;
        lookAt({.slot = slot, .done = [this, slot, selects = way.selects, onFound = way.onFound] {
                    if (onFound) return onFound(slot);
                    if (!selects) return setQuickArrow(slot);
                    BuildingBase* node = map_.getBuilding(slot);
                    if (node && !node->building().isWorkedOn())
                        node->isSelected() ? node->unselect() : node->select();
                }});
        return true;
    }
    return false;
}

void CityGuide::leadToFreePlace(const LeadToFreePlace& way) {
    const auto slot = findFreePlace(way.build_id);
    if (!slot) return;
    lookAt({.slot = *slot, .done = [this, slot = *slot, way] {
                nextToBuild_ = way.build_id;
                setQuickArrow(slot);
                if (way.done) way.done();
            }});
}

void CityGuide::open(const OpenBuildSelectView& way) {
    std::string build_id = way.building;
    std::optional<Target> target;
    if (const auto slot = text::toWhole(way.building)) {
        const Building* building = gCityMgr->buildings.getBuildingById(static_cast<int>(*slot));
        if (!building) return;
        build_id = building->build_id;
        target = Target{building->build_idu, true};
    } else {
        target = find(build_id);
    }
    if (!target) return;
    lookAt({.slot = target->slot, .done = [this, way, build_id, target = *target] {
                if (!way.arrowOnly && target.isBuilt) {
                    if (way.onFound) way.onFound(target.slot);
                } else if (way.arrowOnly || !isOpen(target.slot)) {
                    nextToBuild_ = target.isBuilt ? "" : build_id;
                    setQuickArrow(target.slot);
                } else {
                    openPicker(target.slot, build_id);
                }
            }});
}

void CityGuide::openPicker(int slot, const std::string& build_id) {
    const Pedestal& place = *map_.pedestals().at(slot);
    const Size size = place.size();
    const std::string remembered = std::exchange(nextToBuild_, "");
    gCityMgr->openView(BuildSelect{.type = place.row().type,
                                   .pos = slot,
                                   .lookAtPos = place.position() - Vec2{size.width + 50, size.height / 2},
                                   .build_id = build_id.empty() ? remembered : build_id});
}

void CityGuide::setQuickArrow(int slot) {
    removeFingerAnimation();
    arrow_ = map_.add(std::make_unique<Sprite>("guide_dir_arrow.png"), SceneMgr::TOP_LEVEL_1);
    arrow_->setPosition(CityView::placeOf(slot) + Vec2{5, 100});
    arrow_->run(act::forever(act::sequence({act::moveBy(0.5f, {0, 10}), act::moveBy(0.5f, {0, -10})})));
}

void CityGuide::removeFingerAnimation() {
    if (arrow_) arrow_->remove();
}
