/*
 * Presents a reward in a frame without background and hands it over when the dialog closes. The
 * button only calls onClose, which grants the reward, closes the frame and then leaves the
 * tutorial.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/task/NoviceReward.h"
#include "game/task/NoviceRewardTable.h"
#include "game/task/TaskScreenMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The reward at the end of the tutorial.
class noviceRewardView : public QVCommonFrame {
public:
    noviceRewardView() : QVCommonFrame({.title = "word_ISREWARD_MB", .hasBackground = false}) {
        registerViewType(MID_VIEW);
    }

    void onClose() override {
        // Without this check, a call after the dialog has left its parent would grant the reward
        // again.
        if (!parent()) return;  // has gone already
        grantNoviceReward();
        QVCommonFrame::onClose();
        leaveTutorial();
    }

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("noviceReward.layout"));
        // The words are part of the picture, so it is chosen by language, with the English one as
        // second choice.
        page.part<Sprite>("words").setPicture(engine().pictures().get(
            "novice_guide_" + gLanguage->getNowLang() + ".png", "novice_guide_en.png"));
        page.part("rewards").add(createRewardIcons(noviceReward::getItemInfo())).setAnchor(anchor::centre);

        auto& btnRec = page.part<QVButton>("btnRec");
        btnRec.onClicked([this] { onClose(); });
        // Registered under an id, so that code outside this view can refer to the button.
        gControls->registerControlID("btn_task_1", {.ctrl = btnRec});
    }
};

const ViewRow<noviceRewardView> row{"app.View.Task.noviceRewardView", NoviceReward{}};

}  // namespace
