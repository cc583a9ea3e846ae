#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <optional>
#include <string>

struct LedMaskOptions {
    enum Style {
        Free,   ///< only the arrow is seen, and a touch anywhere counts
        Wide,   ///< a hole with room around the control
        Close,  ///< a hole that hugs it; the arrow never flies
    };
    std::string controlId;
    Style style = Wide;
    bool arrowFlies = false;  ///< in from the last arrow's place
};

/// Dims the screen around one control, points at it and swallows every touch. The hole follows the control,
/// and is gone while the control is gone or off the screen.
class LedMask : public Node {
public:
    explicit LedMask(LedMaskOptions options);

    /// Where a touch counts; empty without the control.
    Rect opening() const;
    Signal<> moved;   ///< the opening is another
    Signal<> tapped;  ///< only once

private:
    void follow();
    void show();
    std::optional<Rect> wantedHole() const;
    TouchAnswer hear(const Touch& touch);

    LedMaskOptions options_;
    std::optional<Rect> hole_;
    bool wasTapped_ = false;
};
