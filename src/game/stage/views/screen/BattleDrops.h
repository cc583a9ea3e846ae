#pragma once

#include "battle/BattleEnums.h"
#include "engine/nodes/Node.h"

#include <set>

class BattleClock;
class BattleFieldView;
class BattleTopBar;
namespace battle {
class BattleBase;
struct TeamInfo;
}  // namespace battle

/// The gold and the boxes of beaten teams: they fall on the field, then fly in this node to the counters of
/// the top bar.
class BattleDrops : public Node {
public:
    BattleDrops(const battle::BattleBase& battle, BattleClock& clock, BattleFieldView& field,
                BattleTopBar& bar);

private:
    void teamDropItem(const battle::TeamInfo& team);
    void dropGold(battle::TeamNo team, double amount);
    void dropBox(battle::TeamNo team);
    void flyBox(Vec2 from);
    void showCounts();

    const battle::BattleBase& battle_;
    BattleFieldView& field_;
    BattleTopBar& bar_;
    std::set<battle::TeamNo> lyingGold_;  ///< the teams whose gold is not counted yet
};
