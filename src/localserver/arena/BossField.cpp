/*
 * Moves the fight on whenever somebody asks, with no clock of its own: catchUp works out from the
 * fight's end which strikes of the fixed lords are due, then ends what is over and begins the
 * next. Blows of fixed lords and of players meet in strike, which lowers the health, adds to the
 * damage by uid and tells everybody on the map. The fight lies in the shared state, and a player's
 * waiting and inspirations in his own account, so a BossField can be made anew for each request.
 * The methods that read the fight don't look at the clock for its end, so catchUp has to run
 * before them. At the end a copy goes to BossFight, which ranks and rewards.
 */
#include "localserver/arena/BossField.h"

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/formation/Formations.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr std::int64_t bossesOfEvent = 2;
constexpr double fightTime = 1800, waitAfterAttack = 30;
// A fight of 1800 seconds has room for 450 of these strikes.
constexpr double deedInterval = 4;        ///< seconds between two strikes of the lords of the start data
constexpr double strikeOfBest = 0.001;    ///< of a boss's health, by the strongest of them
constexpr double strengthOfLevel = 0.25;  ///< that each level adds to the first one's

/// Keys of the language packs.
enum Refusal { Fallen = 24001, Hidden = 24002, Waiting = 24003, NoBattle = 24004, Over = 24006 };
// Refusals use the same `langid` field as a successful attack, which has 0 there.
Data refuse(Refusal why) { return Data::map({{"langid", why}}); }

// The id of the big boss, such as WB1; the ids of his small ones begin with it.
std::string idOf(std::int64_t number) { return text::of("WB", number); }

Data rankRow(std::int64_t rank, const Data& name, const std::string& harm) {
    return Data::map({{"rank", rank}, {"name", name.text()}, {"harm", harm}});
}

}  // namespace

// `map` is declared first and so is made first: its constructor fetches "worldBoss" with mapAt
// before `state_` reads that entry by its plain key.
BossField::BossField(Caller& caller)
    : map(caller),
      caller_(caller),
      uid_(caller.account->state["uid"].text()),
      state_(shared(caller)["worldBoss"]),
      fight_(mapAt(mapAt(shared(caller), "bossFights"), "running")),
      self_(mapAt(mapAt(caller.account->state, "more"), "worldBoss")) {
    // Only the very first fight starts from the present time. Later ends are counted on from this
    // one in steps of 1800, so they stay whole seconds and can tell one fight from another in
    // `against`.
    if (!fight_["end"]) begin(1, std::floor(caller.now) + fightTime);
}

// --- The fight

void BossField::catchUp() {
    // Strikes that were due before the end must count for the old fight, so they come before
    // finish. The loop runs three times at most, since finish leaves an end less than two fights
    // behind the present.
    letLordsAct();
    while (fight_["end"].number() <= caller_.now) finish();
}

// Takes the end and not the start, so that fights follow each other without a gap however late
// somebody looks. The level is 1 until the boss has fallen once.
void BossField::begin(std::int64_t number, double end) {
    const std::int64_t level = state_["levels"][number].whole(1);
    Data bosses = Data::map();
    for (const auto& [id, row] : caller_.world.tables.rows("worldboss_barrier").entries()) {
        // The prefix finds the big boss and his small ones. It tells the events' bosses apart only
        // while their numbers have one digit: WB1 would also match WB10.
        if (!id.starts_with(idOf(number))) continue;
        const bool isBig = id == idOf(number);
        // With a base of 1000, level 1 has 1000 health, level 3 has 1500 and level 5 has 2000.
        // Rounding down keeps the health whole, which strike relies on.
        const double health = std::floor(state_[isBig ? "bigHealth" : "smallHealth"].number() *
                                         (1 + strengthOfLevel * double(level - 1)));
        bosses.set(id, Data::map({{"hp", health}, {"max", health}, {"pos", row["pos"]}}));
    }
    fight_ = Data::map({{"number", number},
                        {"lv", level},
                        {"end", end},
                        {"seconds", fightTime},
                        {"bosses", bosses},
                        {"harm", Data::map()},
                        {"deeds", 0}});
    shared(caller_)["bossFights"].set("running", fight_);
    // From here on `fight_` is the entry in the shared state, which the next request will read.
    fight_ = shared(caller_)["bossFights"]["running"];
}

