/*
 * Runs the fight of a guild against its boss, whose whole state lies in the guild's record and is
 * shared by its members. summon() writes a fresh record, strike() lowers its health and books the
 * damage, and rewardRanks() closes it and mails the prizes. No timer drives the lords of the start
 * data: catchUp() works out which of their strikes have fallen due and plays them, so it has to
 * run before the state is shown or replaced. The chore at the end does this for a player with a
 * guild, then pushes what has changed.
 */
#include "localserver/guild/BossState.h"

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr std::int64_t lastLevel = 10;
constexpr double healthOfLevel = 14'000;
constexpr double strikeInterval = 90;  ///< seconds between two strikes of the lords of the start data
/// What the strongest of them takes of the boss's full health. The others take less, by their power.
constexpr double strikeOfBest = 0.005;

/// The boss camp's heroes by their places.
Data formOf(Caller& caller) {
    Data form = Data::map();
    for (const Data& team : shared(caller)["camps"]["boss"]["teams"].values())
        form.set(team["team_pos"].text(), team["id"]);
    return form;
}

Data rewardOf(Caller& caller, std::int64_t level, std::int64_t rank) {
    // Ranks from 4 on share the column `num4`, so rank 7 gets the same as rank 4.
    const std::string count = text::of("num", std::min<std::int64_t>(rank, 4));
    Data reward = Data::map();
    for (const Data& prize :
         caller.world.tables.row("union_barrier_reward", text::of("UBR", level))["dmg_rank_reward"].values())
        reward.set(prize["item"].text(), prize[count]);
    return reward;
}

}  // namespace

Data bossRule(Caller& caller, const char* name) {
    return caller.world.tables.row("union_barrier_general", name);
}

BossState::BossState(Caller& caller) : caller_(caller), guilds_(caller) {}

// A beaten or expired boss stays in the guild's record until the next summon, so its mere presence
// proves nothing.
bool BossState::isHere(const Data& boss) const {
    return boss["boss_hp"].number() > 0 && boss["end"].number() > caller_.now;
}
std::int64_t BossState::inspirations() const {
    const Data purse = guilds_.purse();
    // The purse remembers the `end` of the boss that was paid against. A new boss has another end,
    // so old inspirations lapse without being reset.
    return purse["against"] && purse["against"] == boss()["end"] ? purse["inspired"].whole() : 0;
}
std::int64_t BossState::highestLevel() const { return guilds_.own()["boss_level"].whole(1); }

Data BossState::told() const {
    const Data guild = guilds_.own();
    // A clone, because the fields set and removed below must not reach the guild's own record.
    Data told = boss() ? boss().clone() : Data::map({{"now_level", 1}});
    const auto left = [&](const Data& end) { return std::max(0.0, std::floor(end.number() - caller_.now)); };
    // Has to come before the loop that removes `end`.
    told.set("boss_time", left(told["end"]));
    for (const char* hidden : {"end", "damage", "strikes", "isOver"}) told.set(hidden, {});
    told.set("max_level", highestLevel());
    told.set("revive_time", left(guilds_.purse()["revive"]));
    told.set("inspire_num", inspirations());
    told.set("summon_time",
             Data::map({{"summon", guild["summoned"].whole()}, {"purchase", guild["purchased"].whole()}}));
    told.set("boss_form", formOf(caller_));
    return told;
}

std::vector<Data> BossState::ranking() const {
    std::vector<Data> rows;
    // Who has left the guild drops out here, and those behind him move up a rank. Equal damage
    // keeps the order of the entries.
    for (const auto& [uid, damage] : boss()["damage"].entries())
        if (const Data member = guilds_.own()["members"][uid])
            rows.push_back(Data::map(
                {{"uid", uid}, {"name", member["name"]}, {"output_num", std::llround(damage.number())}}));
    std::ranges::stable_sort(rows, std::greater(), [](const Data& row) { return row["output_num"].whole(); });
    return rows;
}

