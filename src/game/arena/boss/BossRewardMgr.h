#pragma once

#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <string>

/// What is left of the fights against world bosses: their rankings, and the boxes of the player's guild. It
/// keeps nothing; each screen shows the answer with which it opens. A refusal is shown and opens nothing.
class BossRewardMgr : public MgrBase {
public:
    void openFightLog(int boss);
    void openDistribution(int boss);
    void openDistributionLog();

    /// Only the guild's leaders hand out its boxes.
    bool mayHandOut() const;
    void handOut(int boss, const std::string& member, const std::string& box);

private:
    template <class Action>
    void send(Action action, std::function<void(const typename Action::Answer&)> granted);
};

inline constexpr Module<BossRewardMgr> gBossRewardMgr;
