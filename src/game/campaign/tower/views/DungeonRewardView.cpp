/*
 * Shows the reward that the table holds for the difficulty in the message; the button runs the
 * message's callback and closes the dialog.
 */
#include "game/campaign/tower/TowerTables.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/views/RewardRowDialog.h"
#include "ui/screens/Views.h"

namespace {

/// Shows the completion reward of a difficulty, and offers it once it is earned.
class DungeonRewardView : public RewardRowDialog {
public:
    explicit DungeonRewardView(const DungeonReward& options)
        : RewardRowDialog(
              {.header = "dungeons_tips45", .rewards = dungeon_reward_target[options.type].reward}),
          reward_(options) {}

private:
    void createContent() override {
        RewardRowDialog::createContent();
        // Follows the base's createContent, which sets up the row and its button. Without bolGet
        // the reward can be seen but not taken.
        button().setIsEnabled(reward_.bolGet);
    }

    void onButton() override {
        reward_.callback();
        onClose();
    }

    const DungeonReward reward_;
};

const ViewRow<DungeonRewardView> row{"app.dungeon.view.DungeonRewardView", DungeonReward{"DG1"}};

}  // namespace
