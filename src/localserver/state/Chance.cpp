/*
 * Draws random numbers from one seed in the shared state, which each draw moves on by 1, so the
 * same seed and order of calls give the same results.
 */
#include "localserver/state/Chance.h"

#include "base/Random.h"
#include "localserver/state/StartData.h"

namespace localserver {

double chance(Caller& caller) {
    const std::int64_t seed = shared(caller)["seed"].whole();
    shared(caller).set("seed", seed + 1);
    return Random(static_cast<std::uint64_t>(seed)).share();
}

Data drawByWeight(Caller& caller, const Data& records) {
    double total = 0;
    for (const Data& record : records.values()) total += record["weight"].number();
    double left = chance(caller) * total;
    // With weights 1 and 3, a draw of 0.5 starts at 2, then leaves 1, then -2: the second record
    // wins.
    for (const Data& record : records.values())
        if ((left -= record["weight"].number()) < 0) return record;
    return {};
}

Data drawFromPool(Caller& caller, const char* pool) {
    constexpr int numbersOfPool = 1'000'000;
    const auto number = 1 + static_cast<std::int64_t>(chance(caller) * numbersOfPool);
    // Both bounds belong to the range; a number outside all ranges draws nothing.
    for (const Data& entry : caller.world.tables.row("f_lottery_list", pool).values())
        if (entry["r1"].whole() <= number && number <= entry["r2"].whole()) return entry;
    return {};
}

}  // namespace localserver