// Takes the score without testing it, so callers check score, summons and level first. catchUp()
// must run before the record is replaced, or an expired boss would vanish with its rewards unsent.
void BossState::summon(std::int64_t level) {
    catchUp();
    Data guild = guilds_.own();
    guild.set("group_score", guild["group_score"].number() - bossRule(caller_, "need_score").number());
    guild.set("summoned", guild["summoned"].whole() + 1);
    const double health = healthOfLevel * double(level);
    guild.set("boss",
              Data::map({{"boss_id", formOf(caller_).values().at(0)},
                         {"now_level", level},
                         {"boss_hp", health},
                         {"boss_hp_max", health},
                         {"end", std::floor(caller_.now) + bossRule(caller_, "activity_time").number()},
                         {"damage", Data::map()}}));
}

bool BossState::strike(const std::string& uid, double damage) {
    Data boss = this->boss(), all = boss["damage"];
    // A blow counts for no more than the health left: 500 against 120 books 120.
    const double dealt = std::min(damage, health());
    all.set(uid, all[uid].number() + dealt);
    // Rounded up, so a boss with a fraction of health left still stands with 1.
    boss.set("boss_hp", std::ceil(health() - dealt));
    if (health() > 0) return false;
    // Only a win at the highest open level opens the next one, up to lastLevel.
    if (level() == highestLevel()) guilds_.own().set("boss_level", std::min(lastLevel, level() + 1));
    rewardRanks();
    return true;
}

void BossState::rewardRanks() {
    constexpr std::int64_t lastRank = 10;
    // This mark makes catchUp() return early from now on, so the rewards aren't sent again when
    // the time runs out.
    boss().set("isOver", true);
    std::int64_t rank = 0;
    for (const Data& row : ranking()) {
        if (++rank > lastRank) return;
        sendSystemMailTo(caller_, row["uid"].text(),
                         {.from = "word_guild",
                          .title = "union_boss_mail_title",
                          .text = "union_boss_mail_text",
                          .names = {rank},
                          .reward = rewardOf(caller_, level(), rank)});
    }
}

void BossState::catchUp() {
    const Data boss = this->boss();
    if (!boss || boss["isOver"].truth()) return;
    std::vector<Data> lords;
    // Starts at 1 so that the division below holds even if no lord has any power.
    double best = 1;
    for (const auto& [uid, member] : guilds_.own()["members"].entries()) {
        if (!isFixed(caller_, uid)) continue;
        lords.push_back(member);
        best = std::max(best, member["sword"].number());
    }
    const double began = boss["end"].number() - bossRule(caller_, "activity_time").number();
    const double until = std::min(caller_.now, boss["end"].number());
    // Whole intervals since the boss came: after 400 seconds 4 strikes are due. Time after its end
    // doesn't count.
    const auto due = static_cast<std::int64_t>((until - began) / strikeInterval);
    for (std::int64_t number = boss["strikes"].whole(); number < due && !lords.empty(); ++number) {
        // The lords take turns by the strike's number. With three of them, strikes 0 to 3 go to
        // the first, second, third and first again.
        const Data lord = lords[number % std::ssize(lords)];
        const double damage = boss["boss_hp_max"].number() * strikeOfBest * lord["sword"].number() / best;
        // At least 1 health remains, so these lords never bring the boss down; that is left to
        // players.
        strike(lord["uid"].text(), std::min(damage, health() - 1));
    }
    // Stored even when no lord could strike, so one who joins later doesn't make up for strikes
    // missed before.
    Data(boss).set("strikes", due);
    if (boss["end"].number() <= caller_.now) rewardRanks();
}

void BossState::tellHealth() {
    Data purse = guilds_.purse();
    // End, health and outcome together tell a new boss from an old one and a wound from a fall.
    // Nothing is pushed while they equal what was told last.
    const Data now = Data::list({boss()["end"], boss()["boss_hp"], boss()["isOver"].truth()});
    if (!boss() || purse["toldBoss"] == now) return;
    purse.set("toldBoss", now);
    caller_.push("GUILD_BOSS", Data::map({{"info", told()}}));
    if (boss()["isOver"].truth()) tellUnread(caller_);  // another member's blow may have sent the rewards
}

namespace {

/// The others of the guild see what it has lost, too.
const Chore watching([](Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    BossState boss(caller);
    if (!boss.guilds().own()) return;
    // Before tellHealth(), so that the push already holds the strikes that have just fallen due.
    boss.catchUp();
    boss.tellHealth();
});

}  // namespace

}  // namespace localserver
