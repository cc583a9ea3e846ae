#pragma once

#include "engine/nodes/Node.h"
#include "ui/rewards/RewardMessages.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Animations of gained things that fly over the screen. For rewards, open `GainReward` instead.
namespace GetItemActionFactory {

struct Flight {
    std::optional<Vec2> from;  ///< unset: the centre of the screen
    float seconds = 0.3f;
};

/// An item that leaves over the lower edge of the screen.
std::unique_ptr<Node> createActionNode(const std::string& item, double count = -1, Flight flight = {},
                                       bool hasBg = true);
/// The picture of a newly unlocked function, flying to the place where its button then appears.
std::unique_ptr<Node> createUnlockActionNode(const std::string& image, Vec2 to, Flight flight = {},
                                             std::function<void()> done = {});

/// Flies `count` of each reward to the guild, without a panel.
void createActionNodes2(const std::vector<std::string>& codes, double count);
/// Shows the reward panel without any reward.
void showGainRewardView();

}  // namespace GetItemActionFactory

/// Shows rewards after the pop-ups queued before. They are dropped while the tutorial runs.
void queueReward(Data rewards);
