#pragma once

#include "base/Words.h"
#include "core/Services.h"
#include "ui/dialogs/QVPanelBase.h"

#include <functional>
#include <map>
#include <memory>
#include <typeindex>

class Label;
class QVButton;

class QVFixedFrame;

/// The fixed frames that several screens share, by class.
struct SharedFrames {
    std::map<std::type_index, Weak<QVFixedFrame>> frames;
};
inline constexpr Service<SharedFrames> gSharedFrames;

/// The base of the fixed-size frames of some older screens, with the origin at the centre. The owner says how
/// it closes:
///
///     class DismissView : public QVCommonMinFrame {
///         void createBase() override {
///             QVCommonMinFrame::createBase();
///             setTitleLabel("castle_fire");
///             setCloseBtnFun([this] { gSceneMgr->getScene().removeView(*this); });
///         }
///     };
class QVFixedFrame : public QVPanelBase {
public:
    void setTitleLabel(const Words& title);
    /// Sets the function that the close button calls, and the first tap outside the frame.
    void setCloseBtnFun(std::function<void()> close) { close_ = std::move(close); }

    /// Returns the frame of this class that is on the screen, or shows a new one.
    template <class Frame>
    static Frame& getInstance() {
        Weak<QVFixedFrame>& shared = gSharedFrames->frames[typeid(Frame)];
        if (!shared) shared = showDialog(std::make_unique<Frame>());
        return static_cast<Frame&>(*shared.get());
    }

protected:
    struct Style;
    QVFixedFrame(const Style& style, Type type, bool needScale);

    void createFrame() override;
    Node& backing() const { return *backing_; }
    QVButton& closeButton() const { return *closeButton_; }

    bool heedsTapBeside_ = true;

private:
    void btnFun();
    void addTouchLayer();

    const Style& style_;
    std::function<void()> close_;
    Node* backing_ = nullptr;
    Label* title_ = nullptr;
    QVButton* closeButton_ = nullptr;
    bool wasTapped_ = false;
};

/// A frame with 912 x 545 points of room and no background.
class QVCommonBigFrame : public QVFixedFrame {
public:
    explicit QVCommonBigFrame(bool needScale = true);

protected:
    /// Removes the close button's touch margin, for screens that have a control next to it.
    void setCloseBtnClickSize();
    void createFrame() override;
};

class QVCommonMidFrame : public QVFixedFrame {
public:
    /// `hasPlainBody` chooses between a body that is only a border and one with a background.
    explicit QVCommonMidFrame(bool hasPlainBody = false);

protected:
    void createFrame() override;

private:
    bool hasPlainBody_;
};

class QVCommonMinFrame : public QVFixedFrame {
public:
    explicit QVCommonMinFrame(bool hasPlainBody = false);

protected:
    void createFrame() override;

private:
    bool hasPlainBody_;
};

/// A tall frame for mails. It closes itself unless `setCloseBtnFun` was called.
class QVMailCommonFrame : public QVFixedFrame {
public:
    QVMailCommonFrame();
    /// Sets whether a tap outside the frame closes it.
    void enableRemove(bool can) { heedsTapBeside_ = can; }
};
