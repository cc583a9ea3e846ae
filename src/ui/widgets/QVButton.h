#pragma once

#include "engine/widgets/PushButton.h"
#include "ui/widgets/QVLabel.h"

#include <functional>
#include <memory>
#include <string>

/// The pictures of a button's states. A state without one shows the normal picture, grey when disabled.
struct ButtonImages {
    std::string normal, pressed, disabled;

    ButtonImages(const char* normal = "Button01.png") : normal(normal) {}
    ButtonImages(std::string normal, std::string pressed = {}, std::string disabled = {})
        : normal(std::move(normal)), pressed(std::move(pressed)), disabled(std::move(disabled)) {}
    /// The plates of one colour and size: `ButtonImages::plate("green_160_50")`.
    static ButtonImages plate(const std::string& name);
    /// Those of most dialogs, 160 x 50.
    static ButtonImages red();
    static ButtonImages green();
};

struct ButtonOptions {
    ButtonImages images;
    LabelText text;
    std::string font;
    float size = 20;
    Color color = QVColor::ricewhite;
    Vec2 textOffset;        ///< from the middle of the picture
    float zoom = 0;         ///< scale while pressed; 0 keeps it
    float limitSecond = 0;  ///< how long the button rests after a click
    float longPress = 0.3f;
    bool flipX = false;
    bool flipY = false;
    bool enabled = true;
};

/// The button of every screen.
///
///     add(createButton({.images = ButtonImages::plate("green_160_50"), .text = "word_ok"}))
///         .onClicked([this] { close(); });
class QVButton : public PushButton {
public:
    explicit QVButton(ButtonOptions options);

    QVButton& onClicked(std::function<void()> function);
    /// Called each time that `longPress` has passed while the button is held. The click still follows.
    QVButton& onLongPressed(std::function<void()> function);
    /// A tip that comes when the button is held, though the finger may have left by then.
    QVButton& onLongPressedShowTips(Words text, Weak<Node> pointsAt);
    /// How far the finger may be beside the picture.
    QVButton& touchMargin(float points);

    /// Also ends the rest after a click; `setEnabled` leaves it, and the button is enabled again after it.
    void setIsEnabled(bool enabled);
    /// A selected button shows its pressed picture.
    void setIsSelected(bool selected);
    bool getIsSelected() const { return selected_; }
    /// Stays disabled when it is.
    void forceStopLimit();

    /// Its middle and its size on the screen, for whoever points at the button.
    Rect getCenterRect() const;

protected:
    void showState() override;

private:
    void hold();
    void letGo();

    ButtonOptions options_;
    std::function<void()> longPressed_;
    std::function<void()> showTips_;
    TimerId longPress_ = 0, tipsWait_ = 0, rest_ = 0;
    bool held_ = false;
    bool selected_ = false;
};

inline std::unique_ptr<QVButton> createButton(ButtonOptions options) {
    return std::make_unique<QVButton>(std::move(options));
}
