#pragma once

#include "base/Words.h"
#include "game/ui/QVPanelBase.h"

#include <functional>

class Label;
class QVButton;

/// The frames of fixed size on which some older screens are drawn, around their middle. What closes them is
/// up to their owner:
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
    /// For the close button, and for one tap beside the frame.
    void setCloseBtnFun(std::function<void()> close) { close_ = std::move(close); }

protected:
    struct Style;
    QVFixedFrame(const Style& style, Type type, bool needScale);

    void createFrame() override;
    Node& backing() const { return *backing_; }
    QVButton& closeButton() const { return *closeButton_; }

private:
    void addTouchLayer();
    void btnFun();

    const Style& style_;
    std::function<void()> close_;
    Node* backing_ = nullptr;
    Label* title_ = nullptr;
    QVButton* closeButton_ = nullptr;
    bool wasTapped_ = false;
};

/// Room for 912 x 545, without a ground.
class QVCommonBigFrame : public QVFixedFrame {
public:
    explicit QVCommonBigFrame(bool needScale = true);

protected:
    /// For screens with something of their own beside the close button.
    void setCloseBtnClickSize();
    void createFrame() override;
};

class QVCommonMidFrame : public QVFixedFrame {
public:
    /// The body is a border alone, or one on a ground.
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
