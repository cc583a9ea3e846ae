#pragma once

#include "base/Signal.h"
#include "core/tables/Cost.h"

#include <functional>
#include <string>

class Building;
class BuildQueues;
class CityBuildings;
class CityRequests;

/// The rules and requests for building, upgrading, moving and removing buildings. `accepted` is called when
/// the server has carried an order out.
class BuildOrders {
public:
    using Accepted = std::function<void()>;

    BuildOrders(CityRequests& requests, CityBuildings& buildings, BuildQueues& queues)
        : requests_(requests), buildings_(buildings), queues_(queues) {}

    struct NewBuilding {
        std::string build_id;
        int slot = 0;
        int queue = 1;
        bool quick = false;  ///< at once, for diamonds
    };
    void build(const NewBuilding& order, Accepted accepted = {});

    /// The cost of the next level, with the player's buffs applied to its time.
    static Cost upgradeCost(const Building& building);
    /// Whether the next level ends the beginners' shield, which the player must be asked about first.
    static bool upgradeEndsShield(const Building& building);
    /// Starts the upgrade in the first free queue. If there is none, or its rent would end before the work,
    /// this offers the rent instead and returns false.
    bool levelUp(const Building& building, Accepted accepted = {});
    /// Ends a work that has less than the free time left.
    void finishForFree(const Building& building);
    /// For diamonds: ends the work on a building, or raises an idle one by a level at once.
    void finishAtOnce(const Building& building, Accepted accepted = {});
    /// Emitted before an upgrade is sent: a producer must hand over its output, which would be lost.
    Signal<const Building&> harvestNeeded;

    /// Moves a building to a slot, swapping it with the one that stands there.
    void move(const Building& building, int slot, Accepted accepted = {});
    /// Only what stands on the fields can be torn down, and not while it is worked on.
    static bool isRemovable(const Building& building);
    void remove(const Building& building, Accepted accepted = {});

private:
    void tellBegun(const Building& building, int queue) const;

    CityRequests& requests_;
    CityBuildings& buildings_;
    BuildQueues& queues_;
};
