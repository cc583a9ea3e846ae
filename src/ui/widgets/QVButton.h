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
    /// The red and green plates of most dialogs, 160 x 50.
    static ButtonImages red();
    static ButtonImages green();
};

struct ButtonOptions {
    ButtonImages images;
    LabelText text;
    std::string font;
    float size = 20;
    Color color = QVColor::ricewhite;
    Vec2 textOffset;        ///< the caption's offset from the centre of the picture
    float zoom = 0;         ///< scale while pressed; 0 keeps it
    float limitSecond = 0;  ///< seconds for which the button is disabled after a click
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
    /// Shows a tip after the button has been held, even if the finger has left it by then.
    QVButton& onLongPressedShowTips(Words text, Weak<Node> pointsAt);
    /// Extends the touch area beyond the picture by this many points.
    QVButton& touchMargin(float points);

    /// Enables or disables the button and ends the `limitSecond` pause. After `setEnabled` the pause would
    /// still enable it.
    void setIsEnabled(bool enabled);
    /// A selected button shows its pressed picture.
    void setIsSelected(bool selected);
    bool getIsSelected() const { return selected_; }
    /// Ends the `limitSecond` pause; a disabled button stays disabled.
    void forceStopLimit();

    /// The button's centre and size on the screen, for pointing at it.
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
