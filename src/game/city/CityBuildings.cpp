#include "game/city/CityBuildings.h"

#include "base/Record.h"
#include "base/Text.h"
#include "game/city/BuildingPosTable.h"

#include <set>

template <>
Fields<BuildingRecord> fieldsOf() {
    return {
        {"build_id", &BuildingRecord::build_id},     {"build_lv", &BuildingRecord::lv},
        {"start_time", &BuildingRecord::start_time}, {"effect", &BuildingRecord::effect},
        {"train", &BuildingRecord::train},           {"curetime", &BuildingRecord::curetime},
        {"tech_id", &BuildingRecord::tech_id},       {"tech_lv", &BuildingRecord::tech_lv},
        {"end_time", &BuildingRecord::end_time},     {"s_lvup", &BuildingRecord::s_lvup},
    };
}

Building* CityBuildings::getBuildingById(int build_idu) const {
    const auto found = slots_.find(build_idu);
    return found == slots_.end() ? nullptr : found->second.get();
}

Building* CityBuildings::getBuildingByBuildId(std::string_view build_id) const {
    Building* highest = nullptr;
    for (Building* building : getAllBuildingsByBuildId(build_id))
        if (!highest || building->build_lv() > highest->build_lv()) highest = building;
    return highest;
}

std::vector<Building*> CityBuildings::getAllBuildingsByBuildId(std::string_view build_id) const {
    std::vector<Building*> found;
    for (const auto& [slot, building] : slots_)
        if (building->build_id == build_id) found.push_back(building.get());
    return found;
}

int CityBuildings::getBuildingNum(std::string_view build_id) const {
    return static_cast<int>(getAllBuildingsByBuildId(build_id).size());
}

int CityBuildings::getBuildLvByIdu(int build_idu) const {
    const Building* building = getBuildingById(build_idu);
    return building ? building->build_lv() : 0;
}

void CityBuildings::takeCity(const Data& building_list) {
    std::set<int> listed;
    for (const auto& [slot, record] : building_list.entries())
        if (const Building* building = take(slot, {}, record)) listed.insert(building->build_idu);
    for (auto next = slots_.begin(); next != slots_.end();) {
        const int slot = next++->first;
        if (!listed.contains(slot)) remove(slot);
    }
}

void CityBuildings::takeBuilding(const Data& record) {
    if (!record["build_id"]) return;
    BuildingRecord known;
    if (const Building* building = getBuildingById(static_cast<int>(record["build_idu"].whole())))
        known = *building;
    take(record["build_idu"].text(), std::move(known), record);
}

Building* CityBuildings::take(std::string_view slot, BuildingRecord known, const Data& record) {
    Reading reading(text::of("building on slot ", slot));
    readFields(record, reading, known);
    if (!buildingPositions.find(slot)) reading.problem("there is no such slot");
    if (known.lv < 1) reading.problem("a building without a level");
    reading.logProblems();
    if (!buildingPositions.find(slot) || known.lv < 1) return nullptr;

    const int number = static_cast<int>(*text::toWhole(slot));
    if (const Building* standing = getBuildingById(number); standing && standing->build_id != known.build_id)
        remove(number);
    std::shared_ptr<Building>& building = slots_[number];
    const bool isNew = !building;
    if (isNew) building = std::make_shared<Building>(number, ++lastId_);
    static_cast<BuildingRecord&>(*building) = std::move(known);
    isNew ? added(building) : building->changed();
    return building.get();
}

void CityBuildings::remove(int build_idu) {
    if (const auto gone = slots_.extract(build_idu)) removed(*gone.mapped());
}

void CityBuildings::move(int from, int to) {
    auto first = slots_.extract(from), second = slots_.extract(to);
    const auto place = [this](Slots::node_type& entry, int slot) -> Building* {
        if (!entry) return nullptr;
        entry.key() = entry.mapped()->build_idu = slot;
        return slots_.insert(std::move(entry)).position->second.get();
    };
    for (Building* building : {place(first, to), place(second, from)})
        if (building) moved(*building), building->changed();
}
