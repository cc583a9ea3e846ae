#pragma once

#include "base/Scoped.h"
#include "battle/Statistics.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/stage/BattleMessages.h"
#include "game/stage/BattleRequests.h"
#include "game/stage/TestFights.h"

template <class Action>
struct Reply;
class RunningBattle;

/// Asks the server for battles, starts them, reports them, replays them, and leads the player back to where
/// he came from.
class UserBattleMgr : public ModuleBase {
public:
    /// Hears whether the battle comes about. With true, the scene from which it was asked is still there.
    using Accepted = Scoped<bool>;

    UserBattleMgr();
    ~UserBattleMgr() override;
    void init() override;

    // --- Starting
    void startBattleToServer(BattleStartOptions options = {}, Accepted accepted = {});
    /// Has the server fight the guild's boss, and replays that.
    void autoBattle(AutoAttack attack, WayBack wayBack = {}, BATTLE_TYPE battle_type = BATTLE_TYPE::PVE_BOSS);
    void pkPlayBack(const PlayBackOptions& options, Accepted accepted = {});
    /// Starts the intro story's battle, for which the story has asked by itself. False when it is refused.
    bool handleMsg(const Reply<CAttackPreInfo>& reply);
    /// Starts a battle of the kept type from a record's JSON, without asking the server. The record may lack
    /// `seed`, `lord` and its camp lists, for which the local formations stand in. False, with a prompt, for
    /// a bad one.
    bool startBattle(const Data& record, bool isReplay = false);
    /// Does nothing before the first battle.
    void replayLastBattle();

    // --- Ending
    /// Whether whoever asks may lead the player out of the battle scene now. Between a battle's end and what
    /// follows it nobody may: a verdict under way counts.
    bool mayLeave() const;
    /// Reports a battle that the player has fought. The verdict opens the result screen.
    void battleEnd(const battle::Statistics& statistics);
    void showBattleEndResult();
    /// Without a result it shows the last one. With statistics it ends the replay that has brought them, and
    /// leads out.
    void showDamageAnalysis(std::optional<BattleResult> result = {},
                            std::optional<battle::Statistics> statistics = {});
    /// Goes the battle's way back; outside a battle, into the present scene anew. `opens` takes the place of
    /// what would open there.
    void quitBattleScene(std::function<void()> opens = {});
    /// Asks for the ranking that the result screen shows after a battle against the guild's boss.
    void getBattleHarm();

    // --- What the next or the present battle is
    void setBattleType(std::optional<BATTLE_TYPE> type);
    std::optional<BATTLE_TYPE> getBattleType() const { return type_; }
    void setBattleId(std::optional<std::string> id) { kept_.b_id = std::move(id); }
    const std::optional<std::string>& getBattleId() const { return kept_.b_id; }
    const BattleStartOptions& getLastBattleStarOptions() const { return kept_; }
    const ReplayInfo& getLastBattleReplayInfo() const { return replayInfo_; }

    // --- The running battle
    /// Null outside the battle scene.
    battle::BattleBase* runningBattle() const;
    /// The player wants to skip the rest of it.
    void setPressFastPass(bool pressed);
    /// A record for binding, whose `value` is true while the player wants battles at double speed.
    const Data& getSpeed() const { return speed_; }
    void setSpeed(bool fast) { speed_.set("value", fast); }

    // --- The last battle, which is kept until the next one replaces it
    struct LastBattle {
        std::optional<BattleData> data;
        std::optional<battle::Statistics> endData;  ///< as they were reported
        std::optional<BattleResult> resultData;     ///< the verdict, or what came with a replayed record
    };
    const LastBattle& getLastBattleData() const { return last_; }
    /// Those of the battle or replay that ran to its end last.
    const battle::Statistics& getLastStatistics() const { return lastStatistics_; }
    void setReplayData(std::vector<battle::RecordedCast> casts);
    /// Sends the last battle's record with its statistics to the server's error log.
    void reportBattleMoive() const;

    TestFights testFights;

private:
    template <class Action>
    bool takeCommon(const Reply<Action>& reply);
    bool takeRecord(const BattleResult& answer, const WayBack& wayBack, const Accepted& accepted);
    /// Books it, then shows it and tells the tasks.
    void takeVerdict(const BattleResult& verdict, const std::function<void()>& show);
    void leaveWithoutResult();
    void settle();
    void replayBossBattle(const BattleResult& verdict, const WayBack& wayBack);
    WayBack completed(WayBack wanted) const;
    void enterBattle(BattleData data, ReplayInfo info, const WayBack& wayBack);
    void run(const BattleStart& start, const WayBack& wayBack);
    void endHandling(const BattleStart& start, const battle::Statistics& statistics);

    std::optional<BATTLE_TYPE> type_;
    /// The last start options, without the way back: that belongs to the running battle.
    BattleStartOptions kept_;
    ReplayInfo replayInfo_;
    std::unique_ptr<RunningBattle> running_;

    LastBattle last_;
    battle::Statistics lastStatistics_;
    std::optional<BattleResult> verdict_;
    std::optional<HarmRank> harmRank_;

    Data speed_ = Data::map({{"value", false}});
};

inline constexpr Module<UserBattleMgr> gBattleMgr;
