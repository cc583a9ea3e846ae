#include "localserver/Actions.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr int restoredUpTo = 120;
constexpr double secondsForOne = 300;

/// One point comes back every five minutes, as long as there are fewer than 120.
const Action reflash("LordAction.reflashLordStamina", [](Caller& caller, const Data&) -> Answer {
    Data lord = caller.account->state["lord"];
    const double since = lord["stamina_time"].number(caller.account->state["reg_time"].number());
    const double points = std::floor((caller.now - since) / secondsForOne);
    const double stamina = lord["power"].number();
    if (stamina < restoredUpTo) lord.set("power", std::min<double>(restoredUpTo, stamina + points));
    lord.set("stamina_time", since + points * secondsForOne);
    return Data::map({{"stamina", lord["power"]}});
});

}  // namespace

}  // namespace localserver
