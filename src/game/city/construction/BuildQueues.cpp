/*
 * Tracks which building each queue works on and runs the count-downs of the works and of the rent.
 * The state lies in two places: records by queue number, and `queue_id` with the times on the
 * building. `begin` fills both, `setEnd` and `finish` shift the end, and the timer's tick at zero
 * calls `end`, which clears the building and emits `ended`. A record outlives its work, so whether
 * a queue is free is judged by the buildings and not by the records.
 */
#include "game/city/construction/BuildQueues.h"

#include "base/Record.h"
#include "core/Timer.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityBuildings.h"
#include "game/vip/VipMgr.h"

#include <algorithm>
#include <cmath>

template <>
Fields<BuildQueues::Record> fieldsOf() {
    using Record = BuildQueues::Record;
    return {
        {"build_idu", &Record::build_idu},
        {"start_time", &Record::start_time},
        {"time", &Record::time},
        {"queue_time", &Record::queue_time},
    };
}

std::string BuildQueues::timerOf(const Building& building) {
    return building.getUniqueTimerId("BUILDING_COST_TIME");
}

BuildQueues::BuildQueues(CityBuildings& buildings) : buildings_(buildings) {
    // The timer's tick refers to the building, so it must not go on once the building is removed.
    buildings_.removed.connect(scope_, [](const Building& building) { gTimer->stop(timerOf(building)); });
    buildings_.moved.connect(scope_, [this](const Building& building) {
        // Records name a building by its slot, so the record of a running work has to follow the
        // move.
        if (building.isWorkedOn()) records_[building.queue_id].build_idu = building.build_idu;
    });
}

void BuildQueues::takeQueues(const Data& queues, double time) {
    time = std::floor(time);
    records_.clear();
    Reading reading("build queues");
    if (queues) readValue(records_, queues, reading);
    reading.logProblems();

    // The rent comes as a moment and is counted in seconds: an end of 5000 at time 4400 leaves
    // 600. A record without one does not touch the timer.
    for (const auto& [number, record] : records_)
        if (record.queue_time > 0) setQueueFinishTime(record.queue_time - time);

    const auto buildings = buildings_.getBuildings();  // an end may change them
    for (const auto& [slot, building] : buildings) {
        // A work goes on only if a record names this slot and ends later than now. A building that
        // still counts as worked on without such a record is ended below, `ended` included.
        const auto work = std::find_if(records_.begin(), records_.end(), [&, slot = slot](const auto& queue) {
            return queue.second.build_idu == slot && queue.second.time > time;
        });
        if (work != records_.end())
            begin(*building, work->first, work->second.start_time, work->second.time, time);
        else if (building->isWorkedOn())
            end(*building);
    }
}

void BuildQueues::begin(Building& building, int queue, double start, double end, double time) {
    Record& record = records_[queue];
    record.build_idu = building.build_idu;
    record.start_time = start;
    record.time = end;

    building.queue_id = queue;
    // A work from 1000 to 1600, taken up at 1100.7, has a total of 600 and 500 left.
    building.total_time = end - start;
    building.need_time = end - std::floor(time);

    const std::string timer = timerOf(building);
    gTimer->start(timer, {.count = building.need_time, .endsAtZero = true}, scope_,
                  [this, &building](const Timer::Tick& tick) {
                      if (tick.counts > 0)
                          building.need_time = tick.counts;
                      else
                          this->end(building);
                  });
    // The bar measures against the table's time, so that what buffs have saved shows as progress.
    const double tableTime = building::getConfigById_Lv(building.build_id, building.lv).need_time;
    // If the table says 1000 seconds and the work takes 800, the bar starts with a fifth done. A
    // row without a time falls back on the work's own length.
    gTimer->setTotalCount(timer, tableTime > 0 ? tableTime : building.total_time);
    building.changed();
}

void BuildQueues::setEnd(Building& building, double end, double time) {
    const auto record = records_.find(building.queue_id);
    if (record == records_.end()) return;
    record->second.time = end;
    // An end that has passed counts as 0, and the tick at zero then ends the work.
    gTimer->setCountDown(timerOf(building), std::max(0.0, end - std::floor(time)));
    building.changed();
}

void BuildQueues::finish(Building& building, double time) {
    if (const auto record = records_.find(building.queue_id); record != records_.end())
        record->second.start_time = time;
    setEnd(building, time, time);
}

// The fields are cleared before the signals, so that listeners find an idle building and a free
// queue.
void BuildQueues::end(Building& building) {
    gTimer->stop(timerOf(building));
    building.need_time = 0;
    building.queue_id = 0;
    building.can_get_help = true;
    building.changed();
    ended(building);
}

int BuildQueues::getMaxQueueNum() const {
    return getQueueFinishTime() > 0 || getBuildingByQueueId(rentedQueue) ? 2 : 1;
}

bool BuildQueues::areAllBusy() const {
    const auto& all = buildings_.getBuildings();
    // One work fills the city without rent, but leaves a queue free while the rent runs.
    return std::count_if(all.begin(), all.end(), [](const auto& building) {
               return building.second->isWorkedOn();
           }) >= getMaxQueueNum();
}

int BuildQueues::getUnusedQueue() const {
    int queue = 1;
    while (queue <= rentedQueue && getBuildingByQueueId(queue)) ++queue;
    return queue;
}

Building* BuildQueues::getBuildingByQueueId(int queue) const {
    for (const auto& [slot, building] : buildings_.getBuildings())
        if (building->queue_id == queue) return building.get();
    return nullptr;
}

void BuildQueues::setQueueFinishTime(double seconds) {
    gTimer->start(secondQueueTimer, {.count = seconds, .endsAtZero = true});
}

double BuildQueues::getQueueFinishTime() const { return gTimer->getCountDown(secondQueueTimer); }

// Five minutes, unless a VIP effect sets another time.
double BuildQueues::getFreeColdTime() { return gVipMgr->getVipEffect("free_time").value_or(300); }
