#pragma once

#include "base/Data.h"
#include "core/player/User.h"

#include <string>

/// The funnel: reports each step of a new player's path to the analytics, so that it shows how many get how
/// far. Screens only `tell` what has happened; the hooks and the table "event" turn that into an event id.
class EventStatisticsMgr : public ModuleBase {
public:
    void init() override;

    /// On from the start of a session, until a login or the novice reward finds the tutorial over.
    bool getNeedStatistics() const { return needStatistics_; }
    /// Whether the events are also kept for the file "recordLocal": for developers on a desktop.
    static bool getIsRecordLocal();
    void saveRecordData() const;

private:
    void addHooks();
    template <class Moment, class Parms>
    void hook(const char* type, Parms parms, const char* withoutRow = "");
    template <class Moment, class Id>
    void hookWithId(Id id);
    void reportReturnToCity();
    void send(const std::string& eventId);

    bool needStatistics_ = true;
    Data recordLocal_ = Data::list();
    std::string returnSource_, returnBattle_;  ///< from where the next entry into the city comes
};

inline constexpr Module<EventStatisticsMgr> gEventStatistics;
