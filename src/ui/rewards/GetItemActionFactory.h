#pragma once

#include "engine/nodes/Node.h"
#include "ui/rewards/RewardMessages.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// How things that the player has got fly over the screen. Rewards fly by `GainReward`.
namespace GetItemActionFactory {

struct Flight {
    std::optional<Vec2> from;  ///< none: the middle of the screen
    float seconds = 0.3f;
};

/// An item that leaves over the lower edge of the screen.
std::unique_ptr<Node> createActionNode(const std::string& item, double count = -1, Flight flight = {},
                                       bool hasBg = true);
/// The picture of a new function on its way to its button, which appears then.
std::unique_ptr<Node> createUnlockActionNode(const std::string& image, Vec2 to, Flight flight = {},
                                             std::function<void()> done = {});

/// Rewards of one count each, without a panel, on their way to the guild.
void createActionNodes2(const std::vector<std::string>& codes, double count);
/// The panel alone.
void showGainRewardView();

}  // namespace GetItemActionFactory

/// Pop-ups that come one after another. Dropped while the guide runs.
void queueReward(Data rewards);
