// The lords of the start data grow with the days, each towards a "topLv" of his own, so that a player finds
// rivals above and below himself. One stays small: whoever begins when the others are grown can beat him, and
// the last places of the arena. What they are follows from the day alone: it needs no memory, and a kept game
// gets it too.

#include "localserver/lord/OtherLords.h"

#include "localserver/Chores.h"
#include "localserver/gifts/ServerStart.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Day.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr std::int64_t firstDay = 6;  ///< after the server's opening: the start data show the lords then
constexpr double daysToTheTop = 60;

/// Levels come fast at first and then ever more slowly, as with a player.
double levelOn(std::int64_t day, const Data& start) {
    const double lv = start["lv"].number();
    const double share = std::clamp(double(day - firstDay) / daysToTheTop, 0.0, 1.0);
    return lv + (start["topLv"].number(lv) - lv) * std::sqrt(share);
}

/// About what the player of `bench/run months` has at that level.
double usualPower(double level) { return 31 * std::pow(level, 2.4); }
/// A player's castle has half his level, but for the first days.
std::int64_t castleLevel(std::int64_t level, const Data& start) {
    constexpr std::int64_t highest = 30;
    return std::min(highest, std::max(start["cityLv"].whole(), level / 2));
}

std::int64_t powerOn(std::int64_t day, const Data& start) {
    return start["sword"].whole() +
           std::int64_t(usualPower(levelOn(day, start)) - usualPower(start["lv"].number()));
}

std::int64_t serverDay(Caller& caller, double when) { return dayOf(when) - dayOf(openingOf(caller)); }

/// Every fourth level brings a hero's next rank.
void train(Data hero, const Data& start, std::int64_t levels) {
    constexpr std::int64_t topRank = 12;
    hero.set("lv", start["lv"].whole(1) + levels);
    hero.set("military_lv", std::min(topRank, start["military_lv"].whole(1) + levels / 4));
}

void trainAll(const Data& heroes, const Data& start, std::int64_t levels) {
    for (const auto& [key, hero] : heroes.entries())
        if (start.has(key)) train(hero, start[key], levels);
}

const Chore grow([](Caller& caller) {
    Data all = shared(caller);
    const std::int64_t today = serverDay(caller, caller.now);
    if (all["lordsOfDay"].asWhole() == today) return;
    all.set("lordsOfDay", today);
    const Data start = readStart(caller.world, "world", caller.now);
    for (const auto& [uid, first] : start["lords"].entries()) {
        Data lord = all["lords"][uid];
        if (!lord) continue;
        const auto level = std::int64_t(levelOn(today, first)), levels = level - first["lv"].whole();
        lord.set("lv", level);
        lord.set("cityLv", castleLevel(level, first));
        lord.set("sword", powerOn(today, first));
        trainAll(lord["heroes"], first["heroes"], levels);
        trainAll(all["camps"][uid]["teams"], start["camps"][uid]["teams"], levels);
        Guilds::updateMember(all["guilds"], uid, Data::map({{"lv", lord["lv"]}, {"sword", lord["sword"]}}));
    }
});

}  // namespace

double powerAt(Caller& caller, const std::string& uid, double when) {
    if (!isFixed(caller, uid)) return lordRecordOf(caller, uid)["sword"].number();
    const Data start = readStart(caller.world, "world", caller.now)["lords"][uid];
    return double(powerOn(serverDay(caller, when), start));
}

}  // namespace localserver