/// A fallen boss gains a level. After a long time in which nobody has looked, the fights in between are left
/// out.
void BossField::finish() {
    const std::int64_t number = fight_["number"].whole();
    // Has to happen before begin, which replaces the fight and with it the health that hasFallen
    // looks at.
    if (hasFallen()) state_["levels"].set(number, fight_["lv"].whole() + 1);
    map.tellAll("WBOSS_GAME_OVER", Data::map());
    // A fight in which nobody struck isn't recorded, so the one before remains the last, together
    // with its boxes.
    if (fight_["harm"].size() > 0) BossFight(caller_, number).end(fight_.clone());
    // Only whole rounds of both bosses are left out, so their turns stay in order. With an end at
    // 1000 and the time at 9000, `next` is 2800 and `missed` 3600: the other boss gets a fight
    // that ended at 6400. catchUp then ends that one and the one of 8200, and the fight until
    // 10000 is running.
    constexpr double round = fightTime * bossesOfEvent;
    const double next = fight_["end"].number() + fightTime;
    const double missed = std::floor(std::max(0.0, caller_.now - next) / round) * round;
    begin(number % bossesOfEvent + 1, next + missed);
    // The new fight may lie partly or wholly in the past. Its strikes are made up here, before
    // catchUp looks whether it is over too.
    letLordsAct();
}

std::string BossField::bigBoss() const { return idOf(fight_["number"].whole()); }
bool BossField::hasFallen() const { return fight_["bosses"][bigBoss()]["hp"].number() <= 0; }

/// One that can be struck; empty when there is none.
std::string BossField::standing(bool smallOnly) const {
    // Small bosses come first, in the order of the map; the big one can be struck only when none
    // of them is left.
    for (const auto& [id, boss] : fight_["bosses"].entries())
        if (id != bigBoss() && boss["hp"].number() > 0) return id;
    return smallOnly || hasFallen() ? "" : bigBoss();
}

// The damage is rounded down and cut to the health that is left, so health never falls below 0 and
// the damage of all lords adds up to what the bosses lost. A blow of 120.7 against 50 health
// counts as 50.
void BossField::strike(const std::string& uid, const std::string& bossId, double damage) {
    Data boss = fight_["bosses"][bossId], harm = fight_["harm"];
    const double dealt = std::floor(std::min(damage, boss["hp"].number()));
    boss.set("hp", boss["hp"].number() - dealt);
    harm.set(uid, harm[uid].number() + dealt);
    map.tellAll("WBOSS_PUSH_ATT", Data::map({{"u", uid}, {"BossId", bossId}, {"harm", dealt}}));
    map.tellAll("WBOSS_UPD_BOSSHP", Data::map({{"BossId", bossId}, {"BossHp", boss["hp"]}}));
    // What follows is for a blow that fells the boss.
    if (boss["hp"].number() > 0) return;
    if (bossId != bigBoss()) {
        if (standing(true).empty()) map.tellAll("WBOSS_BIGBOSS_REVIVE", Data::map({{"BossId", bigBoss()}}));
        return;
    }
    // The fight keeps its end though the big boss is down: until then he counts as fallen, and
    // only afterwards do finish and the rewards follow.
    fight_.set("killer", uid);
    // How long it took: with the end at 5000 and the time at 4400, 600 seconds are left and 1200
    // are noted.
    fight_.set("seconds", std::floor(fightTime - (fight_["end"].number() - caller_.now)));
}

