#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "core/tables/Cost.h"
#include "game/campaign/MisteryBoxRecords.h"
#include "ui/scenes/MgrBase.h"

#include <vector>

/// The surprise boxes of the player and his friends, and the helps that he gives. All rules are the server's.
class MisteryBoxMgr : public MgrBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    /// The player's own first.
    const std::vector<MisteryBoxRecord>& getListData() const { return mBoxData; }
    /// Null when there is none of that end.
    const MisteryBoxRecord* getBoxData(std::int64_t end_time) const;
    const MisteryBoxHelps& getOtherData() const { return otherData; }
    static const Amounts<double>& getRewardList(int box_id);
    /// The list or the helps have changed. `MisteryBoxesChanged` on `gEvent` follows.
    Signal<> changed;

    // --- Actions. A refusal is shown, except where it says otherwise.
    /// Fetches the list and the helps. The caller hears whether that worked.
    void upDateBoxData(Scoped<bool> answered = {});
    /// Takes the box off the list, since nobody can help with it twice.
    void helpOpenMysteryBox(const MisteryBoxRecord& box, Scoped<> helped = {});
    /// Fetches the list and the helps again afterwards.
    void buyHelpNum();
    /// Opens an own box and puts its content into the bag. The caller gets that while the box is still in the
    /// list.
    void getBoxReward(std::int64_t end_time, Scoped<const Amounts<double>&> opened = {});
    /// Asks a chat channel for help. The caller gets the server's `msg`, and shows a refusal himself.
    void sendMsg(const MisteryBoxRecord& box, int channel, const std::string& textKey,
                 Scoped<const std::string&> answered = {});
    /// Takes a box off the list. Those of other players may end at the same time; they stay.
    void deleteBox(const MisteryBoxRecord& box);

    // --- The box that the last battle or sweep has dropped, as the server sent it, until the city shows it
    void setMapData(Data box) { _obtainBoxData = std::move(box); }
    const Data& getMapData() const { return _obtainBoxData; }
    void cleanMapData() { _obtainBoxData = {}; }

    /// Hears the `info` of every status push.
    static void registerBoxStatus(const Scope& owner, std::function<void(const Data& info)> onBox);

private:
    void onStatus(const Data& info);
    void announceChange();

    std::vector<MisteryBoxRecord> mBoxData;
    MisteryBoxHelps otherData;
    Data _obtainBoxData;
};

inline constexpr Module<MisteryBoxMgr> gMisteryBoxMgr;
