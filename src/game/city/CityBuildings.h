#pragma once

#include "game/city/Building.h"

#include <map>
#include <memory>
#include <string_view>
#include <vector>

/// What stands in the player's city, by slot: the same in every scene. Of several that fit, the one on the
/// lowest slot is found.
class CityBuildings {
public:
    using Slots = std::map<int, std::shared_ptr<Building>>;

    const Slots& getBuildings() const { return slots_; }
    /// By the slot. Nothing when it is free.
    Building* getBuildingById(int build_idu) const;
    /// The highest one of its kind.
    Building* getBuildingByBuildId(std::string_view build_id) const;
    std::vector<Building*> getAllBuildingsByBuildId(std::string_view build_id) const;
    bool hasBuilding(std::string_view build_id) const { return getBuildingByBuildId(build_id); }
    int getBuildingNum(std::string_view build_id) const;
    /// 0 for a free slot. The level of slot 1, the castle, opens most things.
    int getBuildLvByIdu(int build_idu) const;

    /// The whole city, as the server has it: what it doesn't list is gone.
    void takeCity(const Data& building_list);
    /// One building, or a part of what is known of it, from an answer.
    void takeBuilding(const Data& record);
    void remove(int build_idu);
    /// Onto a free slot, or in exchange with what stands there.
    void move(int from, int to);

    Signal<const std::shared_ptr<Building>&> added;
    Signal<Building&> removed;
    Signal<Building&> moved;

private:
    /// Nothing for a record that is no good.
    Building* take(std::string_view slot, BuildingRecord known, const Data& record);

    Slots slots_;
    int lastId_ = 0;
};