/// They never strike last.
void BossField::letLordsAct() {
    const std::vector<std::string> lords = fixedLords(caller_);
    const double until = std::min(caller_.now, fight_["end"].number());
    // Counts all strikes since the fight began, up to its end at the latest. Thirty seconds after
    // the start that makes 30 / 4, so 7.
    const auto due = static_cast<std::int64_t>((until - (fight_["end"].number() - fightTime)) / deedInterval);
    const std::int64_t done = fight_["deeds"].whole();
    // Whatever is in `deeds` has been done by an earlier request. The test for an empty list also
    // guards front() and the remainders below.
    if (due <= done || lords.empty()) return;
    // The first lord is the measure for the others. Where his value is absent, 1 stands in as the
    // divisor.
    const double best = lordRecordOf(caller_, lords.front())["sword"].number(1);
    // The lords take turns, and the one whose turn is next walks meanwhile. With three lords, deed
    // 4 lets the one at index 1 strike and the one at index 2 walk.
    for (std::int64_t deed = done; deed < due; ++deed) {
        const std::string uid = lords[std::size_t(deed) % lords.size()];
        map.walkLord(lords[std::size_t(deed + 1) % lords.size()]);
        // When all have fallen there is no such boss: his health reads as 0, the damage becomes
        // negative, and no strike follows.
        const Data boss = fight_["bosses"][standing(false)];
        const double share = lordRecordOf(caller_, uid)["sword"].number() / best;
        // At least 1 point of health is left. A boss worn down to 1 still counts as standing, so
        // the lords stay with him and get no further until a player fells him.
        const double damage = std::min(boss["max"].number() * strikeOfBest * share, boss["hp"].number() - 1);
        if (damage >= 1) strike(uid, standing(false), damage);
    }
    // Deeds without effect count as well, or they would be tried again at the next call. The
    // rankings go out once for all strikes made up, not after each.
    fight_.set("deeds", due);
    tellRankings();
}

// --- What clients are told

Data BossField::bossList() const {
    Data list = Data::map();
    // Given for both bosses: for the running one it is the time left, for the other the time until
    // his turn.
    const double left = std::floor(fight_["end"].number() - caller_.now);
    for (std::int64_t number = 1; number <= bossesOfEvent; ++number) {
        const bool isRunning = number == fight_["number"].whole();
        // Only the running boss is found here, so the other is listed with 0 health.
        const Data boss = fight_["bosses"][idOf(number)];
        const BossFight last(caller_, number);
        Data best = Data::map();
        // A fight that has been has at least one lord, which makes the first entry of lords()
        // valid. Guilds can be missing, if no lord who struck is in one.
        if (last.hasBeen()) {
            const std::vector<Data> guilds = last.guilds();
            if (!guilds.empty())
                best.set("1",
                         Data::map({{"gname", Guilds(caller_).find(guilds[0]["gid"].text())["g_name"]}}));
            best.set("2", Data::map({{"name", chatAuthor(caller_, last.lords()[0]["uid"].text())["name"]}}));
            if (const Data killer = last.record()["killer"])
                best.set("3", Data::map({{"name", chatAuthor(caller_, killer.text())["name"]}}));
        }
        list.set(text::of(number), Data::map({{"id", idOf(number)},
                                              {"on", int(isRunning)},
                                              {"last_time", left},
                                              {"lv", state_["levels"][number].whole(1)},
                                              {"hp", boss["hp"].number()},
                                              {"hp_max", boss["max"].number()},
                                              {"last_data", best}}));
    }
    return list;
}

Data BossField::bosses() const {
    Data list = Data::list();
    for (const auto& [id, boss] : fight_["bosses"].entries())
        list.append(Data::map({{"BossId", id},
                               {"BossLv", fight_["lv"]},
                               {"BossHp", boss["hp"]},
                               {"BossHpMax", boss["max"]},
                               {"BossPos", boss["pos"]}}));
    return list;
}

Data BossField::rankingsFor(const std::string& uid) const {
    constexpr std::size_t shown = 10;
    // This key makes BossFight rank the running fight by the same rules as a finished one.
    const BossFight fight(caller_, "running");
    const std::vector<Data> lords = fight.lords(), guilds = fight.guilds();
    const Data ownGuildRecord = Guilds(caller_).of(uid);
    Data lordRows = Data::list(), guildRows = Data::list();
    // Who hasn't struck yet comes after all others.
    Data own = rankRow(std::ssize(lords) + 1, chatAuthor(caller_, uid)["name"], "0");
    Data ownGuild =
        ownGuildRecord ? rankRow(std::ssize(guilds) + 1, ownGuildRecord["g_name"], "0") : rankRow(0, "", "0");
    // Only ten rows are shown, but the loop goes on to the end, since the player's own row may
    // stand further down.
    for (const Data& lord : lords) {
        const Data row = rankRow(lord["rank"].whole(), chatAuthor(caller_, lord["uid"].text())["name"],
                                 lord["harm"].text());
        if (lordRows.size() < shown) lordRows.append(row);
        if (lord["uid"].text() == uid) own = row;
    }
    // The shares are of the damage of all lords, with or without a guild, so they needn't add up
    // to 100. A guild with 250 of 1000 gets "25". The divisor is 1 at least, for a fight without
    // damage.
    double all = 0;
    for (const Data& lord : lords) all += lord["harm"].number();
    for (const Data& guild : guilds) {
        const std::string share = text::of(std::llround(100 * guild["harm"].number() / std::max(1.0, all)));
        const std::string gid = guild["gid"].text();
        const Data row = rankRow(guild["rank"].whole(), Guilds(caller_).find(gid)["g_name"], share);
        if (guildRows.size() < shown) guildRows.append(row);
        if (gid == ownGuildRecord["gid"].text()) ownGuild = row;
    }
    return Data::map(
        {{"personalRank", lordRows}, {"guildRank", guildRows}, {"myRank", own}, {"myGuildRank", ownGuild}});
}

