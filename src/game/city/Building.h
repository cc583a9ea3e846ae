#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "base/Text.h"

#include <string>
#include <string_view>

/// What the server tells of a building; an answer may tell a part of it. Times are those of the server.
struct BuildingRecord {
    std::string build_id;
    int lv = 0;             ///< during an upgrade the one that it will have
    double start_time = 0;  ///< of the production: the last harvest
    Data effect;            ///< what research, guild and buffs add to the production
    Data train;             ///< the running training
    double curetime = 0;    ///< end of the running cure
    std::string tech_id;    ///< the running research, with its end
    int tech_lv = 0;        ///< the level that the research reaches
    double end_time = 0;
    Data s_lvup;  ///< the running upgrade of a soldier
};

/// A building of the player's city, in every scene. What shows it follows `changed`.
class Building : public BuildingRecord {
public:
    Building(int slot, int id) : build_idu(slot), unique_id(id) {}

    int build_idu;        ///< the slot on which it stands, by which everybody knows it
    const int unique_id;  ///< stays when it moves

    // --- Being built or raised
    double need_time = 0;   ///< seconds that are left, 0 when nobody works on it
    double total_time = 0;  ///< seconds from the start of the work to its planned end
    int queue_id = 0;       ///< the build queue that does it
    bool can_get_help = true;

    bool isWorkedOn() const { return need_time > 0; }
    bool isUpgrading() const { return isWorkedOn() && lv > 1; }
    /// The one that it has. The next one comes when the work ends.
    int build_lv() const { return isUpgrading() ? lv - 1 : lv; }

    Signal<> changed;

    std::string getUniqueTimerId(std::string_view timer) const { return text::of(timer, unique_id); }
};
