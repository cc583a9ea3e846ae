#pragma once

#include "engine/nodes/Node.h"

#include <string>

class QVButton;

/// A button of the main screen: picture, name and badge of a function, with a lock where the player doesn't
/// have it yet.
class MainUiCell : public Node {
public:
    /// The function is one of the function-unlock table.
    MainUiCell(std::string id, Size size);

    QVButton& button() const { return *button_; }
    /// Hides the badge for 0.
    void showRedTip(int count);
    bool isLocked() const { return bool(lock_); }
    void removeLock();

private:
    void addRedTip();
    void addLabel();
    void addLock();
    void onClicked();

    std::string id_;
    QVButton* button_;
    Node* redPoint_ = nullptr;
    Weak<Node> lock_;
};