void BossField::tellRankings() const {
    // Everybody gets a message of his own, since two of its rows depend on who reads it.
    for (const std::string& uid : map.players()) map.tell(uid, "WBOSS_UPD_RANK", rankingsFor(uid));
}

// --- The player who asks

/// The time runs from his return to the map, since he watches the battle first.
double BossField::reviveTime() const {
    if (self_["isTired"]) return waitAfterAttack;
    // Rounded up, so a client isn't told 0 while attack would still refuse: with `revive` at 1030
    // and the time at 1012.4, 18 seconds are shown. An absent `revive` gives 0.
    return std::max(0.0, std::ceil(self_["revive"].number() - caller_.now));
}

void BossField::enter() {
    if (self_["isTired"]) {
        // Clears both marks, so it must come before `revive` is set. As `isTired` is gone then,
        // entering again doesn't start the wait anew.
        endWaiting();
        self_.set("revive", caller_.now + waitAfterAttack);
    }
    map.enter();
}

void BossField::endWaiting() {
    for (const char* mark : {"isTired", "revive"}) self_.set(mark, {});
}

std::int64_t BossField::inspirations() const {
    // A count from another fight reads as 0, so nothing has to be reset when a fight ends.
    return self_["against"] == fight_["end"] ? self_["inspired"].whole() : 0;
}

double BossField::inspiredBonus() const {
    const double rate = caller_.world.tables.row("worldboss_general", "inspire_rate").number();
    return std::min(1.0, rate * double(inspirations()));
}

void BossField::addInspiration() {
    // Must be read before `against` changes, or the count of an earlier fight would be taken over
    // into this one.
    const std::int64_t before = inspirations();
    self_.set("against", fight_["end"]);
    self_.set("inspired", before + 1);
}

Data BossField::attack(const std::string& bossId) {
    const Data boss = fight_["bosses"][bossId];
    if (!boss) return refuse(Over);  // he still stands on the map of the last fight
    if (reviveTime() > 0) return refuse(Waiting);
    if (boss["hp"].number() <= 0) return refuse(Fallen);
    // The big boss can't be struck while one of his small ones stands.
    if (bossId == bigBoss() && !standing(true).empty()) return refuse(Hidden);

    constexpr int preset = 1;
    const Formations formations(caller_);
    LineUp lineUp = formations.stored(preset);
    if (lineUp.empty()) lineUp = formations.strongest();
    Match match{.own = ownCamp(caller_, lineUp, Soldiers::Full), .enemy = fixedCamp(caller_, bossId)};
    // The battle starts from the health the boss has now, not from that of the camp, and each of
    // his teams gets it in full.
    for (const Data& team : match.enemy.teams.values())
        for (const auto& [field, health] : {std::pair{"hp", boss["hp"]}, {"hp_max", boss["max"]}})
            team["property"].set(field, health);
    const auto fought = fight(caller_, recordOf(caller_, match, BATTLE_TYPE::PVP_WORLD_BOSS));
    // Returns before the strike and before `isTired` is set, so a battle that didn't take place
    // costs no waiting.
    if (!fought) return refuse(NoBattle);

    // The bonus is added after the battle: an output of 1000 with a bonus of 0.3 strikes for 1300.
    // So the boss can fall though the battle itself wasn't won.
    strike(uid_, bossId, fought->output() * (1 + inspiredBonus()));
    tellRankings();
    self_.set("isTired", true);
    return Data::map(
        {{"langid", 0}, {"win", int(fought->isWon())}, {"attackinfo", writeJson(fought->record)}});
}

}  // namespace localserver
