#pragma once

#include "engine/nodes/ClipBox.h"
#include "engine/text/RichText.h"

#include <functional>

/// A window through which a line of text runs from right to left, slowly enough to be read.
///
///     auto& window = ground.make<RunningText>(Size{450, 40}, RichTextOptions{.color = QVColor::ricewhite});
///     window.text().setMarkup(markup);
///     window.run([this] { showNext(); });
class RunningText : public ClipBox {
public:
    RunningText(Size window, RichTextOptions options);

    RichText& text() const { return *text_; }
    void setWindow(Size window);
    /// One pass, from beyond the right edge to beyond the left one.
    void run(std::function<void()> done);

private:
    RichText* text_;
};
