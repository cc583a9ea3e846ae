#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <vector>

/// What can be done about a member, as buttons that fan out from his row. A touch anywhere closes it.
class MemberMenu : public Node {
public:
    struct Item {
        const char* icon;
        const char* text;  ///< text key
        std::function<void()> act;
    };

    /// Covers `screen`; the buttons stand below the node `from`, or above it where there is no room below.
    MemberMenu(const Node& screen, const Node& from, const std::vector<Item>& items, bool isUpward);

private:
    void addItem(Node& ground, const Item& item, Vec2 place, int index);
};
