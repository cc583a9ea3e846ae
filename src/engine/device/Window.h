#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Image.h"
#include "engine/nodes/Touch.h"

#include <memory>
#include <string>
#include <variant>
#include <vector>

class Canvas;
class Painter;

/// A finger or the left mouse button, which is finger 0.
struct FingerEvent {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 share;  ///< of the frame's width and height, from its bottom left; beside it below 0 or above 1
};

struct KeyEvent {
    std::string key;  ///< as printed on it: "Escape", "Return", "Backspace", "F1", "A"
    bool down = true;
};

/// What the keyboard made of the last keys, while text entry is on.
struct TextEvent {
    std::string text;
};

enum class WindowChange { Background, Foreground, Closed };

using WindowEvent = std::variant<FingerEvent, KeyEvent, TextEvent, WindowChange>;

/// The frame that the player sees, with its drawing context and what the player does to it. Without a display
/// SDL's offscreen driver draws just the same. Textures need a window and end before it. Of several windows
/// the newest one draws.
class Window {
public:
    Window(const std::string& title, int width, int height);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    int width() const { return width_; }  ///< in pixels
    int height() const { return height_; }

    /// Everything since the last call, in order.
    std::vector<WindowEvent> takeEvents();
    /// As if the player had done it.
    void post(WindowEvent event) { posted_.push_back(std::move(event)); }

    /// Pixels to a point of this design screen, which is shown whole.
    float pixelsPerPoint(Size screen) const;
    /// An empty, black frame that the design screen fills. It lies in the middle of the window, on black.
    Canvas& beginFrame(Size screen);
    /// Shows what the canvas collected. Only what looks different than in the frame before is drawn, and
    /// nothing happens when all of it looks the same.
    void present();
    /// Frames that nobody will look at need no drawing: tests pass much time between two looks.
    void setSeen(bool seen) { seen_ = seen; }
    /// The frame that was shown last, without what lies beside it.
    Image read() const;

    /// Opens the keyboard of a phone; the box is kept in sight.
    void startText(const Rect& shareOfFrame);
    void stopText();

    Painter& painter() const { return *painter_; }

private:
    struct Handles;

    std::unique_ptr<Handles> handles_;
    std::unique_ptr<Painter> painter_;
    std::vector<WindowEvent> posted_;
    int width_ = 0;
    int height_ = 0;
    bool seen_ = true;
};
