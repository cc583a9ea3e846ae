#pragma once

#include "base/Words.h"
#include "game/core/MgrBase.h"
#include "game/core/User.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

/// The questions about an update that earlier versions asked, and what they left on the device.
class UpdateSceneMgr : public MgrBase {
public:
    using Answer = std::function<void()>;
    using Rewards = std::vector<std::pair<std::string, double>>;

    /// The folders of the earlier updater, with all that is in them.
    void cleanData() const;

    /// The game can't go on without the update.
    void openForceUpdateView(const Words& text, Rewards rewards, Answer onClose, Answer onConfirm) const;
    /// The player may go on without it, after a second question.
    void openNormalUpdateView(const Words& text, Rewards rewards, Answer onContinue, Answer onUpdate) const;
    void openNormalUpdateViewTips(const Words& text, Answer onConfirm) const;
    /// Before a download that the player may have to pay for.
    void openNonWifiViewTips(const Words& text, Answer onLeave, Answer onUpdate) const;
};

inline constexpr Module<UpdateSceneMgr> gUpdateSceneMgr;
