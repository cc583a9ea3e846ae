#pragma once

#include "engine/nodes/Node.h"

#include <vector>

class Layout;
class RankingList;
struct RankKind;

/// A tab of the older ranking window: its kinds of rankings, and the list of the chosen one, which is loaded
/// anew with every choice.
class RankServiceView : public Node {
public:
    enum Tab { serviceZone = 1, warZone };
    explicit RankServiceView(Tab tab);

private:
    void addOption(const RankKind& kind);
    void choose(const RankKind& kind);
    void showOwnRank();

    Layout& page_;
    std::vector<const RankKind*> kinds_;
    RankingList* list_ = nullptr;
    int ownRank_ = 0;
};
