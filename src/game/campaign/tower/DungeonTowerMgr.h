#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/campaign/tower/TowerRecords.h"
#include "game/campaign/tower/TowerTables.h"
#include "ui/scenes/MgrBase.h"

struct AttackDnfEndCallback;

/// The tower: the player's run, the ways between its screens, and all its requests. A refusal is shown and
/// changes nothing; unless a function says otherwise, its caller hears nothing of it.
class DungeonTowerMgr : public MgrBase {
public:
    void init() override;

    // --- The run that the server has sent last. It stays when the run is over.
    bool hasRun() const { return !viewData_.type.empty(); }
    const TowerRun& run() const { return viewData_; }
    /// An attempt was bought, a floor was won, or a new day has brought new attempts.
    Signal<> changed;
    /// Whether that floor of the run is cleared; nothing for one that the record doesn't hold.
    std::optional<bool> bolDnfLvMatch(std::string_view floorKey) const;

    /// The chosen difficulty, beside which no other can be entered by its button. Empty is none.
    const std::string& getType() const { return chooseType_; }
    void setType(std::string difficulty = {}) { chooseType_ = std::move(difficulty); }
    /// The grade that is offered where the run has none yet.
    int getLastDCLV() const { return dc_lv_; }
    void setLastDCLV(int grade) { dc_lv_ = grade; }

    // --- Tables. Null for a level that there isn't.
    static const TowerLevelRow* getLvInfo(std::string_view difficulty, int floor, int grade);
    static const TowerRewardRow* getLvReward(std::string_view difficulty, int floor, int grade);

    // --- The difficulties
    /// Shows the floors of the run that is under way, else the difficulties.
    void openDungeonEntryView();
    /// Shows the difficulties, also during a run.
    void openDifficulties();
    void requestDifficulties(Scoped<const TowerEntry&> arrived);
    /// What the player's VIP level grants.
    static int resetsADay();
    /// Whether the button on a difficulty's card is enabled.
    bool mayChoose(const TowerEntry& entry, int number) const;
    /// Goes from the difficulties to the floors of one. For a challenged one this is the paid reset.
    void enter(const std::string& difficulty);
    /// Takes a difficulty's completion reward and shows it.
    void getReward(const std::string& difficulty, Scoped<> taken);

    // --- During a run
    void buyTimes();
    void giveUpDNF(Scoped<> done = {});
    /// False, with a prompt, when there is no floor to sweep.
    bool prepareSweep();
    /// The caller gets nothing for a refusal or a failure.
    void rushDnf(Scoped<const std::optional<TowerSweep>&> answered);
    void attackDnfEndCallback(const AttackDnfEndCallback& battle);

    // --- Ranking and videos
    void openRanking();
    void requestRanking(std::optional<int> page, Scoped<const TowerRanking&> answered);
    void requestVideos(const std::string& difficulty, int floor,
                       Scoped<const std::vector<TowerVideo>&> answered);
    void playVideo(const std::string& difficulty, int floor, const std::string& kind);

    // --- The rewards of the older dialogs, which go into the bag and are shown
    void getDailyReward();
    /// The caller gets the target's new state.
    void getTargetReward(const std::string& target, Scoped<GiftState> taken);
    /// No target is left to take.
    void clearTargetReward() { viewData_.target_reward = 0; }

private:
    template <class View>
    void closeIfOpen() const;
    void showRun(const Data& info);
    void showEntry(TowerEntry entry) const;

    TowerRun viewData_;
    std::string chooseType_;
    int dc_lv_ = tower::topGrade;
};

inline constexpr Module<DungeonTowerMgr> gDungeonTowerMgr;
