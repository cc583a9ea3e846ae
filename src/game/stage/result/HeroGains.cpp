/*
 * Works out what a battle has brought the heroes listed in its result. getHeroGains picks the
 * list, fills the gaps hero by hero through the helpers above it, and sorts by place in the
 * formation. It reads the last battle from gBattleMgr, so it must run before another battle
 * replaces that one.
 */
#include "game/stage/result/HeroGains.h"

#include "core/messages/Questions.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/hero/HeroAttributes.h"
#include "game/hero/HeroMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/result/ResultMessages.h"

#include <algorithm>
#include <cmath>

namespace {

/// An empty record behind the last position for a hero who did not fight in the last battle.
battle::TeamRecord teamOf(const std::string& hero) {
    if (const auto& last = gBattleMgr->getLastBattleData().data)
        for (const battle::TeamRecord& team : last->record.campList[0])
            if (team.heroid == hero) return team;
    return {.team_pos = battle::teamPositions + 1};
}

double expRateOf(const std::string& hero) {
    const HeroRecord* owned = gHeroMgr->store.find(hero);
    return owned ? hero::getLvExpRate(*owned).fraction() : 0;
}

// Outside a dungeon there is no stage to ask about, so the gain is 0. A stage worth 120 with a
// bonus of 30.4 gives 150.
double expOfStage(const BattleResultScreen& result, const BattleHero& hero) {
    if (result.battle_type != BATTLE_TYPE::PVE_DUNGEON) return 0;
    return ask(HeroExpOfStage{result.battle_id.value_or("")}).value_or(0) + std::round(hero.vip_add_exp);
}

}  // namespace

std::vector<HeroGain> getHeroGains(const BattleResultScreen& result) {
    const auto& last = gBattleMgr->getLastBattleData().data;
    // The result's own list wins even when it is empty. The test of `last` keeps the other branch
    // from reading a battle that does not exist.
    const auto& listed = result.data.hero_list || !last ? result.data.hero_list : last->given.hero_list;
    if (!listed) return {};

    auto levelsGained = ask(HeroLvUpInfo{}).value_or(HeroLvUpInfo::Answer{});
    std::vector<HeroGain> gains;
    for (const auto& [key, hero] : *listed) {
        const std::string& id = hero.id.empty() ? key : hero.id;
        const battle::TeamRecord team = teamOf(id);
        // A value sent with the hero replaces the fallback entirely: a given `exp_obtain` gets no
        // `vip_add_exp` on top.
        gains.push_back({
            .id = id,
            .lv = hero.lv.value_or(int(team.property.find(&battle::Attributes::lv).value_or(1))),
            .star = std::min(hero.star.value_or(team.star), hero::HERO_MAX_STAR),
            .military_lv = team.military_lv,
            .exp_rate = hero.exp_rate ? *hero.exp_rate : expRateOf(id),
            .exp_obtain = hero.exp_obtain ? double(*hero.exp_obtain) : expOfStage(result, hero),
            .lv_up_num = levelsGained[id],
        });
    }
    // Stable, because heroes who did not fight share one position and should keep their listed
    // order behind the others.
    std::ranges::stable_sort(gains, {}, [](const HeroGain& gain) { return teamOf(gain.id).team_pos; });
    return gains;
}
