#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "base/Words.h"
#include "core/player/User.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/campaign/DungeonProgress.h"
#include "ui/scenes/MgrBase.h"

/// The campaign: the client's copy of the player's record, the actions that change it, and where the screens
/// are to lead him. The rules are `progress()`; the checks before a battle are `views/StageChecks.h`.
///
///     gDungeonMgr->changed.connect(scope(), [this] { refresh(); });
///     gDungeonMgr->resetDungeon(stage, {scope(), [this](bool done) { … }});
class DungeonMgr : public MgrBase {
public:
    static constexpr auto RAID_ID = "BS1";  ///< the sweep ticket

    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    // --- The record
    /// False until the server has sent it; meanwhile nothing is cleared.
    bool hasRecord() const { return _bLogin; }
    const DungeonRecord& record() const { return record_; }
    DungeonProgress progress() const;
    /// The record has arrived, or stars, attempts or boxes have changed.
    Signal<> changed;

    // --- Actions. Each books its answer, or shows the refusal, and then tells the caller which it was.
    using Answered = Scoped<bool>;
    void resetDungeon(const std::string& stage, Answered answered = {});
    /// Claims the star box that needs so many stars. Like a boss box, it shows what it has given.
    void getDungeonReward(const std::string& chapter, int star, Answered answered = {});
    void getBossReward(const std::string& stage, Answered answered = {});
    /// Sweeps a stage. The caller gets nothing for a refusal.
    void rushDungeon(const std::string& stage, int times, Scoped<const std::optional<SweepResult>&> answered);
    /// The answer is true only if the bag holds that many more afterwards.
    void buyRaidsItems(int count, Answered answered);
    int getRaidsItemNum() const;

    // --- Battles
    void attackDungeonCallback(const AttackDungeonCallback& battle);
    /// The levels that heroes have gained in the last battle or sweep.
    const std::map<std::string, int>& getHeroLvUpInfo() const { return _curHeroLvUpInfo; }
    void setHeroLvUpInfo(std::map<std::string, int> levels = {}) { _curHeroLvUpInfo = std::move(levels); }
    /// What was checked last before a battle or a sweep.
    const std::optional<StageAttempt>& getLastStageBattleData() const { return _lastStageBattleData; }
    void setLastStageBattleData(std::optional<StageAttempt> data) { _lastStageBattleData = std::move(data); }

    // --- Where the screens lead. An empty id is none.
    enum LeadKind { ByMap = 0, ByItemSource = 1 };
    void setCurLeadStageId(std::string stage = {}, int kind = ByMap);
    const std::string& getCurLeadStageId() const { return cur_lead_sid; }
    int getCurLeadKind() const { return cur_lead_type; }
    void setCurLeadTaskId(std::string task = {}) { cur_task_id = std::move(task); }
    const std::string& getCurLeadTaskId() const { return cur_task_id; }
    /// The difficulty that was chosen last on the map.
    void setCurDungeonType(DUNGEON_TYPE type = DUNGEON_TYPE::NOR) { map_cur_select_type = type; }
    DUNGEON_TYPE getCurDungeonType() const { return map_cur_select_type; }
    /// Empty for what is no difficulty.
    static Finished getDungeonModelName(DUNGEON_TYPE type);

    /// Sets the badges of all chapters. They follow the record and the lord's level without a call.
    void updateBadges() const;

private:
    void onLoginCallback(const Data& dungeonView);
    void announceChange();
    void bookGains(const Data& info, const std::vector<Amounts<double>>& drops);
    void updateHeroInfo(const Data& heroList);
    template <class Action>
    void claim(Action action, Amounts<double> shown, std::function<void()> mark, Answered answered);

    bool _bLogin = false;
    DungeonRecord record_;
    std::map<std::string, int> _curHeroLvUpInfo;
    std::optional<StageAttempt> _lastStageBattleData;

    std::string cur_lead_sid, cur_task_id;
    int cur_lead_type = ByMap;
    DUNGEON_TYPE map_cur_select_type = DUNGEON_TYPE::NOR;
};

inline constexpr Module<DungeonMgr> gDungeonMgr;
