/*
 * Shows the prizes for a fight against one boss: the bands of ranks for lords, the last hit and
 * the bands for guilds, with the rules beside them. The boss's number selects the row of the
 * reward table, and his level decides the amounts. Both kinds of bands pass through createRow(),
 * which differs only in the text it is handed for the ranks.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/BossRewardMgr.h"
#include "game/arena/boss/BossRewardTable.h"
#include "game/arena/boss/views/BossParts.h"
#include "game/arena/views/RankTexts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Views.h"

#include <algorithm>

namespace {

// Ranks from 1 to this number are shown by showPlace().
constexpr int medals = 3;

/// What the ranks of a fight against a boss win, and who strikes last.
class RewardDetailsView : public QVCommonFrame {
public:
    explicit RewardDetailsView(const WorldBossRewards& options)
        : QVCommonFrame({.title = "word_BonusSet", .style = FRAME_STYLE::eBig}), options_(options) {}

private:
    void createBase() override {
        const BossRewardRow& rewards = worldboss_reward[options_.boss];
        const Layout& page = content().add(Layout::load("bossRewards.layout"));

        QVScrollList& lords = addListIn(page.part("lords"), {0, 2});
        for (const BossPrizeBand& band : rewards.person)
            lords.addBindNode(text::of(band.start_rank),
                              createRow(band, Finished{ranksText(band.start_rank, band.end_rank)}));
        // Just the first entry of kill is shown, and no row appears without one. Its caption is
        // seen only if its start_rank lies outside 1 to 3, as createRow() would otherwise show a
        // medal.
        if (!rewards.kill.empty()) lords.addBindNode("lastHit", createRow(rewards.kill[0], "WB_tips4"));
        lords.layout();

        QVScrollList& guilds = addListIn(page.part("guilds"), {0, 2});
        // Guild bands bring no text for their ranks, so beyond the medals the label is set to an
        // empty one.
        guilds.initWithArray(rewards.guilds,
                             [this](const BossPrizeBand& band) { return createRow(band, Finished{}); });
        guilds.setTouchable(false);

        addScrollingText(page.part("rules"), _TM("WB_BonusSet_tips"), 20);
        page.part("log").onTap([] { gBossRewardMgr->openDistributionLog(); });
    }

    /// The best three bands have a medal in place of a text.
    std::unique_ptr<Node> createRow(const BossPrizeBand& band, const Words& ranks) const {
        auto cell = Layout::load("bossRewardBand.layout");
        // The first rank alone decides: a band from 2 to 5 would get the medal for 2. The lower
        // bound keeps a rank of 0 from being taken for a medal.
        if (band.start_rank >= 1 && band.start_rank <= medals)
            showPlace(*cell, band.start_rank);
        else
            cell->part<Label>("ranks").setText(ranks);
        Amounts<double> prizes;
        for (const BossPrize& prize : band.reward)
            prizes.emplace_back(prize.item, prize.countAt(options_.lv));
        cell->part("rewards").add(createRewardIcons(prizes, {.iconSize = 64, .gap = 12, .inList = true}));
        return cell;
    }

    const WorldBossRewards options_;
};

const ViewRow<RewardDetailsView> row{"app.WorldBoss.view.RewardDetailsView", WorldBossRewards{1, 6}};

}  // namespace
