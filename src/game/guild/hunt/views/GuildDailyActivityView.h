#pragma once

#include "engine/nodes/Node.h"

#include <vector>

/// What members can do once a day: a list, and beside it what is chosen there. A page of the older guild
/// store, 896 x 479.
class GuildDailyActivityView : public Node {
public:
    GuildDailyActivityView();

private:
    std::unique_ptr<Node> createLeftItemNode(int index);
    void select(int index);

    Node* place_;
    std::vector<Node*> marks_;  ///< of the entries, seen on the chosen one
    int selected_ = -1;
};
