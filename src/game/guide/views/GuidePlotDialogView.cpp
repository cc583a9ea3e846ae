/*
 * Shows a spoken line in a bubble and reports it twice: once when it is built, once when it has
 * closed. With `noAutoRemove_` a tap leaves it open, and closing is up to whoever calls `onClose`.
 */
#include "core/messages/Questions.h"
#include "engine/Colors.h"
#include "engine/layout/Layout.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/views/GuideDialogBase.h"
#include "ui/screens/Views.h"

namespace {

/// A spoken line in a speech bubble beside the speaker's bust.
class GuidePlotDialogView : public GuideDialogBase {
public:
    explicit GuidePlotDialogView(const GuidePlotDialog& dialog)
        : GuideDialogBase(dialog.line, dialog.canSkip, dialog.onClosed),
          noAutoRemove_(dialog.noAutoRemove),
          noFinger_(dialog.noFinger) {}

    void onClose() override {
        if (isClosed_) return;
        // The base runs first, so the dialog has left the scene and the opener has been told
        // before the click is reported.
        GuideDialogBase::onClose();
        tell(ClickNPCDialogEvent{line_.content});
    }

private:
    void createBase() override {
        constexpr float skeletonDrop = 255;
        Layout& page = showLine(line_.isLeft() ? "guidePlotLeft.layout" : "guidePlotRight.layout",
                                QVColor::black, skeletonDrop);
        // `showLine` has already set the finger bobbing, so here it is just hidden.
        page.part("finger").setVisible(!noFinger_);
        tell(EnterNPCDialogEvent{line_.content});
    }

    void onTapped() override {
        if (!noAutoRemove_) onClose();
    }

    const bool noAutoRemove_, noFinger_;
};

const ViewRow<GuidePlotDialogView> row{
    "app.View.Guide.GuidePlotDialogView",
    GuidePlotDialog{.line = {.id = "10015", .content = "barrier_dialog_MQ_30_3"}, .canSkip = true}};

}  // namespace
