#include "game/guild/boss/views/GuildBossPrizes.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/guild/boss/GuildBossMessages.h"
#include "game/guild/boss/GuildBossTables.h"
#include "ui/icons/QVIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

void fill(const Layout& page, const char* part, const Amounts<int>& prizes) {
    auto& line = page.part<LayoutBox>(part);
    line.removeChildren();
    for (const auto& [id, count] : prizes)
        line.add(createIcon({.id = id, .num = count}, {.size = ICON_SIZE::S60_60, .tips = ShowTips{}}));
    line.layOut();
}

Amounts<double> prizesOf(int level, int rank) {
    constexpr std::size_t shown = 3;
    using Prize = GuildBossRewardRow::RankPrize;
    constexpr int Prize::*counts[] = {&Prize::num1, &Prize::num2, &Prize::num3, &Prize::num4};
    Amounts<double> prizes;
    for (const Prize& prize : getGuildBossReward(level).dmg_rank_reward)
        if (prizes.size() < shown) prizes.emplace_back(prize.item, prize.*counts[rank - 1]);
    return prizes;
}

}  // namespace

void showGuildBossPrizes(const Layout& page, int level) {
    constexpr int none = -1;
    Amounts<int> damage;
    for (const std::string& id : getGuildBossDamageItems()) damage.emplace_back(id, none);
    fill(page, "fightPrizes", damage);
    fill(page, "killPrizes", getGuildBossKillReward(level));
}

void openGuildBossRankReward(int level, int rank) {
    gSceneMgr->getScene().openView(GuildBossRankReward{rank, prizesOf(level, rank)});
}
