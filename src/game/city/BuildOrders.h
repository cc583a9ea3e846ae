#pragma once

#include <functional>
#include <string>

class Building;
class BuildQueues;
class CityBuildings;
class CityRequests;

/// What the player orders to be built, raised, moved and torn down. The server fixes when it is done; whoever
/// orders hears of its yes.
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
    void levelUp(const Building& building, int queue, Accepted accepted = {});
    /// A work that has not long to go.
    void finishForFree(const Building& building);
    /// For diamonds: ends the work on it, or raises it by a level in no time.
    void finishAtOnce(const Building& building, Accepted accepted = {});

    /// In exchange with what stands there.
    void move(const Building& building, int slot, Accepted accepted = {});
    void remove(const Building& building, Accepted accepted = {});

private:
    void tellBegun(const Building& building, int queue) const;

    CityRequests& requests_;
    CityBuildings& buildings_;
    BuildQueues& queues_;
};
