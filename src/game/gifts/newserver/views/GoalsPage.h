#pragma once

#include "engine/nodes/Node.h"
#include "game/gifts/newserver/NewServerRecords.h"

#include <functional>
#include <map>
#include <string>

class Layout;
class QVScrollList;

struct GoalsPageOptions {
    const char *layout, *goalLayout;
    std::string kind;
    std::string banner;  ///< a picture; empty: the layout's own
    /// The manager's record; null when it has none any more.
    std::function<const NewServerGoals*()> goals;
    bool takenLast = false;       ///< as the page opens; otherwise it begins with the first that can be taken
    std::function<void()> close;  ///< of the window, before the page leads elsewhere
};

/// The goals of one kind: how long they last, how far the player is, and the reward of each.
class GoalsPage : public Node {
public:
    explicit GoalsPage(GoalsPageOptions options);

private:
    void showTime(const NewServerGoals& goals);
    void refresh();
    void build(const NewServerGoals& goals);
    std::unique_ptr<Layout> createGoal(int number, const NewServerGoal& goal);
    void showState(const Layout& row, const NewServerGoal& goal) const;
    void act(int number);

    const GoalsPageOptions options_;
    Layout& page_;
    QVScrollList* list_;
    std::map<int, Layout*> rows_;
};
