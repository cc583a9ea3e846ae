// The lords of the start data grow like somebody who plays every day, so that a player who stays has rivals.

#include "localserver/Chores.h"
#include "localserver/state/Day.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr std::int64_t topLevel = 65;
constexpr double powerOfADay = 1.025;

void raise(Data lordOrHero) { lordOrHero.set("lv", std::min(topLevel, lordOrHero["lv"].whole(1) + 1)); }

void growADay(const Data& all) {
    for (const auto& [uid, lord] : all["lords"].entries()) {
        if (lord["lv"].whole() >= topLevel) continue;
        raise(lord);
        Data(lord).set("sword", std::floor(lord["sword"].number() * powerOfADay));
        for (const Data& hero : lord["heroes"].values()) raise(hero);
        for (const Data& team : all["camps"][uid]["teams"].values()) raise(team);
    }
}

const Chore grow([](Caller& caller) {
    Data all = shared(caller);
    const std::int64_t today = dayOf(caller.now);
    for (std::int64_t day = all["lordsOfDay"].whole(today); day < today; ++day) growADay(all);
    if (all["lordsOfDay"].whole() != today) all.set("lordsOfDay", today);
});

}  // namespace

}  // namespace localserver
