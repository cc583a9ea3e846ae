/*
 * Works out action power from the time that has passed, takes what is spent and tells the client.
 * Spending and telling go through actionPower(), which first books the points gained since the
 * last call.
 */
#include "localserver/world/ActionPower.h"

#include "localserver/Chores.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// Clients count none themselves.
const Chore tellGains([](Caller& caller) {
    const Data state = caller.account->state;
    if (!state.has("a_power")) return;
    // Read before actionPower(), which writes the new amount into the same state.
    const double before = state["a_power"].number();
    if (actionPower(caller) > before) tellActionPower(caller);
});

}  // namespace

double actionPower(const Caller& caller) {
    Data state = caller.account->state;
    const Data rules = caller.world.tables.rows("brannock_rule");
    const double period = rules["time_recover"].number(), most = rules["base_energy"].number();
    const double power = state["a_power"].number(), since = state["a_power_t"].number(caller.now);
    const double points = std::max(0.0, std::floor((caller.now - since) / period));
    // At or above the limit nothing is added or cut.
    if (power < most) state.set("a_power", std::min(most, power + points));
    // Moves on by whole periods only, so the started one isn't lost: with a period of 300, 700
    // seconds give 2 points and move the time by 600.
    state.set("a_power_t", since + points * period);
    return state["a_power"].number();
}

bool spendActionPower(const Caller& caller, double points) {
    const double left = actionPower(caller) - points;
    if (left < 0) return false;
    caller.account->state.set("a_power", left);
    tellActionPower(caller);
    return true;
}

void tellActionPower(const Caller& caller) {
    const double power = actionPower(caller);
    caller.push("Ack_Action_Power",
                Data::map({{"aPower", power}, {"aPowerT", caller.account->state["a_power_t"]}}));
}

}  // namespace localserver
