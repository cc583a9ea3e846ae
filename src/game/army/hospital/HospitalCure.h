#pragma once

#include "base/Scope.h"
#include "base/Signal.h"

#include <string>

class Building;
class CityBuildings;
class CityRequests;

/// The one cure that all hospitals work on together. Its end stands in the record of the hospital where it
/// began, and its timer runs in every scene.
class HospitalCure {
public:
    enum class State { None, Running, Ended };  ///< an ended cure waits to be collected

    HospitalCure(CityRequests& requests, CityBuildings& buildings)
        : requests_(requests), buildings_(buildings) {}

    State state() const;
    /// Where the cure began, else the highest hospital; null in a city without one.
    Building* getUsedHospital() const;
    Building* getHighestHospital() const;
    /// Whole seconds; 0 unless the cure runs.
    double secondsLeft() const;
    const std::string& getTimerID() const { return timer_; }
    Signal<> changed;      ///< emitted when a cure begins, ends or is collected
    Signal<> collected;    ///< emitted when the healed soldiers have left after the cure's full time
    Signal<> curedAtOnce;  ///< emitted when diamonds have healed soldiers without a cure

    /// The server has begun a cure in this hospital.
    void begin(int build_idu, double end_time);
    /// Follows the hospitals' records, after the server has sent them.
    void renew();
    /// Moves the end of the cure. Returns false if none runs, or the building is no hospital.
    bool hurry(int build_idu, double end_time);

    /// Collects an ended cure.
    void finishCure();
    /// Ends a running cure for diamonds.
    void finishAtOnce();

private:
    void finish(const Building* hospital, bool atOnce);

    CityRequests& requests_;
    CityBuildings& buildings_;
    std::string timer_;  ///< empty without a cure
    Scope scope_;
};
