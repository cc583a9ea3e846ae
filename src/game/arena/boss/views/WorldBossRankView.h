#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/arena/boss/BossFightRecords.h"

#include <vector>

class Layout;
class QVScrollList;

/// The ranking of a running fight, at the right edge of the boss's map. A tap on its arrow slides it off the
/// screen and back.
///
///     auto& guilds = map.make<WorldBossRankView>();
///     guilds.setTitle("WB_tips33");
///     guilds.setIsPercentHarm(true);
///     boss.rankingChanged.connect(scope(), [&] { guilds.update(boss.guildRanking()); });
class WorldBossRankView : public Node {
public:
    WorldBossRankView();

    void setTitle(const Words& title);
    void setIsPercentHarm(bool isPercent);
    /// Writes new texts into the rows that are there.
    void update(const BossRanking& ranking);

private:
    void showRow(const Layout& row, const BossRankRow& shown) const;
    void refresh();
    void slide();

    BossRanking ranking_;
    bool isPercentHarm_ = false;
    bool isAway_ = false, isSliding_ = false;
    Layout* page_;
    QVScrollList* list_;
    std::vector<Layout*> rows_;
};
