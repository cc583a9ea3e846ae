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

/// Those that several screens share.
struct SharedFrames {
    std::map<std::type_index, Weak<QVFixedFrame>> frames;
};
inline constexpr Service<SharedFrames> gSharedFrames;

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

    /// The one of this kind that stands on the screen, or a new one.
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

/// Tall, for letters. Closes itself when nobody has said how it closes.
class QVMailCommonFrame : public QVFixedFrame {
public:
    QVMailCommonFrame();
    /// Whether a tap beside it closes it.
    void enableRemove(bool can) { heedsTapBeside_ = can; }
};
