#pragma once

#include "engine/nodes/Node.h"

class ButtonBar;
class NineSlice;
class QVButton;

/// The buttons for which the bars have no room. They rise from the lower right corner, where this node
/// stands.
class MoreMenu : public Node {
public:
    MoreMenu();

    /// Closed, with the buttons that the player has now.
    void rebuild();
    ButtonBar& buttons() const { return *buttons_; }

private:
    void toggle();
    void showToggle(bool opens);

    Node* panel_;
    NineSlice* ground_;
    ButtonBar* buttons_;
    QVButton* toggle_;
    bool isReducedMore_ = true;
};
