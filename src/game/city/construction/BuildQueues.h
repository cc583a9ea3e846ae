#pragma once

#include "base/Scope.h"
#include "base/Signal.h"

#include <map>
#include <string>

class Building;
class CityBuildings;
class Data;

/// Who builds in the city: one queue of the player's own and one that he can rent. The count-downs run in
/// every scene.
class BuildQueues {
public:
    /// As the server has it; the times are on its clock.
    struct Record {
        int build_idu = 0;
        double start_time = 0;
        double time = 0;        ///< end of the work
        double queue_time = 0;  ///< end of the rent
    };

    static constexpr int rentedQueue = 2;

    explicit BuildQueues(CityBuildings& buildings);

    /// With the rest of the city's record. The works go on from what is left of them.
    void takeQueues(const Data& queues, double time);
    const std::map<int, Record>& getQueueInfo() const { return records_; }

    // --- Works
    /// Counts a building's work down.
    static std::string timerOf(const Building& building);
    void begin(Building& building, int queue, double start, double end, double time);
    /// Moves the end of a work after a speed-up; its start stays. `time` is the server's present time.
    void setEnd(Building& building, double end, double time);
    /// Ends a work now. Its queue gets `time` as both start and end, which marks it as idle.
    void finish(Building& building, double time);
    Signal<Building&> ended;  ///< emitted when a building has its new level

    // --- Queues
    /// The rented one counts as long as its rent or its last work goes on.
    int getMaxQueueNum() const;
    bool areAllBusy() const;
    /// 1, when it is free, else 2; 3 when both work.
    int getUnusedQueue() const;
    /// Nothing for one that is free.
    Building* getBuildingByQueueId(int queue) const;

    // --- The rent of the second one, which the timer of this name counts down
    static constexpr const char* secondQueueTimer = "SECOND_QUEUE_TIMER";
    void setQueueFinishTime(double seconds);
    double getQueueFinishTime() const;

    /// Works that take no longer than this end for free.
    static double getFreeColdTime();

private:
    void end(Building& building);

    CityBuildings& buildings_;
    std::map<int, Record> records_;
    Scope scope_;
};
