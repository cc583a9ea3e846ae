/*
 * Shows the rewards of a chapter's box above a single button. That button claims the box if it can
 * be received and otherwise just closes the dialog.
 */
#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "game/campaign/ChapterBoxes.h"
#include "game/campaign/views/RewardRowDialog.h"
#include "ui/screens/Views.h"

namespace {

/// See `StageReward`.
class StageRewardView : public RewardRowDialog {
public:
    explicit StageRewardView(const StageReward& wanted) : StageRewardView(wanted.box, stateOf(wanted.box)) {}

private:
    // The public constructor delegates here so that `stateOf` is asked once: the caption and
    // `bCanReceive_` then can't disagree about what the button does.
    StageRewardView(ChapterBox box, const ChapterBoxState& state)
        : RewardRowDialog({.header = _TC("copy_perfectCl"),
                           .rewards = state.rewards,
                           .isReceived = state.bReceived,
                           .caption = state.bCanReceive ? "word_receive" : "word_return"}),
          box_(std::move(box)),
          bCanReceive_(state.bCanReceive) {}

    void onButton() override {
        if (!bCanReceive_) return onClose();
        button().setIsEnabled(false);
        // Held by the callback too, so after a refusal the dialog stays open with its button
        // enabled again.
        const Undo rest(scope(), [this] { button().setIsEnabled(true); });
        claimBox(box_, {scope(), [this, rest](bool granted) {
                            if (granted) onClose();
                        }});
    }

    const ChapterBox box_;
    const bool bCanReceive_;
};

const ViewRow<StageRewardView> row{"app.View.dungeon.StageRewardView",
                                   StageReward{{.chapter_id = "CP1", .receive_star = 12}}};

}  // namespace
