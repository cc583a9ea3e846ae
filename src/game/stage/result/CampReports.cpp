/*
 * Builds the figures for a side-by-side view of both camps from the verdict, the kept battle data,
 * the reported statistics and those of the last run. getCampReports decides which camp is the
 * player's and walks the recorded teams, and reportOn turns one team into a row, looking up
 * damage, losses and quality by camp number and team position. Where a source lacks a figure, the
 * next source or a default stands in, so incomplete data still gives a row.
 */
#include "game/stage/result/CampReports.h"

#include "base/Text.h"
#include "game/arena/ArenaTables.h"
#include "game/hero/HeroEnums.h"

#include <algorithm>
#include <cmath>

namespace {

// Holds references, so it must not outlive what they refer to. getCampReports builds a fresh one
// for each call of reportOn.
struct Sources {
    const BattleResult& verdict;
    const BattleData& fought;
    const std::optional<battle::Statistics>& reported;
    const battle::Statistics& lastRun;
};

// A missing camp or position yields a default value, so the caller cannot tell an absent team from
// an empty entry.
template <class Value>
Value ofTeam(const BattleResult::ByTeam<Value>& values, int camp, int position) {
    const auto teams = values.find(camp);
    if (teams == values.end()) return {};
    const auto team = teams->second.find(position);
    return team == teams->second.end() ? Value{} : team->second;
}

battle::TeamStatistics ofTeam(const battle::Statistics& statistics, int camp, int position) {
    const battle::TeamStatistics* team = statistics.team(camp, position);
    return team ? *team : battle::TeamStatistics{};
}

double damageOf(const Sources& from, int camp, int position) {
    // The first list that is not empty decides for every team. If the verdict lists one team
    // alone, the others get 0, and neither the record nor the statistics are consulted for them.
    for (const auto* output : {&from.verdict.output, &from.fought.given.output})
        if (!output->empty()) return ofTeam(*output, camp, position);
    return from.reported ? ofTeam(*from.reported, camp, position).output.value_or(0) : 0;
}

int levelOf(const battle::Property& property) {
    return int(property.find(&battle::Attributes::lv).value_or(1));
}

// Matches by `team_pos`, not by place in the list. A team that is not found, or has no quality,
// counts as 1.
int qualityOf(const BattleData& fought, int camp, int position) {
    for (const Data& team : fought.given.info["campList"][camp].values())
        if (team["team_pos"].whole() == position) return int(team["property"]["quality"].whole(1));
    return 1;
}

TeamReport reportOn(const battle::TeamRecord& team, int camp, const Sources& from) {
    const int position = team.team_pos;
    const bool hasHero = !team.heroid.empty();
    const SoldierLosses losses = ofTeam(from.verdict.soldier_dead_array, camp, position);
    // Rounded before it caps the soldiers' part, so both stay whole: with 1000.4 in total and 1200
    // by soldiers, both figures become 1000.
    const double damage = std::max(0.0, std::round(damageOf(from, camp, position)));
    // The damage is the server's and this part is the client's, so they need not agree.
    const double bySoldiers = ofTeam(from.lastRun, camp, position).soldier.value_or(0);
    return {
        .heroid = hasHero ? team.heroid : team.soldier.id,
        .bSoldierLeader = !hasHero,
        .lv = levelOf(hasHero ? team.property : team.soldier.property),
        .star = std::min(team.star, hero::HERO_MAX_STAR),
        .quality = qualityOf(from.fought, camp, position),
        .military_lv = team.military_lv,
        .soldier = team.soldier.id,
        .soldierLv = levelOf(team.soldier.property),
        .dead = losses.dead,
        .hurt = losses.hurt,
        .num = losses.num.value_or(team.soldier.num),
        .h_damage = damage,
        .s_damage = std::min(std::round(bySoldiers), damage),
    };
}

// The order matters: a lord with an `npc_id` is named by the section of his rank even if the
// verdict has a name for the camp. An empty name there counts as none.
Words nameOf(int camp, bool isOwn, const BattleResult& verdict, const Data& lord) {
    if (lord.has("npc_id")) {
        const std::optional<int> rank = lord["rank"].asWhole();
        return Words::key(text::of("Arena_NPC_", arena_refresh_rule::getSectionByRank(rank)));
    }
    if (const auto name = verdict.names.find(camp); name != verdict.names.end() && !name->second.empty())
        return Finished{name->second};
    return isOwn ? "word_ourIn" : "word_enemyIn";
}

}  // namespace

CampReports getCampReports(const BattleResult& verdict, const UserBattleMgr::LastBattle& last,
                           const battle::Statistics& lastRun) {
    const auto& fought = last.data;
    // Without a kept battle the player counts as camp 1, and both reports get a name and a result
    // but no teams.
    const int ownCamp = fought ? fought->record.self_pos : 1;
    CampReports reports;
    for (const int camp : {1, 2}) {
        const bool isOwn = camp == ownCamp;
        CampReport& report = reports.camps[isOwn ? 0 : 1];
        report.name = nameOf(camp, isOwn, verdict, fought ? fought->given.info["lord"][camp] : Data());
        // `win` speaks of camp 1, not of the player. With `self_pos` 2 and `win` 1, camp 1 goes to
        // camps[1] as the winner and camp 2 to camps[0] as the loser.
        report.won = (verdict.win == 1) == (camp == 1);
        if (!fought) continue;
        // Camps count from 1, but this list from 0.
        for (const battle::TeamRecord& team : fought->record.campList[camp - 1]) {
            report.teams.push_back(reportOn(team, camp, {verdict, *fought, last.endData, lastRun}));
            reports.h_total_damage = std::max(reports.h_total_damage, report.teams.back().h_damage);
        }
    }
    return reports;
}
