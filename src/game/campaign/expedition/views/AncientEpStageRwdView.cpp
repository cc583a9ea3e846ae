/*
 * Shows the reward of one stage and sends the request for it if its box waits. The manager's
 * progress decides both the caption and what the button does.
 */
#include "game/campaign/expedition/AncientEpMessages.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/views/RewardRowDialog.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/screens/Views.h"

/// What a stage's box holds, with the button that takes it while it waits.
class AncientEpStageRwdView : public RewardRowDialog {
public:
    explicit AncientEpStageRwdView(const AncientEpStageRwd& box)
        : RewardRowDialog({.rewards = ExpeditionMgr::getAncientStageRwdInfo(box.stage_id),
                           .isReceived = !isWaiting(box.stage_id),
                           .caption = isWaiting(box.stage_id) ? "word_receive" : "word_return"}),
          stage_(box.stage_id) {
        // The round ends with the day, and its boxes with it.
        endWithDay(*this);
    }

private:
    static bool isWaiting(int stage) {
        return gExpeditionMgr->getAncientEpViewData().bolCanRecvAncientStateRwd(stage);
    }

    void onButton() override {
        // Asked again at the press, since the state may have changed while the dialog was open.
        // The manager handles the answer, so the dialog need not wait for it.
        if (isWaiting(stage_)) gExpeditionMgr->requestOpenAncientRwdBox(stage_);
        onClose();
    }

    const int stage_;
};

static const ViewRow<AncientEpStageRwdView> row{"app.View.Expedition.ancientEp.AncientEpStageRwdView",
                                                AncientEpStageRwd{5}};
