#pragma once

#include "base/Signal.h"
#include "ui/screens/BaseView.h"

#include <functional>
#include <memory>
#include <optional>

class QVMask;

struct DialogOptions {
    std::optional<Size> size;     ///< none: as large as the screen
    float maskAlpha = 200;        ///< of the dimmed screen behind, where a tap closes the dialog
    bool addMask = true;          ///< without it the screen behind stays as it is
    bool closesOutside = true;    ///< by a tap on that mask
    bool needScale = true;        ///< swells up when it opens; nothing can be touched meanwhile
    bool isDebug = false;         ///< see `showDebugArea`
    bool needNotCleanUp = false;  ///< leaves the pictures that nobody uses: over a running battle
    float openScaleRate = 1.05f;  ///< how far it swells
};

/// The base of all pop-up dialogs. One that a scene opens registers a `ViewRow`; any other is shown with
/// `showDialog`.
///
/// `EnterView` comes when the opening is over.
class QVPanelBase : public BaseView {
public:
    explicit QVPanelBase(DialogOptions options = {});

    void init() final;
    /// By the close button, a tap outside, or whoever has had an answer. Overriders call it in the end.
    virtual void onClose();
    Signal<> closed;     ///< by `onClose`, before the dialog goes
    Signal<> scaleOver;  ///< the end of every opening

    /// Opens a hidden dialog again.
    void showEffect() override;
    /// Fades and sinks. The dialog stays, and `showEffect` brings it back.
    void removeEffect(std::function<void()> done = {});
    bool getBolOnScaleShow() const override { return opening_ && isVisible(); }

    /// Touches on the dialog that nothing on it wants go no further, unless this is off.
    void swallow(bool on);
    /// For a dialog that becomes part of another screen.
    void removeMask();

protected:
    // --- In this order, all before the dialog is seen
    /// False leaves an empty dialog that is not shown.
    virtual bool checkPrecondition() { return true; }
    /// The last moment to change the options.
    virtual void setExtParams() {}
    virtual Size wantedSize() const;
    virtual void createFrame() {}
    virtual void createBase() {}

    virtual void onScaleOver() {}
    void onEnter() override;
    void onExit() override;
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
    bool waiting_ = false;            ///< opening, and not to be seen yet
    std::function<void()> comeBack_;  ///< from `removeEffect`
};

/// Puts a dialog in the middle of the screen, over everything that was opened before.
QVPanelBase& showDialog(std::unique_ptr<QVPanelBase> dialog, Node* parent = nullptr,
                        std::optional<int> order = {});
template <class Dialog>
Dialog& showDialog(std::unique_ptr<Dialog> dialog, Node* parent = nullptr, std::optional<int> order = {}) {
    return static_cast<Dialog&>(showDialog(std::unique_ptr<QVPanelBase>(std::move(dialog)), parent, order));
}
