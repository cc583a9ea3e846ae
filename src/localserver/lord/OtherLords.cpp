// The lords of the start data grow like somebody who plays every day, so that a player who stays has rivals.

#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Day.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr std::int64_t topLevel = 65, topRank = 12;
/// What a day adds to a lord's power for each of his levels, as with the player of `bench/run months`.
constexpr std::int64_t powerOfALevel = 500;

void raise(Data lordOrHero) { lordOrHero.set("lv", std::min(topLevel, lordOrHero["lv"].whole(1) + 1)); }

/// Every second level brings the hero's next rank.
void train(Data hero) {
    raise(hero);
    if (hero["lv"].whole() % 2 == 0)
        hero.set("military_lv", std::min(topRank, hero["military_lv"].whole(1) + 1));
}

void growADay(const Data& all) {
    for (const auto& [uid, lord] : all["lords"].entries()) {
        if (lord["lv"].whole() >= topLevel) continue;
        raise(lord);
        Data(lord).set("sword", lord["sword"].whole() + powerOfALevel * lord["lv"].whole());
        Guilds::updateMember(all["guilds"], uid, Data::map({{"lv", lord["lv"]}, {"sword", lord["sword"]}}));
        for (const Data& hero : lord["heroes"].values()) train(hero);
        for (const Data& team : all["camps"][uid]["teams"].values()) train(team);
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
