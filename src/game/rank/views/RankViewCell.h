#pragma once

#include "engine/nodes/Node.h"

#include <map>

class Layout;
class RankingList;
struct RankKind;

/// A tab of the ranking screen: its kinds of rankings, and the list of the chosen one. A list that has been
/// shown stays as it is.
class RankViewCell : public Node {
public:
    explicit RankViewCell(int tab);

    /// Chooses a kind by its position in the tab, from 1.
    void setType(int position);

private:
    void addKind(const RankKind& kind, int position);
    RankingList& listOf(int position);
    void refresh();

    Layout& page_;
    std::map<int, const RankKind*> kinds_;  ///< by position
    std::map<int, RankingList*> lists_;
    int chosen_ = 0;
};
