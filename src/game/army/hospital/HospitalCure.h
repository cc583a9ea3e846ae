#pragma once

#include "base/Signal.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/army/SoldierStock.h"

#include <functional>
#include <string>

class Building;

/// The one cure that all hospitals work on together. Its end stands in the record of the hospital where it
/// began, and its timer runs in every scene.
class HospitalCure : public ModuleBase {
public:
    void init() override;

    enum class State { None, Running, Ended };  ///< an ended cure waits to be collected
    State state() const;
    /// Where the cure began, else the highest hospital; null in a city without one.
    Building* getUsedHospital() const;
    /// Whole seconds; 0 unless the cure runs.
    double secondsLeft() const;
    const std::string& getTimerID() const { return timer_; }
    Signal<> changed;      ///< emitted when a cure begins, ends or is collected
    Signal<> collected;    ///< emitted when the healed soldiers have left after the cure's full time
    Signal<> curedAtOnce;  ///< emitted when diamonds have healed soldiers without a cure

    /// Begins a cure in the highest hospital; nothing is sent without one. `atOnce`: for diamonds.
    void begin(const SoldierCounts& wounded, bool atOnce, std::function<void()> accepted = {});
    /// Moves the end of the running cure; false without one.
    bool hurry(double end_time);
    /// Collects an ended cure.
    void finishCure();
    /// Ends a running cure for diamonds.
    void finishAtOnce();

    /// No hospital can be torn down while any soldier is wounded.
    static bool needs(const Building& building);

private:
    /// Follows the hospitals' records.
    void renew();
    void finish(const Building* hospital, bool atOnce);

    std::string timer_;  ///< empty without a cure
};

inline constexpr Module<HospitalCure> gHospitalCure;
