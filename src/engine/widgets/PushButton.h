#pragma once

#include "base/Signal.h"
#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "engine/text/Label.h"

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>

class Shader;
class Sprite;

struct PushButtonOptions {
    std::string image;
    std::string pressedImage;   ///< none: the normal one
    std::string disabledImage;  ///< none: the normal one
    bool flipX = false;
    bool flipY = false;
    Words text;
    float size = 20;  ///< of the text
    Color color = {255, 255, 255};
    Vec2 textOffset;  ///< from the middle of the picture
    bool enabled = true;
};

/// A picture that can be pressed, with a label on it. Pictures and labels can differ by state; a state that
/// has none shows those of the normal state.
class PushButton : public Node {
public:
    enum class State { Normal, Pressed, Disabled };

    struct Press {
        Vec2 point;   ///< of the finger, on the screen
        bool inside;  ///< the finger is on the button
    };

    explicit PushButton(PushButtonOptions options);

    State state() const { return state_; }
    bool isEnabled() const { return state_ != State::Disabled; }
    void setEnabled(bool enabled);

    /// An empty name takes the state's own picture away.
    void setImage(State state, const std::string& name);
    void setFlipped(bool x, bool y);
    /// Grey or another look for the picture in every state; nothing is the plain one.
    void setShader(std::shared_ptr<const Shader> shader);

    void setLabel(State state, LabelOptions options);
    Label* label(State state = State::Normal) const { return labels_[std::size_t(state)]; }
    /// The same text on every label.
    void setText(const Words& text);

    Signal<const Press&> pressed;   ///< the finger came down, or back onto the button
    Signal<const Press&> released;  ///< the finger left the button, or the screen
    Signal<const Press&> clicked;   ///< the finger came down and left the screen on the button
    Signal<bool> enabledChanged;

    /// Called as long as the button lives.
    PushButton& onClicked(std::function<void()> function);

protected:
    /// Shows picture and label of the present state.
    virtual void showState();
    void onNodeEvent(NodeEvent event) override;
    Sprite* picture() const { return picture_; }
    bool hasImage(State state) const { return !images_[std::size_t(state)].empty(); }

private:
    TouchAnswer touched(const Touch& touch);
    void changeState(State state);
    void placeParts();

    State state_ = State::Normal;
    std::array<std::string, 3> images_;
    std::array<Label*, 3> labels_{};
    Sprite* picture_ = nullptr;
    Vec2 textOffset_;
    int finger_ = -1;  ///< of several the last one counts
};
