/*
 * Keeps the state of one fight: the other players, the bosses, the waiting time and the rankings.
 * Each record of the map's server comes in through an overload of `take`, which changes the stored
 * state first and signals afterwards, so a listener that reads back finds the new values. A full
 * map entry has to come before the other boss records, since those only touch bosses it has
 * brought. `clear` empties everything without a signal.
 */
#include "game/arena/boss/WorldBossFight.h"

#include "core/ServerClock.h"
#include "game/arena/boss/WorldBossTables.h"
#include "game/lord/UserLordMgr.h"

#include <algorithm>
#include <set>

// --- Players

void WorldBossFight::add(const MapPlayer& player) {
    // The player himself is kept out of `players_`; his place is in `ownPlace_`. His own moves and
    // hits therefore find nobody here and are dropped.
    if (player.u.empty() || player.u == gLordMgr->getLordUid()) return;
    players_[player.u] = player;
    playerCame(player);
}

void WorldBossFight::remove(const std::string& uid) {
    if (players_.erase(uid) > 0) playerLeft(uid);
}

void WorldBossFight::take(const CamelotMove& move) {
    const auto player = players_.find(move.u);
    if (player == players_.end() || move.list.empty()) return;
    // The end of the path counts as his place at once; the points before it go out only with the
    // signal.
    player->second.x = move.list.back().x, player->second.y = move.list.back().y;
    playerMoved(move);
}

void WorldBossFight::take(const CamelotLeave& left) { remove(left.u); }

void WorldBossFight::take(const BossMapEntry& entry, bool onlyPlayers) {
    // All known players count as gone until the list names them. With A and B known and a list of
    // B and C, A leaves, while `playerCame` goes out for B and C.
    std::set<std::string> gone;
    for (const auto& [uid, player] : players_) gone.insert(uid);
    for (const MapPlayer& player : entry.actorList) {
        gone.erase(player.u);
        add(player);
    }
    for (const std::string& uid : gone) remove(uid);
    if (onlyPlayers) {
        // Nobody has heard of the blows in between, which may have brought the big boss out.
        for (const MapBoss& boss : entry.bossList) take(BossHealth{boss.BossId, boss.BossHp});
        return;
    }

    bosses_.clear();
    // A boss without a place in the table is not kept, so later records about him change nothing.
    for (const MapBoss& boss : entry.bossList)
        if (worldBossRules::placeOf(boss.BossPos)) bosses_.push_back(boss);
    ownPlace_ = {entry.x, entry.y};
    // The bosses and the own place are set by now. The waiting time and a possible end follow, so
    // that listeners hear of the map first.
    entered();
    setReviveTime(entry.reviveTime);
    if (const MapBoss* big = bigBoss(); big && big->isFallen()) ended(true);
}

void WorldBossFight::clear() {
    players_.clear();
    bosses_.clear();
    lords_ = guilds_ = {};
    reviveEnd_ = 0;
}

// --- Bosses

const MapBoss* WorldBossFight::find(const std::string& bossId) const {
    const auto found = std::ranges::find(bosses_, bossId, &MapBoss::BossId);
    return found == bosses_.end() ? nullptr : &*found;
}

const MapBoss* WorldBossFight::bigBoss() const {
    const auto found = std::ranges::find_if(bosses_, &MapBoss::isBig);
    return found == bosses_.end() ? nullptr : &*found;
}

bool WorldBossFight::isHidden(const MapBoss& boss) const {
    // With no other boss on the map nothing hides the big one.
    return boss.isBig() && std::ranges::any_of(bosses_, [](const MapBoss& other) {
               return !other.isBig() && !other.isFallen();
           });
}

bool WorldBossFight::isAnyBossLeft() const { return !std::ranges::all_of(bosses_, &MapBoss::isFallen); }

void WorldBossFight::take(const BossHealth& health) {
    MapBoss* hurt = boss(health.BossId);
    if (!hurt) return;
    // Only the step from standing to fallen ends the fight: health going from 500 to 0 signals
    // once, a second 0 does not.
    const bool stood = !hurt->isFallen();
    hurt->BossHp = health.BossHp;
    const bool isOver = hurt->isBig() && stood && hurt->isFallen();
    bossesChanged();
    if (isOver) ended(true);
}

/// Only the server's numbers make the big boss fall; his own health stays as it is.
void WorldBossFight::take(const BossRevival& revival) {
    if (!find(revival.BossId)) return;
    for (MapBoss& boss : bosses_)
        if (boss.BossId != revival.BossId) boss.BossHp = 0;
    bossesChanged();
}

void WorldBossFight::take(const BossHit& hit) {
    if (players_.contains(hit.u) && find(hit.BossId)) wasHit(hit);
}

// --- The player, and the rankings

double WorldBossFight::reviveTime() const { return std::max(0.0, reviveEnd_ - getServerTime()); }

void WorldBossFight::setReviveTime(double seconds) {
    // Kept as a moment of server time, so it runs down without being updated; 0 means no waiting.
    reviveEnd_ = seconds > 0 ? getServerTime() + seconds : 0;
    reviveChanged();
}

void WorldBossFight::passTime() {
    // Setting 0 also clears `reviveEnd_`, so the end of the waiting is signalled once and not at
    // every call.
    if (reviveEnd_ > 0 && reviveTime() <= 0) setReviveTime(0);
}

void WorldBossFight::take(const BossRankings& rankings) {
    lords_ = {rankings.personalRank, rankings.myRank};
    guilds_ = {rankings.guildRank, rankings.myGuildRank};
    rankingChanged();
}
