#pragma once

#include "engine/device/Window.h"

/// A display of another size than the usual 1136 x 640, for the `TestGame` that is made after it:
///
///     TestDisplay display(960, 640);
///     TestGame game;
class TestDisplay {
public:
    /// Drawing takes most of the time of a test that never looks at pixels; `Sight` needs none.
    /// `NotDrawn` also leaves the stand-in sheets of figures and effects empty, which spares a battle a
    /// second. With LORWICK_PICTURES set, everything is drawn.
    enum class Pixels { Drawn, NotDrawn };
    TestDisplay(int width, int height, Pixels pixels = Pixels::Drawn);
    ~TestDisplay();

    /// While the game runs; the next scene takes the new size. The offscreen driver can't make a window
    /// larger than it was opened.
    void shrinkTo(int width, int height);

    /// Of the display that exists, else of the usual one.
    static Window& window();
    static bool isDrawn();

private:
    Window& usual_ = window();  ///< opened first, since it keeps the graphics driver loaded
    Window window_;
    Pixels pixels_;
};
