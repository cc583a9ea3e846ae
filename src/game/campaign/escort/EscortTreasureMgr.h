#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/campaign/escort/EscortMap.h"
#include "game/campaign/escort/EscortRecords.h"
#include "ui/scenes/MgrBase.h"

/// The treasure escort's requests, overviews and map. Nothing starts an escort yet.
class EscortTreasureMgr : public MgrBase {
public:
    /// Hears every answer: "success" or the text key of a refusal, which is the caller's to show.
    using Answered = Scoped<const std::string& /*msg*/, const Data& /*info*/>;

    EscortMap map;

    // --- Empty until they have been fetched
    const std::optional<EscortViewInfo>& viewInfo() const { return viewInfo_; }
    const std::optional<EscortBoxInfo>& escortViewInfo() const { return escortViewInfo_; }
    void clearTempData();
    Signal<> viewFetched;  ///< all of `viewInfo` is new
    Signal<> waitCleared;  ///< its `rob_next_time` is 0
    Signal<> boxChanged;   ///< `escortViewInfo`

    void getViewInfo(Answered answered);
    void getEscortViewInfo(Answered answered);
    /// Draws another kind of box.
    void refreshBox(Answered answered);
    void buyBox(Answered answered, int box_id);
    void buyEscortGold(Answered answered, int num);
    void inviteUser(Answered answered, const std::string& uid_w);
    void getRobViewInfo(Answered answered, const std::string& uid_w);
    /// Ends the wait for the next robbery.
    void clearTime(Answered answered);

private:
    void takeGold(const Data& info);

    std::optional<EscortViewInfo> viewInfo_;
    std::optional<EscortBoxInfo> escortViewInfo_;
};

inline constexpr Module<EscortTreasureMgr> gEscortTreasureMgr;
