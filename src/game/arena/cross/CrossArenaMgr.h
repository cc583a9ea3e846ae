#pragma once

#include "game/arena/ArenaMgr.h"

/// The arena of all servers. Its record is fetched with every login.
class CrossArenaMgr : public ArenaMgr {
public:
    CrossArenaMgr();

    void openCrossArenaView(Scoped<> arrived = {}, bool noOpen = false) {
        openArenaView(std::move(arrived), noOpen);
    }
    /// Through the arena's main screen, which lies below.
    void enterRankList();
    /// Collects the reward for the player's rank.
    void getRankReward();
    bool bolAdmiredTimes() const override;

private:
    void openMain() const override;
    void tookView() override;
    void countAdmiration() const override;
};

inline constexpr Module<CrossArenaMgr> gCrossArenaMgr;

/// The manager of either arena, for what both share.
ArenaMgr& arenaMgrOf(bool allServers);
