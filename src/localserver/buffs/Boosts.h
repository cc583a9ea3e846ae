#pragma once

#include "localserver/Actions.h"

#include <string>
#include <vector>

namespace localserver {

/// What adds to something of the player's for a while: a boost of the city, a blessing, or a privilege, such
/// as those of VIP.
struct Boost {
    Data effect;  ///< shares, by the names of items' effects, as in "collect", or by buffs, as in
                  ///< "10_spd_march"
    double start, end;

    bool runs(double when) const { return start <= when && when < end; }
};

/// Those that are over are among them: they still count for what was made meanwhile.
std::vector<Boost> boostsOf(Caller& caller);
/// Those buffs that run, as the client takes them: lists of {"add", "endTime"} by their ids.
Data timeBuffs(Caller& caller);

/// What all that run at that time add to this effect, as a share.
double boostShare(Caller& caller, const std::string& effect, double when);
/// What the player has of a buff at that time, such as "10_spd_march": for good and for a while.
double buffShare(Caller& caller, const std::string& buff, double when);

/// What all that adds to the whole army's `value`, which is "atk", "def" or "hp".
double armyShare(Caller& caller, const std::string& value, double when);
/// What all soldiers get besides.
double soldierShare(Caller& caller, const std::string& value, double when);
/// What those of one type get on top of that. The first type has nothing of its own.
double typeShare(Caller& caller, const std::string& value, double when, const std::string& type);
/// The lord learns by so much faster.
double experienceShare(Caller& caller);

}  // namespace localserver
