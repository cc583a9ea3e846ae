#pragma once

#include "base/Signal.h"
#include "ui/screens/BaseView.h"

#include <functional>
#include <memory>
#include <optional>

class QVMask;

struct DialogOptions {
    std::optional<Size> size;     ///< unset: as large as the screen
    float maskAlpha = 200;        ///< opacity of the mask that dims the screen behind, 0 to 255
    bool addMask = true;          ///< false leaves the screen behind undimmed
    bool closesOutside = true;    ///< a tap on the mask closes the dialog
    bool needScale = true;        ///< opens with a zoom, during which touches are blocked
    bool isDebug = false;         ///< see `showDebugArea`
    bool needNotCleanUp = false;  ///< doesn't free unused pictures; for dialogs over a running battle
    float openScaleRate = 1.05f;  ///< the largest scale of that zoom
    bool tellsEntering = true;    ///< sends `EnterView` after that zoom
};

/// The base of all pop-up dialogs. One that a scene opens registers a `ViewRow`; any other is shown with
/// `showDialog`.
///
/// The event `EnterView` is sent when the opening animation has ended.
class QVPanelBase : public BaseView {
public:
    explicit QVPanelBase(DialogOptions options = {});

    void init() final;
    /// Closes the dialog; the close button and a tap outside call it. An override must call the base last.
    virtual void onClose();
    Signal<> closed;     ///< emitted by `onClose`, before the dialog is removed
    Signal<> scaleOver;  ///< emitted at the end of every opening animation

    /// Opens a hidden dialog again.
    void showEffect() override;
    /// Fades the dialog out and down without removing it; `showEffect` brings it back.
    void removeEffect(std::function<void()> done = {});
    bool getBolOnScaleShow() const override { return opening_ && isVisible(); }

    /// Sets whether the dialog swallows the touches that none of its children takes. It does by default.
    void swallow(bool on);
    /// Removes the dimming mask, for a dialog that is embedded in another screen.
    void removeMask();

protected:
    // --- Hooks, called in this order before the dialog is seen
    /// Returning false leaves the dialog empty and hidden.
    virtual bool checkPrecondition() { return true; }
    /// The last moment to change the options.
    virtual void setExtParams() {}
    virtual Size wantedSize() const;
    virtual void createFrame() {}
    virtual void createBase() {}

    virtual void onScaleOver() {}
    void onEnter() override;
    void onExit() override;
    bool covers() const override { return isVisible(); }
    const Rect* clip() const override;

    DialogOptions options_;

private:
    void addMask();
    void scaleShow();
    void finishOpening();
    void endOpening();

    Weak<QVMask> mask_;
    Weak<Node> touchNode_;
    Weak<Node> blocker_;  ///< takes all touches while the dialog opens
    bool built_ = false;
    bool opened_ = false;
    bool opening_ = false;
    bool waiting_ = false;            ///< the dialog is opening but not visible yet
    std::function<void()> comeBack_;  ///< undoes `removeEffect`
};

/// Puts a dialog in the middle of the screen, over everything that was opened before.
QVPanelBase& showDialog(std::unique_ptr<QVPanelBase> dialog, Node* parent = nullptr,
                        std::optional<int> order = {});
template <class Dialog>
Dialog& showDialog(std::unique_ptr<Dialog> dialog, Node* parent = nullptr, std::optional<int> order = {}) {
    return static_cast<Dialog&>(showDialog(std::unique_ptr<QVPanelBase>(std::move(dialog)), parent, order));
}
