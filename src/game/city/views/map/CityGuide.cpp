/*
 * Turns requests to show a building or a place for one into camera moves, and does the rest when
 * the move is done: an arrow, a selection, the picker or the caller's callback. `open`, `lead` and
 * `leadToFreePlace` choose a slot and hand it to `lookAt`. The id for which an arrow was set on an
 * empty place waits in `nextToBuild_` until `openPicker` takes it.
 */
#include "game/city/views/map/CityGuide.h"

#include "base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

/// The castle is so high that its ground alone would not do.
constexpr Vec2 overCastle{-80, 200};

/// Whether the castle already lets something be built there.
bool isFree(int slot) {
    // A slot without a row counts as not free.
    const BuildingPosRow* row = buildingPositions.find(text::of(slot));
    return row && row->unlock_b1_lv <= gCityMgr->getCastleLv() && !gCityMgr->buildings.getBuildingById(slot);
}

std::optional<int> anyFreePlace(const std::string& type) {
    for (const auto& [key, row] : buildingPositions) {
        // The keys of the table are slot numbers written as text.
        const int slot = static_cast<int>(*text::toWhole(key));
        if (row.type == type && isFree(slot)) return slot;
    }
    return {};
}

/// Every place that the castle opens for such a building is taken.
void tellMissingPlace(const std::string& build_id) {
    const std::string& type = building::getConfigById_Lv(build_id, 1).type;
    // The lowest castle level that opens another place: at castle level 5, with places opening at
    // 8 and 12, the message names 8.
    std::optional<int> next;
    for (const auto& [key, row] : buildingPositions)
        if (row.type == type && !row.neverOpens() && row.unlock_b1_lv > gCityMgr->getCastleLv())
            next = std::min(next.value_or(row.unlock_b1_lv), row.unlock_b1_lv);
    if (next)
        showMsg(_T("castle_name_B1", buildingName(building::castle).text, *next));
    else
        showMsg("castle_noPlace");
}

}  // namespace

std::optional<CityGuide::Target> CityGuide::find(const std::string& build_id) {
    if (const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id))
        return Target{building->build_idu, true};
    if (const auto slot = findFreePlace(build_id)) return Target{*slot};
    return {};
}

std::optional<int> CityGuide::findFreePlace(const std::string& build_id) {
    const BuildingRow& row = building::getConfigById_Lv(build_id, 1);
    // The slots in `site` are tried in their order, and the first free one wins; after them any
    // free slot of the same type will do.
    const auto best = std::find_if(row.site.begin(), row.site.end(), isFree);
    return best != row.site.end() ? std::optional(*best) : anyFreePlace(row.type);
}

void CityGuide::lookAt(const LookAtPlace& way) {
    const std::optional<Target> target = way.build_id.empty() ? Target{way.slot} : find(way.build_id);
    // For a slot that the table does not know, the request ends here and `done` is not called.
    if (!target || !buildingPositions.find(text::of(target->slot))) return;
    const Vec2 place = CityView::placeOf(target->slot) + (target->slot == 1 ? overCastle : Vec2{});
    // `leads` gives the move a tag of its own, by which `CityView::onTouch` keeps fingers from
    // dragging the map meanwhile.
    map_.lookAt(place + way.offset, {.duration = way.duration,
                                     .done = way.done,
                                     .scale = way.scale.value_or(map_.usualScale()),
                                     .leads = true});
}

bool CityGuide::lead(const LeadToBuilding& way) {
    for (const Building* building : gCityMgr->buildings.getAllBuildingsByBuildId(way.build_id)) {
        // With `belowLv` 10 a building of level 10 is passed over and one of level 9 is taken.
        if (building->build_lv() >= way.belowLv) continue;
        const int slot = building->build_idu;
        lookAt({.slot = slot, .done = [this, slot, selects = way.selects, onFound = way.onFound] {
                    // A callback replaces both the arrow and the selection.
                    if (onFound) return onFound(slot);
                    if (!selects) return setQuickArrow(slot);
                    // Looked up on arrival and not before, since the building may have gone during
                    // the move.
                    BuildingBase* node = map_.getBuilding(slot);
                    if (node && !node->isSelected()) node->select();
                }});
        return true;
    }
    return false;
}

void CityGuide::leadToFreePlace(const LeadToFreePlace& way) {
    const auto slot = findFreePlace(way.build_id);
    if (!slot) return tellMissingPlace(way.build_id);
    lookAt({.slot = *slot, .done = [this, slot = *slot, way] {
                // A later tap on the place calls `openPicker` without an id, which then falls back
                // on this one.
                nextToBuild_ = way.build_id;
                setQuickArrow(slot);
                if (way.done) way.done();
            }});
}

void CityGuide::open(const OpenBuildSelectView& way) {
    std::string build_id = way.building;
    std::optional<Target> target;
    // `building` holds a slot or an id: "12" means what stands in slot 12, while text that is no
    // number is searched as an id.
    if (const auto slot = text::toWhole(way.building)) {
        const Building* building = gCityMgr->buildings.getBuildingById(static_cast<int>(*slot));
        if (!building) return;
        build_id = building->build_id;
        target = Target{building->build_idu, true};
    } else {
        target = find(build_id);
    }
    if (!target) return tellMissingPlace(build_id);
    lookAt({.slot = target->slot, .done = [this, way, build_id, target = *target] {
                if (!way.arrowOnly && target.isBuilt) {
                    if (way.onFound) way.onFound(target.slot);
                } else if (way.arrowOnly) {
                    // A built slot clears the id, so that one left from an earlier lead does not
                    // turn up in a later picker.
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
    // Taken out even when `build_id` is given, so a remembered id serves one picker at most.
    const std::string remembered = std::exchange(nextToBuild_, "");
    gCityMgr->openView(BuildSelect{.type = place.row().type,
                                   .pos = slot,
                                   .lookAtPos = place.position() - Vec2{size.width + 50, size.height / 2},
                                   .build_id = build_id.empty() ? remembered : build_id});
}

void CityGuide::setQuickArrow(int slot) {
    // `arrow_` knows one arrow only; an older one would otherwise stay on the map with nothing
    // left to remove it.
    removeFingerAnimation();
    arrow_ = map_.add(std::make_unique<Sprite>("guide_dir_arrow.png"), SceneMgr::TOP_LEVEL_1);
    arrow_->setName("quickArrow");
    arrow_->setPosition(CityView::placeOf(slot) + Vec2{5, 100});
    arrow_->run(act::forever(act::sequence({act::moveBy(0.5f, {0, 10}), act::moveBy(0.5f, {0, -10})})));
}

void CityGuide::removeFingerAnimation() {
    if (arrow_) arrow_->remove();
}
