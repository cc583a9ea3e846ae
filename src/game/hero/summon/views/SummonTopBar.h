#pragma once

#include "engine/nodes/Node.h"

#include <functional>

class Layout;
class QVButton;

/// The band across the top of the summon screen: the player's scrolls and diamonds, and the way out.
class SummonTopBar : public Node {
public:
    SummonTopBar();

    QVButton& closeButton() const;
    QVButton& returnButton() const;
    /// Shows the return button in the place of the close button, or the other way round.
    void offerReturn(bool offers);

    /// The return button is off from here until `slideIn` has brought the bar back.
    void slideOut();
    void slideIn(std::function<void()> arrived);

private:
    void refresh();

    Layout& page_;
};
