/*
 * Shows a spoken line on a band that can slide in from below and out again. `createBase` fills the
 * band and starts the way in; a tap then closes the dialog at once or after the way out, whose
 * last step calls `onClose`. Both movements run under `fadeTag`, by which `onTapped` knows that
 * one is under way.
 */
#include "core/messages/Questions.h"
#include "engine/Colors.h"
#include "engine/layout/Layout.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/views/GuideDialogBase.h"
#include "game/lord/UserLordMgr.h"
#include "ui/effects/EffectUtils.h"
#include "ui/screens/Views.h"

namespace {

constexpr float fadeTime = 0.2f;
constexpr Vec2 fadeWay{0, 300};
constexpr int fadeTag = 1;
constexpr int labelledBelowLevel = 7;

/// A spoken line on a dark band across the bottom of the screen, which leaves a battle in view.
class GuideFBDialogView : public GuideDialogBase {
public:
    explicit GuideFBDialogView(GuideFBDialog dialog)
        : GuideDialogBase(dialog.line, dialog.canSkip, dialog.onClosed), dialog_(std::move(dialog)) {}

    void onClose() override {
        // The base has the same check, but it comes too late to keep the message below from going
        // out twice.
        if (isClosed_) return;
        tell(ClickBattleDialog{line_.content});
        GuideDialogBase::onClose();
    }

private:
    void createBase() override {
        page_ = &showLine(line_.isLeft() ? "guideBandLeft.layout" : "guideBandRight.layout",
                          QVColor::ricewhite, 0);
        page_->part("taskType").setVisible(gLordMgr->getLordLv() < labelledBelowLevel);
        effect::cascadeOpacity(*page_);
        if (dialog_.isSkipPlot) {
            setVisible(false);
            // The zero delay lets `createBase` finish before the dialog is removed.
            after(0, [this] { onClose(); });
        }
        if (!dialog_.fadeIn) return;
        page_->setOpacity(0);
        // Starts 300 below the layout's place, and the move by the same 300 ends exactly there.
        page_->setPosition(page_->position() - fadeWay);
        page_->run(act::together({act::fadeIn(fadeTime), act::moveBy(fadeTime, fadeWay)}), fadeTag);
    }

    void onTapped() override {
        // A tap during the way in is ignored, and one during the way out can't start a second
        // close.
        if (page_->isActing(fadeTag)) return;
        if (!dialog_.fadeOut) return onClose();
        page_->run(
            act::sequence({act::together({act::fadeOut(fadeTime), act::moveBy(fadeTime, fadeWay * -1)}),
                           act::call([this] { onClose(); })}),
            fadeTag);
    }

    void onSkip() override { dialog_.skipPlotFunc(); }

    const GuideFBDialog dialog_;
    Layout* page_ = nullptr;
};

const ViewRow<GuideFBDialogView> row{
    "app.View.Guide.GuideFBDialogView",
    GuideFBDialog{.line = {"H31", "H100021", "barrier_dialog_MQ_30_7", "right"}, .canSkip = true}};

}  // namespace
