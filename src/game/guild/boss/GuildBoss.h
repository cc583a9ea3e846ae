#pragma once

#include "base/Signal.h"
#include "game/guild/GuildRequest.h"
#include "game/guild/boss/GuildBossActions.h"
#include "game/stage/BattleRequests.h"

#include <functional>

/// The boss that the guild's leaders summon and its members fight.
class GuildBoss {
public:
    GuildBoss();
    Signal<> changed;

    const GuildBossRecord& state() const { return state_; }
    double getGroupScore() const { return groupScore_; }  ///< of the guild; a summon costs some
    /// Seconds that the boss stays, and that the player waits before he may fight again.
    double getBossTime() const;
    double getReviveTime() const;
    int getSummonsLeft() const;  ///< today
    bool canBuySummon() const;
    /// Why the player can't summon a boss now; nothing when he can. Whether one is here only the server
    /// knows.
    std::optional<Words> whyNoSummon() const;

    void getGroupActivityView(GuildAnswered<Group_Boss_View> done = {});
    void summonGroupBoss(int level, GuildAnswered<Summon_Group_Boss> done = {});
    void addSummonBoss(GuildAnswered<Add_Summon_Boss> done = {});
    /// Strengthens the player against this boss, up to four times.
    void inspire();
    void clearReviveTime();
    void checkBossHarmRank(GuildAnswered<GroupBossOutputRank> done) const;
    /// Opens the formation against the boss.
    void chanllengeGuildBoss();

    /// The next level to summon; 1 before anything is known.
    int getGBossLv() const;
    struct Match {
        bool isReached = false;
        int level = 0;
    };
    Match bolGBossLvMatch(int need, std::optional<int> level = {}) const;

private:
    void merge(const Data& told);
    void takePush(const Data& info);
    void GroupBossInspire();

    GuildBossRecord state_;
    double groupScore_ = 0;
    bool isKnown_ = false;
    bool isNoticeSent_ = false;  ///< once for each boss
    Scope scope_;
};
