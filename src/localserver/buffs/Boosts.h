#pragma once

#include "localserver/Actions.h"

#include <string>
#include <vector>

namespace localserver {

/// A boost of the city, or a blessing, that the player has used.
struct Boost {
    std::string item;
    Data effect;  ///< shares, such as {"p_speed": 0.25}
    double start, end;

    bool runs(double when) const { return start <= when && when < end; }
};

/// Those that are over are among them: they still count for what was made meanwhile.
std::vector<Boost> boostsOf(Caller& caller);

/// What all that run at that time add to this effect, as a share.
double boostShare(Caller& caller, const char* effect, double when);
/// The same for a battle, where `value` is "atk" or "def".
double battleShare(Caller& caller, const std::string& value, double when);

}  // namespace localserver
