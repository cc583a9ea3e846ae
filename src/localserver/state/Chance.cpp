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
    for (const Data& record : records.values())
        if ((left -= record["weight"].number()) < 0) return record;
    return {};
}

}  // namespace localserver
