#pragma once

#include "base/Words.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

/// The questions about an update that earlier versions asked, and what they left on the device. They come
/// before there is a player, so this is none of the player's modules; a box lies over whatever scene is
/// shown.
class UpdateSceneMgr {
public:
    using Answer = std::function<void()>;  ///< may be empty; of a box's answers only one is called
    using Rewards = std::vector<std::pair<std::string, double>>;

    /// The folders of the earlier updater, with all that is in them.
    static void cleanData();

    /// The game can't go on without the update.
    static void openForceUpdateView(const Words& text, Rewards rewards, Answer onClose, Answer onConfirm);
    /// The player may go on without it, after a second question.
    static void openNormalUpdateView(const Words& text, Rewards rewards, Answer onContinue, Answer onUpdate);
    static void openNormalUpdateViewTips(const Words& text, Answer onConfirm);
    /// Before a download that the player may have to pay for.
    static void openNonWifiViewTips(const Words& text, Answer onLeave, Answer onUpdate);
};
