#pragma once

#include "game/guide/GuideDialogMessages.h"
#include "ui/dialogs/QVPanelBase.h"

#include <string_view>

class Layout;

/// What both dialogs of the tutorial share: speaker, bust, text, finger and skip control. They send neither
/// `EnterView` nor `ExitView`.
class GuideDialogBase : public QVPanelBase {
public:
    /// Removes the dialog from its scene, then tells the opener. Only the first call counts.
    void onClose() override;

protected:
    GuideDialogBase(SpokenLine line, bool canSkip, Scoped<bool> onClosed);

    /// Loads a layout and fills in the line. A skeleton bust stands `skeletonDrop` below the bust's picture.
    Layout& showLine(std::string_view file, Color textColor, float skeletonDrop);
    virtual void onTapped() = 0;
    virtual void onSkip() {}
    void onEnter() override {}
    void onExit() override {}

    const SpokenLine line_;
    bool isClosed_ = false;

private:
    void showBust(Layout& page, float skeletonDrop) const;
    void showSkipControl(Layout& page);

    const bool canSkip_;
    const Scoped<bool> onClosed_;
    bool skipPlot_ = false;
};
