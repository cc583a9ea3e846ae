#pragma once

#include "engine/nodes/Node.h"

#include <map>
#include <string>

class Layout;
class QVScrollList;

/// The gifts of all VIP levels under their heading, in a room that the owner gives: the gift window or a page
/// of the reward centre.
class VipGiftPage : public Node {
public:
    explicit VipGiftPage(Size room);

private:
    void createScroll(Size view);
    void refresh();
    void showTimes();
    /// The first gift that waits or whose level is still to come stands at the top.
    void pointGetableItem();

    QVScrollList* list_ = nullptr;
    std::map<int, const Layout*> rows_;  ///< by level
    Scope taps_;                         ///< of what the buttons do at present
};
