#pragma once

#include "core/Services.h"
#include "engine/nodes/Node.h"

#include <string>

class QVRichText;

/// A text beside the picture that it explains, on the first side where there is room. The next touch beside
/// it closes it, and so does the next tip.
///
///     icon.make<QVToolTip>("<color=QVColor.green>+5</color> wood an hour");
class QVToolTip : public Node {
public:
    enum Side { Right, Left, Above, Below };

    explicit QVToolTip(const std::string& markup, bool aboveFirst = false);

    void setMaxSize(Size most) { most_ = most; }
    void setString(const std::string& markup);

protected:
    virtual void onDiretionUpdated(Side) {}
    /// Called when the tip fits on no side; it then stays below and sticks out of the screen.
    virtual void unableFixPosition() {}
    void onNodeEvent(NodeEvent event) override;

private:
    void layOut();
    void fitText();
    void place();

    QVRichText* text_;
    Node* ground_ = nullptr;
    Size most_{500, 300};
    bool aboveFirst_;
    std::size_t tried_ = 0;  ///< the sides that had no room; a new text begins with the side that had some
};

/// The tool tip that is showing; there is at most one.
struct CurrentToolTip {
    Weak<QVToolTip> tip;
};
inline constexpr Service<CurrentToolTip> gCurrentToolTip;
